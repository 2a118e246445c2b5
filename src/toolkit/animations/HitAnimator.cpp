/*
 * Moves its node along a curve to a receiver and ends the flight once, whether the tween finishes
 * or a sensor touches a receiver first. Both ways lead through Land, which tells the destination
 * and then destroys the node. HitPosition holds the point that is told: first the one aimed at,
 * replaced by the point of a touch. The trail flies the same way, but its Move comes from
 * Initialize and not from Started.
 */
#include "toolkit/animations/HitAnimator.h"

#include <cmath>

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/input/Colliders.h"
#include "platform/motion/Whim.h"
#include "platform/scene/World.h"

namespace tumbro {

Type HitAnimator::Describe() {
  using H = HitAnimator;
  return Described<H>("HitAnimator",
                      {Field("duration", &H::duration), Field("accelerationTuner", &H::accelerationTuner),
                       Field("reverseAcceleration", &H::reverseAcceleration), Field("destination", &H::destination),
                       Field("CurveTuner", &H::CurveTuner), Field("reverseCurve", &H::reverseCurve),
                       Field("withScaleDown", &H::withScaleDown), Field("minimumScale", &H::minimumScale),
                       Field("UseLocalPosition", &H::UseLocalPosition)});
}

void HitAnimator::Started() {
  ListenToContacts();
  Move(Pattern::powerIn);
}

void HitAnimator::ListenToContacts() {
  auto* sensor = node->Get<ContactSensor>();
  if (!sensor) return;
  sensor->began.push_back([this](const Contact& contact) {
    // The touched receiver only ends the flight: it is still destination that is told.
    if (!contact.other || !contact.other->node->GetInParents<HitReciever>()) return;
    HitPosition = contact.point;
    Land();
  });
}

void HitAnimator::Move(Pattern pattern) {
  if (!destination) return Land();
  Node* parent = node->Parent();
  if (UseLocalPosition && destination->node->Parent() != parent) {
    return LogError("the precondition of use local transform is not met");
  }
  // Changes the field itself, so a second Move would turn the curve back. 2 becomes .5: halfway
  // across it is at .71 of the height, not .25.
  if (reverseCurve) CurveTuner = 1 / CurveTuner;
  HitPosition = destination->GetDestinationPos();
  // Start and way are kept in the parent's coordinates and put back into the world at each step,
  // so the flight goes along when the parent moves.
  Matrix inner = UseLocalPosition ? parent->ToWorld().Inverse() : Matrix{};
  Vec2 startPos = inner * node->WorldPosition();
  Vec2 movementVector = inner * HitPosition - startPos;
  float power = reverseAcceleration ? 1 / accelerationTuner : accelerationTuner;
  auto fly = [this, startPos, movementVector](Vec3 v) {
    Vec2 at = startPos + movementVector * Vec2{v.x, std::pow(v.x, CurveTuner)};
    node->SetWorldPosition(UseLocalPosition ? node->Parent()->ToWorld() * at : at);
  };
  TWEEN::Nodes nodes{
      std::make_shared<TWEEN_NODE>("move", 0, 1, duration, fly, pattern, false, false, power, [this] { Land(); })};
  if (withScaleDown) {
    nodes.push_back(std::make_shared<TWEEN_NODE>(
        "scale", node->place.scale, minimumScale, duration, [this](Vec3 v) { node->place.scale = v; }, Pattern::powerIn,
        false, false, 3));
  }
  if (!tween) tween = node->Add<TWEEN>();
  tween->Initialize(std::move(nodes));
}

void HitAnimator::Land() {
  // A touch and the end of the tween can both come before the node is gone; the second changes
  // nothing.
  if (!std::exchange(landed_, true)) OnEndOffTheAnimation();
}

void HitAnimator::OnEndOffTheAnimation() {
  if (destination) destination->OnReceive(HitPosition);
  node->world.Destroy(*node);
}

Type PrefabTrailGoToMapIcon::Describe() {
  return Described<PrefabTrailGoToMapIcon>("PrefabTrailGoToMapIcon", {Field("delay", &PrefabTrailGoToMapIcon::delay)},
                                           {}, TypeOf<HitAnimator>());
}

void PrefabTrailGoToMapIcon::Initialize(Vec2 source, Node& destination_) {
  duration = 1.5f;
  // A CurveTuner of 2 ends up between 1.6 and 2.4.
  CurveTuner *= 1 + The<Whim>().Range(-.2f, .2f);
  node->SetWorldPosition(source);
  destination = destination_.Get<HitReciever>();
  // The receiver's position is read in Move, after the delay. If destination_ has no receiver, the
  // trail just ends then.
  After(delay, [this] { Move(Pattern::linear); });
}

}  // namespace tumbro
