/*
 * Registers this folder's component types with the shared Templates service and gives it
 * Mirroring::Apply as its onMade hook. The service comes through The, so the services must stand
 * first; Application::Start calls this, as the default of Options::prepare, before it loads the
 * first scene.
 */
#include "platform/Prepare.h"

#include "platform/base/Services.h"
#include "platform/input/Colliders.h"
#include "platform/input/Gestures.h"
#include "platform/input/Touchable.h"
#include "platform/motion/Particles.h"
#include "platform/motion/Rig.h"
#include "platform/motion/SkinnedMeshCombiner.h"
#include "platform/paint/Camera.h"
#include "platform/paint/Canvas.h"
#include "platform/paint/Groups.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/paint/MeshCombiner.h"
#include "platform/paint/Mirroring.h"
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

void PreparePlatform() {
  Templates& templates = The<Templates>();
  templates.onMade = Mirroring::Apply;
  // A new component of this folder has to join one of these lists before templates can use it. The
  // grouping is only for the reader: MeshCombiner comes from paint but stands with motion.
  templates.Know<Camera, Canvas, ClipBox, FadeGroup, Image, KeepSides, Label, SortingGroup>();
  templates.Know<Button, Toggle, Slider, ScrollView, Row, Column, Grid, TextInput, SafeArea, KeepShape>();
  templates.Know<Rig, RigLayer, Particles, MeshCombiner, SkinnedMeshCombiner>();
  templates.Know<Touchable, BoxCollider, CircleCollider, ContactSensor, Gestures>();
}

}  // namespace tumbro
