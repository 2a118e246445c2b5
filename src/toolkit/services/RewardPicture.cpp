/*
 * Chooses the picture of a reward by its kind and checks that a kind can be paid and shown. Both
 * rest on OwnPictureOf, whose empty answer means that there is none: PictureOf then falls back to
 * the gift, while FindFaultIn reports it.
 */
#include "toolkit/services/RewardPicture.h"

#include "persistence/Rewards.h"
#include "persistence/records/BoosterKinds.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"

namespace tumbro {
namespace {

// Empty when it has none.
std::string OwnPictureOf(RewardKind kind) {
  // Boosters go first; the switch only sees the other kinds.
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
      return {};
  }
}

}  // namespace

std::string PictureOf(RewardKind kind) {
  std::string own = OwnPictureOf(kind);
  return own.empty() ? "icons/gift"_picture : own;
}

bool ThereIsOne(RewardKind kind) {
  return kind == RewardKind::Mask || kind == RewardKind::Scepter || kind == RewardKind::Skin;
}

std::string FindFaultIn(RewardKind kind) {
  std::string name = TypeOf<RewardKind>()->Print(&kind);
  if (!The<Rewards>().CanPay(kind)) return "nobody can give a " + name;
  // PictureOf would hide the lack, as it puts the gift in its place.
  return OwnPictureOf(kind).empty() ? "there is no picture of a " + name : "";
}

}  // namespace tumbro
