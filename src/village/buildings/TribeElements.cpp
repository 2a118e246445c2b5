/*
 * Joins a building's three managers, for upgrades, store and reward, to its tribe, the player's
 * taps and the notice board. The managers hold a reference to the building and reach the tribe,
 * the table data and the level through it, so `Start_` must run before they are used. Taps first
 * harvest and take a waiting reward, then open the menu by a signal. The menus receive plain
 * records whose button actions call back into the building.
 */
#include "village/buildings/TribeElements.h"

#include <cctype>

#include "analytics/GameLog.h"
#include "engine/outside/CanvasManager.h"
#include "persistence/AllOrNothing.h"
#include "persistence/FinancialHelper.h"
#include "persistence/Player.h"
#include "persistence/Rewards.h"
#include "persistence/ShamoManager.h"
#include "platform/base/Services.h"
#include "toolkit/sound/SoundTrigger.h"
#include "village/VillageNews.h"
#include "village/announcer/Announcer.h"
#include "village/records/TribeElementDataPacker.h"
#include "village/shamo/WisdomManager.h"
#include "village/tribe/Tribe.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {

Type TribeElements::Describe() {
  return tumbro::Described<TribeElements>(
      "TribeElements", {Field("currentLevel", &TribeElements::currentLevel)},
      {Operation("OnBeingClicked", &TribeElements::OnBeingClicked),
       Operation("OnRewardClicked", &TribeElements::OnRewardClicked),
       Operation("ONBeingClickedFromOverallMenu", &TribeElements::ONBeingClickedFromOverallMenu),
       Operation("OnClickUpgrade", &TribeElements::OnClickUpgrade),
       Operation("OnClickFinishUpgradeNow", &TribeElements::OnClickFinishUpgradeNow)});
}

std::string TribeElements::NameKey() const {
  return myTribe->data->NameKey(*data);
}

std::string TribeElements::Picture(int level) const {
  return myTribe->data->Picture(*data, level);
}

void TribeElements::Start_(Tribe& tribe) {
  myTribe = &tribe;
  // The level comes before the managers load, since the store's capacity depends on it; the tribe
  // comes before both, as its id is part of the lookup.
  currentLevel = The<TribeElementDataPacker>().GetLevel(tribe.Id(), data->id);
  rewardManager.LoadData();
  produceManager.LoadCurrentAmountOfProduct();
  // Only totems follow the clock every second here.
  if (data->totem) Every(1, [this] { upgradeManager.FollowClock(); });
}

void TribeElements::SendDataForPacking() {
  produceManager.SendDataForPacking();
  upgradeManager.SendDataForPacking();
  The<TribeElementDataPacker>().WriteData(DataType::CurrentLevel, myTribe->Id(), Key(), std::to_string(currentLevel));
  rewardManager.SaveData();
}

void TribeElements::Tapped(bool withAnimation) {
  myTribe->SetFocusedTribeElement(this);
  OnClickHarvest();
  // A tap that takes a reward ends here: no click sound and no menu. The next tap opens the
  // building.
  if (rewardManager.PresentRewardToPlayer(false)) return;
  The<SoundTrigger>().PlayTribeBuildingClick();
  // While an upgrade runs, a tap makes its sound but doesn't open the menu.
  if (upgradeManager.GetUpgradeUIState() == UpgradeUIState::Upgrading) return;
  The<VillageNews>().elementOpened.Raise(*this);
  // Follows `elementOpened`, and just for a tap on the building itself, not on its reward's
  // bubble.
  if (withAnimation) The<VillageNews>().elementTapped.Raise(*this);
}

void TribeElements::ONBeingClickedFromOverallMenu() {
  UpgradeUIState state = upgradeManager.GetUpgradeUIState();
  // Unlike a tap on the building, the list opens the menu in any case, also after a reward was
  // taken or during an upgrade.
  if (HasReward() || state == UpgradeUIState::ReadyToUpgrade) {
    OnClickHarvest();
    rewardManager.PresentRewardToPlayer(true);
  }
  The<VillageNews>().elementOpened.Raise(*this);
}

void TribeElements::OnClickHarvest() {
  if (data->totem) return;  // what its store gives is a reward
  The<VillageNews>().elementHarvested.Raise(*this);
  The<GameLog>().LogCollectShamo(myTribe->Id(), NameKey(), currentLevel,
                                 The<ShamoManager>().GetShamoAmount(shamo_type::red), Player().gems,
                                 The<WisdomManager>().Whole());
}

void TribeElements::OnClickFinishUpgradeNow() {
  upgradeManager.FollowClock();  // it may just have ended by itself
  int32_t price = upgradeManager.GemInNeedToCompleteUpgrade();
  // No price means that there is no upgrade left for gems to finish, perhaps because the line
  // above has just ended it.
  if (price == 0) return;
  bool paid = Pay(price, GemSinkSources::Upgrade, [this] { upgradeManager.FinishNow(); });
  // The player is offered gems, with the price that couldn't be paid.
  if (!paid) The<CanvasManager>().ShowBuyGemModal("Tribe", price);
}

// At lower levels a full store only waits for the next one; at the last it becomes a reward, if the draw says so.
void TribeElements::ShowReadyToHarvest() {
  if (HasNextLevel()) return;
  AllOrNothing whole;
  // Called for its effect: it draws if that hasn't been done. `LoadReward` then makes a drawn
  // reward ready, or clears the way for a new draw at the next full store.
  rewardManager.hasPotentialRewardForNextLevel();
  rewardManager.LoadReward();
  // The store is emptied whether or not the draw gave something. If it did, `UpdateTime` adds
  // nothing until the reward is taken.
  produceManager.Harvest();
  The<TribeManager>().SaveTribesData(false);
}

