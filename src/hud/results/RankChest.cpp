#include "hud/results/RankChest.h"

#include <algorithm>
#include <string>
#include <utility>

#include "hud/results/DialogChestBox.h"
#include "platform/files/Texts.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"

namespace tumbro {
namespace {

constexpr int32_t winterRank = 15;

}  // namespace

void RankChest::Add(const Gift& gift) {
  gifts_.push_back(gift);
  if (gift.unlockRank == winterRank) AnnounceWinter(winterRank);
}

void RankChest::AnnounceWinter(int32_t rank) {
  constexpr auto winter = Congratulation::Winter;
  if (std::ranges::count(gifts_, winter, &Gift::congratulationType)) return;
  gifts_.push_back({.unlockRank = rank, .congratulationType = winter});
}

Dialog* RankChest::Open() {
  auto* chest = UILoader::Instance().PushDialog<DialogChestBox>(UIPrefabs::panelChestBox);
  if (!chest) return nullptr;
  std::string title = gifts_.empty() ? "" : Texts::Format("txt_NewRankGift", gifts_.front().unlockRank);
  chest->init(std::exchange(gifts_, {}), title);
  return chest;
}

}  // namespace tumbro
