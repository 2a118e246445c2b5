/*
 * Decides which tribe may be entered, swaps the one on the screen and gathers everything for
 * saving. Completion is read anew from a saved text at each question, and a tribe is open once the
 * one before it is complete. A change of tribe saves and destroys the former one before the next
 * is built. The scene's component passes start, pause, quitting and destruction on to the manager,
 * whose flag lets only the first of several closing calls save.
 */
#include "village/tribe/TribeManager.h"

#include <algorithm>
#include <cctype>

#include "analytics/GameLog.h"
#include "persistence/AllOrNothing.h"
#include "persistence/FinancialHelper.h"
#include "persistence/Player.h"
#include "persistence/PlayerRecords.h"
#include "persistence/Rewards.h"
#include "persistence/ShamoManager.h"
#include "persistence/records/BoosterKinds.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "platform/scene/World.h"
#include "shell/start/ActiveTribe.h"
#include "toolkit/services/CommonTools.h"
#include "village/VillageNews.h"
#include "village/announcer/Announcer.h"
#include "village/buildings/RewardSpecifier.h"
#include "village/map/Map.h"
#include "village/records/DateText.h"
#include "village/records/TribeElementDataPacker.h"
#include "village/records/TribedataSaver.h"
#include "village/shamo/WisdomManager.h"
#include "village/tribe/TribeBuilder.h"

