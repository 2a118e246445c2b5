#include "toolkit/services/RewardPicture.h"

#include "persistence/Rewards.h"
#include "persistence/records/BoosterKinds.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Named.h"

namespace tumbro {

std::string PictureOf(RewardKind kind) {
  if (auto booster = BoosterOf(kind)) return std::string("icons/") + BoosterKinds::Of(*booster).tag;
  switch (kind) {
    case RewardKind::Gem:
      return "icons/gem"_picture;
    case RewardKind::Shamo:
      return "icons/shamo-red"_picture;
    case RewardKind::Card:
      return "icons/cards"_picture;
    case RewardKind::Scepter:
      return "icons/scepter"_picture;
    default:
      return "icons/gift"_picture;
  }
}

bool ThereIsOne(RewardKind kind) {
  return kind == RewardKind::Mask || kind == RewardKind::Scepter || kind == RewardKind::Skin;
}

}  // namespace tumbro