MenuInfo TribeElements::GetMenuInfo() {
  // Filling the menu can change the record: where there is a next level, asking whether it may
  // give a reward draws that reward if it is still undecided.
  bool next = HasNextLevel();
  // A bonus at the last level marks a building of the bonus kind, even if its present level gives
  // none yet. For others both bonus fields keep their -1.
  bool gives = data->bonus.At(lastLevel) > 0;
  MenuInfo info{.name = NameKey(),
                .currentLevel = currentLevel,
                .currentIcon = Picture(currentLevel),
                .nextIcon = next ? Picture(currentLevel + 1) : "",
                .prerequisites = upgradeManager.GetPrerequisiteItems(),
                .shamos = upgradeManager.GetShamoRequiredItems(),
                .paidWithWisdom = data->totem.has_value(),
                .uState = upgradeManager.GetUpgradeUIState(),
                .seconds = upgradeManager.GetTimeInNeed(),
                .gemsToFinish = upgradeManager.GemInNeedToCompleteUpgrade(),
                .mayGiveReward = next && rewardManager.hasPotentialRewardForNextLevel(),
                .action = [self = Ref(this)] {
                  // The menu's button may be pressed after the building is gone.
                  if (!self) return;
                  // Asked when the button is pressed, not when the menu was filled: an upgrade may
                  // have begun or ended in between.
                  bool upgrading = self->upgradeManager.GetUpgradeUIState() == UpgradeUIState::Upgrading;
                  upgrading ? self->OnClickFinishUpgradeNow() : self->OnClickUpgrade();
                }};
  constexpr float hour = 3600;
  // The table counts by the hour, the menu by the second: 7200 becomes 2.
  info.currentRate = float(data->production.At(currentLevel)) / hour;
  if (next) info.nextRate = float(data->production.At(currentLevel + 1)) / hour;
  if (gives) {
    info.currentBonus = data->bonus.At(currentLevel);
    // At the last level the next bonus repeats the present one, whereas the next rate stays at -1.
    info.nextBonus = data->bonus.At(next ? currentLevel + 1 : currentLevel);
  }
  return info;
}

OverallInfo TribeElements::GetOverallInfo() {
  // At the last level the cost is -1 and the next picture is empty. The table's id gives the
  // default order.
  return {.name = NameKey(),
          .currentLevel = currentLevel,
          .maxLevel = levelCount,
          .currentIcon = Picture(currentLevel),
          .nextIcon = HasNextLevel() ? Picture(currentLevel + 1) : "",
          .shamoAmount = HasNextLevel() ? upgradeManager.Cost() : -1,
          .held = upgradeManager.Held(),
          .paidWithWisdom = data->totem.has_value(),
          .action =
              [self = Ref(this)] {
                if (self) self->ONBeingClickedFromOverallMenu();
              },
          .uState = upgradeManager.GetUpgradeUIState(),
          .defaultOrder = data->id};
}

void TribeElements::GetLevelUp() {
  // Raised first, so that the record and the amplifier are made from the new level.
  ++currentLevel;
  SendDataForPacking();
  The<TribeManager>().DefineAmplifier();
}

std::string TribeElements::Described(const char* what) const {
  std::string kind = NameOf(data->kind);
  // The cast is needed because `std::toupper` is undefined for negative values, which a plain
  // `char` can have.
  for (char& letter : kind) letter = char(std::toupper(static_cast<unsigned char>(letter)));
  return kind + " of " + myTribe->Name() + what;
}

void TribeElements::AddShamoInNeedAnnouncer() {
  if (data->totem) return;  // needs none
  int32_t red = upgradeManager.Cost();
  std::string amounts = "Shamo Needed To Upgrade ' red " + std::to_string(red) + " '--' green 0 '";
  // The amounts are in the order red, green; green is 0 here as in the text.
  The<Announcer>().AddShamoInNeedData(myTribe->Id(), data->id, Described(amounts.c_str()), {red, 0});
}

void TribeElements::OnStartUpgrade_DefineRewardsAndAnnouncer() {
  Announcer& announcer = The<Announcer>();
  // Once the upgrade has started, the building waits for time and no longer for shamo.
  announcer.RemoveShamoInNeed(myTribe->Id(), data->id);
  // A totem's upgrade takes the time that its manager gives; the others are due after the fixed
  // 2.5 seconds.
  DateTime due = DateTime::UtcNow().AddSeconds(data->totem ? upgradeManager.GetTimeInNeed() : upgradeSeconds);
  // One notice at most: a reward's takes the place of the plain completion, and a totem without a
  // reward gets none.
  if (rewardManager.hasPotentialRewardForNextLevel()) {
    announcer.AddEvent(myTribe->Id(), data->id, AnnouncerAction::RewardAvailable,
                       Described("has reward on its upgrade"), due);
  } else if (!data->totem) {
    // The level is still the old one at this point, so 0 means the very first upgrade of this
    // building. Its notice carries the bare word "Tutorial" instead of a description.
    bool first = AreYou(elementsType::shamanHouse) && currentLevel == 0;
    announcer.AddEvent(myTribe->Id(), data->id, AnnouncerAction::UpgradeComplete,
                       first ? "Tutorial" : Described(" upgrade complete "), due);
  }
}

}  // namespace tumbro
