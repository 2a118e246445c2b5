/*
 * Holds the gifts of new ranks from the moment they are put in until they are shown, with a copy
 * in the preferences that outlives a killed game. Init reads that copy, Put changes the list and
 * writes it, and Open hands the list to a dialog. Open leaves the stored copy alone until the
 * dialog has hidden, so a game killed while the chest is open shows the same gifts again.
 */
#include "hud/results/RankChest.h"

#include <string>
#include <utility>

#include "hud/results/DialogChestBox.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Preferences.h"
#include "platform/files/Records.h"
#include "platform/files/Texts.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"

namespace tumbro {
namespace {

constexpr const char* unseenGifts = "unseenRankGifts";

}  // namespace

Type Gift::Describe() {
  return Described<Gift>("Gift", {Field("Reward", &Gift::reward), Field("Rank", &Gift::unlockRank),
                                  Field("Congratulation", &Gift::congratulationType)});
}

void RankChest::Init() {
  std::string kept = The<Preferences>().GetText(unseenGifts);
  if (kept.empty()) return;
  try {
    gifts_ = RecordFromJson<std::vector<Gift>>(kept, unseenGifts);
  } catch (const BadRecord& error) {
    LogWarning(error.what());
  }
}

void RankChest::Keep() const {
  std::vector<Gift> gifts = gifts_;
  The<Preferences>().SetText(unseenGifts, gifts.empty() ? "" : WriteJson(ValueOf(gifts)));
  The<Preferences>().Save();
}

void RankChest::Put(int32_t rank, const std::vector<Gift>& gifts) {
  // With gifts of ranks 6, 7 and 8 held, a Put for rank 7 leaves only those of 6 before adding its
  // own.
  std::erase_if(gifts_, [rank](const Gift& gift) { return gift.unlockRank >= rank; });  // a kill has undone that rank
  gifts_.insert(gifts_.end(), gifts.begin(), gifts.end());
  Keep();
}

Dialog* RankChest::Open() {
  auto* chest = UILoader::Instance().PushDialog<DialogChestBox>(UIPrefabs::panelChestBox);
  if (!chest) return nullptr;
  // The title needs the first gift, so it is made before the list is emptied.
  std::string title = gifts_.empty() ? "" : Texts::Format("txt_NewRankGift", gifts_.front().unlockRank);
  auto gifts = std::exchange(gifts_, {});
  chest->init({gifts.begin(), gifts.end()}, title);
  chest->AddOnHideCompleteAction([] { The<RankChest>().Keep(); });
  return chest;
}

}  // namespace tumbro
