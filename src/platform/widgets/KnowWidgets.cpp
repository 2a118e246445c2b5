/*
 * Hands ten component types to the templates in a single call; Row and Column among them are the
 * two instances of the Line template.
 */
#include "platform/scene/Templates.h"
#include "platform/widgets/Button.h"
#include "platform/widgets/KeepShape.h"
#include "platform/widgets/Layout.h"
#include "platform/widgets/SafeArea.h"
#include "platform/widgets/ScrollView.h"
#include "platform/widgets/Slider.h"
#include "platform/widgets/TextInput.h"
#include "platform/widgets/Toggle.h"

namespace tumbro {

void KnowWidgets(Templates& templates) {
  templates.Know<Button, Toggle, Slider, ScrollView, Row, Column, Grid, TextInput, SafeArea, KeepShape>();
}

}  // namespace tumbro
