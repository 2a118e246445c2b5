/*
 * Shows and removes the overlay that a feature lays on a brick. Putting on reuses the brick's
 * child of that name or makes one. Taking off scatters pieces, plays a sound, and lets the overlay
 * swell and fade. It is then hidden, not destroyed, so it has to be left in a state that the next
 * putting on can use.
 */
#include "engine/scene/BrickFeatureLook.h"

#include <array>

#include "engine/scene/BrickDesign.h"
#include "engine/turn/ClearingShow.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Particles.h"
#include "platform/motion/Tweens.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

constexpr float featureDepth = -1.5f;
constexpr float seconds = .35f;

// The overlay's name below the brick. Birds are what they are, and wear nothing.
const char* OverlayOf(BrickThemeTypeEnum feature) {
  // Indexed by the feature's number, so the order must follow the enum; an empty name means no
  // overlay.
  static constexpr std::array names{"", "FrozenFront", "stone", "vine", "ice", ""};
  return names[size_t(feature)];
}

void Crumble(const Node& brick, BrickThemeTypeEnum feature) {
  bool stone = feature == BrickThemeTypeEnum::Stone, vine = feature == BrickThemeTypeEnum::Vine;
  const char* effect = stone  ? "effects/FeatureOffStone"_template
                       : vine ? "effects/FeatureOffVine"_template
                              : "effects/FeatureOffIce"_template;
  float length = brick.place.scale.x, foot = stone || vine ? 0 : -.35f;  // ice breaks off below
  // The brick's scale is its length, so a brick of 3 spreads its pieces three times as wide and
  // throws three times as many: a burst of 10 becomes 30, equally dense.
  MakeEffect(effect, brick.place.position + Vec2{0, foot}, -8, [length](Node& pieces) {
    for (auto* part : pieces.AllBelow<Particles>(true)) {
      part->area.x *= length;
      part->burst = int(float(part->burst) * length);
    }
  });
  The<SoundTrigger>().PlaySnowBallReleaseEffect();
}

}  // namespace

void PutOnFeature(Node& brick, BrickThemeTypeEnum feature, int length, int skin) {
  std::string name = OverlayOf(feature);
  if (name.empty()) return;
  Node* overlay = brick.Child(name);
  if (!overlay) {
    overlay = &MakeBrickFeature(name, length, skin, brick);
    overlay->place.z = featureDepth;
  }
  overlay->SetActive(true);
  // An overlay taken off before was faded to 0, so being active isn't enough to make it visible.
  The<Tweens>().FadeTo(*overlay, 1, 0);
}

void TakeOffFeature(Node& brick, BrickThemeTypeEnum feature) {
  Node* overlay = brick.Child(OverlayOf(feature));
  if (!overlay || !overlay->Active()) return;
  Crumble(brick, feature);
  The<Tweens>().ScaleBy(*overlay, {1.15f, 1.3f}, seconds).Eased(ease::OutQuad);
  // Held by Ref, since the brick may be gone with its overlay before the fade ends.
  The<Tweens>().FadeTo(*overlay, 0, seconds).OnComplete([overlay = Ref<Node>(overlay)] {
    if (!overlay) return;
    // Undoes the swelling, or the overlay would be larger each time it is used again.
    overlay->place.scale = overlay->place.scale * Vec2{1 / 1.15f, 1 / 1.3f};
    overlay->SetActive(false);
  });
}

}  // namespace tumbro
