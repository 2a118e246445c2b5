/*
 * Makes the component types listed here known to the given Templates, all in one call with the
 * types as template arguments.
 */
#include "platform/paint/KnowPaint.h"

#include "platform/paint/Camera.h"
#include "platform/paint/Canvas.h"
#include "platform/paint/Groups.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Templates.h"

namespace tumbro {

void KnowPaint(Templates& templates) {
  templates.Know<Camera, Canvas, ClipBox, FadeGroup, Image, Label, SortingGroup>();
}

}  // namespace tumbro
