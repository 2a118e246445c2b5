/*
 * Makes the input components known to the given templates, all five types in one call.
 */
#include "platform/input/Colliders.h"
#include "platform/input/Gestures.h"
#include "platform/input/Touchable.h"
#include "platform/scene/Templates.h"

namespace tumbro {

void KnowInput(Templates& templates) {
  templates.Know<Touchable, BoxCollider, CircleCollider, ContactSensor, Gestures>();
}

}  // namespace tumbro
