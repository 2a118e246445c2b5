/*
 * Passes Rig, RigLayer and Particles to the templates in one list, which further component types
 * must join.
 */
#include "platform/motion/KnowMotion.h"

#include "platform/motion/Particles.h"
#include "platform/motion/Rig.h"
#include "platform/scene/Templates.h"

namespace tumbro {

void KnowMotion(Templates& templates) {
  templates.Know<Rig, RigLayer, Particles>();
}

}  // namespace tumbro