namespace tumbro {
namespace {

bool IsWord(std::string_view text, std::string_view lowercase) {
  // Only the first text is lowered, so the second must already be lowercase. The cast is needed
  // because tolower is undefined for negative char values.
  auto same = [](char one, char other) { return std::tolower(static_cast<unsigned char>(one)) == other; };
  return std::equal(text.begin(), text.end(), lowercase.begin(), lowercase.end(), same);
}

// "True|False|…", tribe 0 first. What is missing or can't be read is not complete.
std::vector<bool> ReadTribeState() {
  // All start as not complete, so a short text such as "True|False" leaves tribes 2 to 26 at
  // false.
  std::vector<bool> complete(TribeManager::numberOfTribes);
  std::string_view text = The<TribedataSaver>().GetString(StringDataTypes::TribeState);
  for (size_t id = 0; id < complete.size() && !text.empty(); ++id) {
    std::string_view piece = CommonTools::TakePart(text, '|');
    complete[id] = IsWord(piece, "true");
    if (!complete[id] && !IsWord(piece, "false")) {
      LogError("The program could not find the lock data of tribe " + std::to_string(id) + "\n" + std::string(piece));
    }
  }
  return complete;
}

void WriteTribeState(const std::vector<bool>& complete) {
  std::string text;
  for (bool each : complete) text += (text.empty() ? "" : "|") + std::string(each ? "True" : "False");
  The<TribedataSaver>().SetString(StringDataTypes::TribeState, text);
}

BoosterName DrawBooster() {
  const GameBoosters& stock = The<PlayerRecords>().gameBoosters;
  return stock.BestUnlocked(size_t(The<Random>().Below(int(BoosterKinds::All().size()))));
}

}  // namespace

void TribeManager::SetActiveTribeIdFromMap(int tribeId) {
  The<ActiveTribe>().id = tribeId;
}

int TribeManager::ActiveTribeId() const {
  return The<ActiveTribe>().id;
}

bool TribeManager::IsTribeComplete(int id) const {
  if (id < 0 || id >= numberOfTribes) return false;
  // The saved mark alone isn't enough: the tribe must have been opened before, too.
  return ReadTribeState()[size_t(id)] && The<TribeElementDataPacker>().IsOpenedBefore(id);
}

int TribeManager::LastTribeId() const {
  // The first gap ends the count: with 0, 1 and 3 complete the answer is 2. When all are complete
  // it is 27, which is no tribe's id and must not be used as an index.
  int id = 0;
  while (id < numberOfTribes && IsTribeComplete(id)) ++id;
  return id;
}

int TribeManager::NewestTribe() const {
  // Brings the 27 of a finished valley back to 26, the last real tribe.
  return std::min(LastTribeId(), numberOfTribes - 1);
}

bool TribeManager::IsTribeOpen(int id) const {
  return id >= 0 && id < numberOfTribes && (id == 0 || IsTribeComplete(id - 1));
}

int TribeManager::GetTribeCompletedUpgradeCount(int id) const {
  int count = 0;
  for (const BuildingData& building : The<TribesData>().tribes.at(size_t(id)).buildings) {
    count += The<TribeElementDataPacker>().GetLevel(id, building.id);
  }
  return count;
}

int TribeManager::GetTribeTotalUpgradeCount(int id) const {
  return int(The<TribesData>().tribes.at(size_t(id)).buildings.size()) * lastLevel;
}

void TribeManager::DefineAmplifier() {
  int percent = 0;
  for (const TribeData& tribe : The<TribesData>().tribes) {
    for (const BuildingData& building : tribe.buildings) {
      // Takes the entry for the present level of each building in all tribes, not just the shown
      // one. Levels come from the packer, so a new level counts only once it has arrived there.
      percent += building.bonus.At(The<TribeElementDataPacker>().GetLevel(tribe.id, building.id));
    }
  }
  The<TribedataSaver>().SetFloat(FloatDataTypes::ShamoAmplifier, float(percent));
}

void TribeManager::Enter(Node& village) {
  scene = village;
  // Clears the flag that an earlier scene's last save has left; otherwise SaveAllData would do
  // nothing here.
  Resume();
  if (!SetActiveTribe(ActiveTribeId())) {
    LogError("The active tribe id is set from Map wrongly, the active tribeId is : " + std::to_string(ActiveTribeId()));
    // The newest tribe is open by definition, so this call succeeds and CurrentTribe can be used
    // below.
    SetActiveTribe(NewestTribe());
  }
  The<GameLog>().LogIntoTribe();
  CurrentTribe()->SendDataToDORevoraLog(true, false);
}

bool TribeManager::SetActiveTribe(int id) {
  if (!IsTribeOpen(id)) return false;
  if (Tribe* former = CurrentTribe()) {
    // Must happen while the former tribe still stands, since its buildings deliver the data.
    SaveTribesData(false);
    former->SendDataToDORevoraLog(false, former->Id() == LastTribeId());
    ForgetTribe();
  }
  // Set before the building starts, so whatever asks for the active tribe meanwhile gets the new
  // one.
  The<ActiveTribe>().id = id;
  currentTribe = BuildTribe(The<TribesData>().tribes.at(size_t(id)), *scene);
  The<Announcer>().ValidateAnnouncement(*currentTribe);
  DefineAmplifier();  // the table may have changed since
  SaveTribesData(false);
  // Comes last: listeners find the tribe built, its announcements checked and the amplifier up to
  // date.
  The<VillageNews>().tribeShown.Raise(*currentTribe);
  return true;
}

bool TribeManager::GotoNext() {
  return SetActiveTribe(ActiveTribeId() + 1);
}

bool TribeManager::GotoPrevious() {
  return SetActiveTribe(ActiveTribeId() - 1);
}

void TribeManager::FadeOutActiveMenuInActiveTribe() {
  if (Tribe* tribe = CurrentTribe()) tribe->SetFocusedTribeElement(nullptr);
}

void TribeManager::ForgetTribe() {
  if (Tribe* former = CurrentTribe()) former->node->world.DestroyNow(*former->node);
}

void TribeManager::SaveAllData() {
  Tribe* tribe = CurrentTribe();
  // Pause, quitting and destruction can follow one another; the flag keeps the later ones from
  // saving and logging the exit again.
  if (isDataSaved || !tribe) return;
  SaveTribesData(false);
  isDataSaved = true;
  tribe->SendDataToDORevoraLog(false, tribe->Id() == LastTribeId());
}

void TribeManager::SaveTribesData(bool importance) {
  Tribe* tribe = CurrentTribe();
  if (!tribe) return;
  AllOrNothing whole;
  The<TribedataSaver>().SetString(StringDataTypes::LastTime, ToDateText(DateTime::UtcNow()));
  // The order counts: buildings hand their data over before the packer packs it, and the saver
  // writes only after all the others have delivered.
  tribe->SendDataForPacking();
  The<Announcer>().SaveData();
  The<TribeElementDataPacker>().PackAllDataAndSendToTribeDataSaver();
  The<RewardSpecifier>().SaveData();
  // Reading and writing back brings the text to full length: "True" alone becomes "True" and 26
  // times "False", and unreadable pieces become "False".
  WriteTribeState(ReadTribeState());
  The<ShamoManager>().SaveShamoAmount(importance);
  The<TribedataSaver>().SaveData(importance);
}

bool TribeManager::SetTribeComplete(int id) {
  auto complete = ReadTribeState();
  // The card reward, the honour and the log entry below come once per tribe, because a second call
  // ends here. An id outside the valley throws.
  if (complete.at(size_t(id))) return false;
  complete[size_t(id)] = true;
  WriteTribeState(complete);
  Grant({{RewardKind::Card, 2, GemEarnedSources::TribeReward}});
  The<MapUnlock>().OnTribeUp = The<MapUnlock>().honourIsDue = true;
  The<MapUnlock>().Keep();
  // The last tribe opens no other, so nothing is logged for it.
  if (id + 1 < numberOfTribes) {
    The<GameLog>().LogUnlockTribe(id + 1, The<ShamoManager>().GetShamoAmount(shamo_type::red), Player().gems,
                                  The<WisdomManager>().Whole());
  }
  return true;
}

// One digit a tribe: 0 as long as its booster is still due.
void TribeManager::WelcomeToNewReward() {
  Tribe* tribe = CurrentTribe();
  if (!tribe) return;
  UserPref& player = Player();
  std::string& claimed = player.newTribeRewardClaimed;
  // A player without this record gets nothing for tribes already passed: with LastTribeId 3 it
  // starts as "111", and tribe 3 is the first still due. At least one digit is set, so tribe 0
  // never gives a booster this way.
  if (claimed.empty()) claimed.assign(size_t(std::max(1, LastTribeId())), '1');
  // Measured before the padding, so that a record which has just been lengthened is saved even
  // when no booster is due.
  bool whole = claimed.size() >= numberOfTribes;
  if (!whole) claimed.resize(numberOfTribes, '0');
  // Marks the tribe as claimed and tells in the same step whether it was still due.
  bool due = std::exchange(claimed[size_t(tribe->Id())], '1') == '0';
  if (whole && !due) return;

  // Opened before the record is saved, so the claim and the booster fall under the same guard.
  AllOrNothing saves;
  SavePlayer();
  if (!due) return;
  Reward booster{KindOf(DrawBooster()), 1, GemEarnedSources::TribeReward};
  Grant({booster});
  The<VillageNews>().welcomed.Raise(booster);
}

Type VillageScene::Describe() {
  return Described<VillageScene>("VillageScene", {});
}

void VillageScene::Started() {
  The<TribeManager>().Enter(*node);
}

void VillageScene::Paused(bool paused) {
  if (paused) {
    The<TribeManager>().SaveAllData();
  } else {
    // Without this, the save made at the pause would be the last one SaveAllData ever makes in
    // this scene.
    The<TribeManager>().Resume();
  }
}

void VillageScene::Quitting() {
  The<TribeManager>().SaveAllData();
}

void VillageScene::Destroyed() {
  The<TribeManager>().SaveAllData();
}

}  // namespace tumbro
