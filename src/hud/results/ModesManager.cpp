/*
 * Switches the results screen between the looks of the next game and writes the choice to the
 * player's record. ModesManager lights the matching button and theme, while the record keeps two
 * skin numbers: the one in use and the player's own. Winter changes only the first, which lets
 * SkinThemeHandler bring the own skin back once no special theme is active.
 */
#include "hud/results/ModesManager.h"

#include "analytics/DORevora.h"
#include "engine/state/GameData.h"
#include "persistence/Player.h"
#include "platform/base/Services.h"
#include "toolkit/dialogs/UIGameMessage.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/services/SkinManager.h"

namespace tumbro {
namespace {

constexpr int32_t classicSkin = 0, catSkin = 1;
constexpr int32_t openToOldPlayers = 2;  // a version of the winter

}  // namespace

Type ModesButton::Describe() {
  return Described<ModesButton>("ModesButton",
                                {Field("tick", &ModesButton::tick), Field("untick", &ModesButton::untick)});
}

void ModesButton::SetState(bool selected) {
  if (tick) tick->SetActive(selected);
  if (untick) untick->SetActive(!selected);
}

Type ButtonWinter_EndGame::Describe() {
  return Described<ButtonWinter_EndGame>(
      "ButtonWinter_EndGame",
      {Field("Mylock", &ButtonWinter_EndGame::Mylock), Field("ForTest", &ButtonWinter_EndGame::ForTest)}, {},
      TypeOf<ModesButton>());
}

// Without a button in the scene the limit is 14, so rank 15 opens the winter; with ForTest it is
// 6, so rank 7 does. A player settled as openToOldPlayers gets in at either limit, whatever the
// rank.
bool ButtonWinter_EndGame::IsOpen() {
  auto* button = SingletonManager::Get<ButtonWinter_EndGame>();
  int32_t lastClosedRank = button && button->ForTest ? 6 : 14;
  const UserPref& player = Player();
  return player.shamanRank > lastClosedRank || player.winterVersionUnlocked_BackwardCompatibility == openToOldPlayers;
}

void ButtonWinter_EndGame::SettleVersion() {
  constexpr int32_t undecided = 0, byRank = 1, firstOldRank = 3;
  UserPref& player = Player();
  // Only the first call decides. A player of rank 2 is settled as byRank and has to reach the
  // limit, one of rank 3 keeps the winter open, and later ranks change neither.
  if (player.winterVersionUnlocked_BackwardCompatibility != undecided) return;
  player.winterVersionUnlocked_BackwardCompatibility = player.shamanRank < firstOldRank ? byRank : openToOldPlayers;
  SavePlayer();
}

void ButtonWinter_EndGame::CheckLockActivation() {
  if (Mylock) Mylock->SetActive(!IsOpen());
}

Type ModesManager::Describe() {
  using M = ModesManager;
  return Described<M>("ModesManager",
                      {Field("Themes", &M::Themes), Field("buttons", &M::buttons), Field("winter", &M::winter),
                       Field("Mode", &M::mode)},
                      {Operation("GoToNormalTheme", &M::GoToNormalTheme), Operation("GoToCatTheme", &M::GoToCatTheme),
                       Operation("GoToWinterTheme", &M::GoToWinterTheme)});
}

// The mode's number is also the index into both lists, so their order has to follow the enum. As
// `mode` begins as `nothing`, the first real choice always gets past the comparison.
void ModesManager::SetMode(Modes wanted) {
  if (wanted == mode) return;
  mode = wanted;
  for (size_t i = 0; i < buttons.size(); ++i) buttons[i]->SetState(i == size_t(mode));
  for (size_t i = 0; i < Themes.size(); ++i) Themes[i]->SetActive(i == size_t(mode));
  if (winter) winter->SetActive(mode == Modes::winter);
}

void ModesManager::LoadData() {
  if (The<GameData>().IsWinter()) {
    SetMode(Modes::winter);
    WinterSetting();
  } else if (Player().selectedSkinIndex == catSkin) {
    GoToCatTheme(false);
  } else {
    GoToNormalTheme(false);
  }
}

void ModesManager::GoToNormalTheme(bool isSkinChange) {
  SetMode(Modes::classic);
  ChangeSkin(classicSkin, isSkinChange);
}

void ModesManager::GoToCatTheme(bool isSkinChange) {
  SetMode(Modes::cat);
  ChangeSkin(catSkin, isSkinChange);
}

// Both skin numbers are set alike and the special theme is cleared, so that DoSkinSetting() finds
// nothing to bring back afterwards. Only a choice made by the player is logged, not the one
// LoadData() repeats.
void ModesManager::ChangeSkin(int32_t skinIndex, bool isSkinChange) {
  UserPref& player = Player();
  player.currentActiveTheme.clear();
  player.selectedSkinIndex = player.selectedSkinIndex_PreviousSelection = skinIndex;
  SavePlayer();
  The<SkinManager>().ChangeSkin();
  if (isSkinChange) The<DORevora>().LogSkinSelected(skinIndex, DORevora::SkinSelectionButton::GAMEOVER);
}

void ModesManager::GoToWinterTheme() {
  if (!ButtonWinter_EndGame::IsOpen()) {
    if (auto* hints = node->GetBelow<UIDialogGameMessage>()) {
      hints->DisplayMessage("txt_WinterLocked", hints->node->WorldPosition(), 2);
    }
    return;
  }
  SetMode(Modes::winter);
  WinterSetting();
}

// The player's own skin stays in selectedSkinIndex_PreviousSelection. With the cat chosen (1 and
// 1), winter leaves 0 and 1, and the 1 is what comes back later.
void ModesManager::WinterSetting() {
  The<GameData>().next.currentChallengeData.reset();
  UserPref& player = Player();
  player.winterThemeUsed = true;
  player.currentActiveTheme = "winter";
  player.selectedSkinIndex = classicSkin;
  SavePlayer();
}

Type SkinThemeHandler::Describe() {
  return Described<SkinThemeHandler>("SkinThemeHandler", {},
                                     {Operation("DoSkinSetting", &SkinThemeHandler::DoSkinSetting)});
}

void SkinThemeHandler::DoSkinSetting() {
  UserPref& player = Player();
  int32_t& skin = player.selectedSkinIndex;
  int32_t& own = player.selectedSkinIndex_PreviousSelection;
  bool special = player.currentActiveTheme == "winter" || player.currentActiveTheme == "activity";
  // Entering a special theme with another skin: that skin is remembered and the classic one put
  // on.
  if (special && skin != classicSkin) {
    own = std::exchange(skin, classicSkin);
    SavePlayer();
  } else if (!special && skin != own) {
    // Without a special theme the two numbers should agree. An own skin above 0 wins, so 0 and 1
    // become 1 and 1; an own skin of 0 or less counts as not remembered and takes over the one in
    // use.
    if (own <= 0) {
      own = skin;
    } else {
      skin = own;
    }
    SavePlayer();
  }
  The<SkinManager>().ChangeSkin();
  settled.Raise();
}

}  // namespace tumbro
