/*
 * Turns events of the game into icons that fly across the scene. Each method works out where the
 * icons start and makes them from templates; the flight itself is the icon's own affair. Presents
 * from a block go either straight to the present panel or first to a popup, and from there on to
 * the panel or to the bottom of the screen. What has to happen on arrival is timed here with
 * Later, using the same number of seconds as the flight.
 */
#include "hud/display/FlyIns.h"

#include <algorithm>

#include "engine/outside/PresentUtility.h"
#include "engine/state/GameData.h"
#include "engine/turn/GameEngine.h"
#include "engine/turn/Main.h"
#include "hud/display/FlyingIcons.h"
#include "hud/display/GemCounter.h"
#include "hud/display/PresentBlockPanel.h"
#include "persistence/PlayerNews.h"
#include "persistence/Rewards.h"
#include "persistence/records/BoosterKinds.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Whim.h"
#include "platform/scene/Templates.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

Node& Put(const char* icon, Vec2 position, float depth = -5) {
  // The place is set while the node is being made, as icons read their own position when they
  // start.
  return The<Templates>().Make(icon, The<World>().Scene(), [&](Node& made) {
    made.place.position = position;
    made.place.z = depth;
  });
}

PresentIcon& PlacePresent(Vec2 position, float depth = -5) {
  return *Put("hud/prefabPresentIcon"_template, position, depth).Get<PresentIcon>();
}

// Somewhere on the brick, nearer to its middle than to its ends.
Vec2 LaunchPoint(int32_t brickId) {
  Node* brick = The<GameEngine>().FindBrick(brickId);
  // The brick may be gone already; the icon then starts from a fixed place on the board.
  if (!brick) return {3.5f, 4.5f};
  // A brick of length 4 gives a reach of 1, so the icon starts at most 1 to the left or right of
  // its position.
  float reach = float(BrickLengthOf(brickId)) / 4;
  return brick->WorldPosition() + Vec2{The<Whim>().Range(-reach, reach), 0};
}

void PlaceBesideBoard(const char* icon, int count) {
  Whim& whim = The<Whim>();
  for (int i = 0; i < count; i++) {
    // Half of the icons go to the right edge, half to the left, on average.
    float x = whim.Below(2) ? whim.Range(5.9f, 6.4f) : whim.Range(.5f, 1.4f);
    Put(icon, {x, whim.Range(2.f, 3.1f)});
  }
}

// Not when the scene has ended before.
void Later(float seconds, std::function<void()> show) {
  // Main carries the timer. Without a Main, `show` is dropped and never runs.
  if (Main* main = SingletonManager::Get<Main>()) main->After(seconds, std::move(show));
}

void OpenPanel() {
  The<PresentBlockPanel>().InitiateBlockPanel();
  // Fits a flight of 3 seconds, which both callers use: the container appears shortly before the
  // icon arrives, the countdown starts as it does.
  Later(2.4f, [] { The<PresentBlockPanel>().ShowPresentBlockContainer(); });
  Later(3, [] { The<PresentBlockPanel>().InitiateCountDown(); });
}

}  // namespace

void FlyIns::PopGemAnimationFromBlock(int32_t bonusBrickId) {
  Put("hud/prefabGemIconBonus"_template, LaunchPoint(bonusBrickId));
}

void FlyIns::PopComboIcons(int combo) {
  constexpr int most = 16;
  const Board& board = The<GameData>().board;
  // Time icons are not cut to `most`, as each of them adds 1 to the clock when it arrives; fewer
  // icons would mean less time.
  if (board.gameMode == GameModeEnum::TimeBased) return PopExtraTimeIcon(combo);
  if (!board.IsActivity()) PlaceBesideBoard("hud/prefabComboScoreIcon"_template, std::min(combo, most));
}

void FlyIns::PopExtraTimeIcon(int count) {
  PlaceBesideBoard("hud/prefabComboTimeIcon"_template, count);
}

void FlyIns::PopPresentFromBlock(int32_t presentBlockId) {
  // currentPresentObject must be set before this is called, as it is read without a check.
  const Reward& present = *The<GameData>().now.currentPresentObject;
  if (The<PresentUtility>().DecideForPresentBlockPopup()) {
    return PopPresentGemAnimationFromBlockToPopup(present, presentBlockId);
  }
  PlacePresent(LaunchPoint(presentBlockId)).InitiateFromBlockToPanel(present, 3);
  OpenPanel();
}

void FlyIns::PopPresentGemAnimationFromBlockToPopup(const Reward& present, int32_t bonusBrickId) {
  constexpr float seconds = 2;
  The<GameData>().now.currentPresentObject = present;
  PlacePresent(LaunchPoint(bonusBrickId)).InitiateFromBlockToPopup(present, seconds);
  The<PresentBlockPanel>().InitiateBlockPanel();  // keeps it, whatever comes between
  // The dialog waits out the icon's flight of the same length, and then until the loader is free.
  UILoader::Instance().WhenFree(seconds, [] { UILoader::Instance().PushDialog(UIPrefabs::panelPresentPopup); });
}

void FlyIns::PopPresentGemAnimationFromPopupToPresentPanel(const Reward& present) {
  The<GameData>().now.currentPresentObject = present;
  PlacePresent({3.5f, 5.5f}).InitiateFromPopupToPanel(present, 3);
  OpenPanel();
}

void FlyIns::PopPresentGemAnimationFromPresentPanel(const Reward& present, std::string_view fromLocation) {
  constexpr float boosterSeconds = 3, gemSeconds = 2.7f;
  Vec2 origin;
  if (fromLocation == "panel") origin = The<PresentBlockPanel>().Position();
  if (fromLocation == "popup") origin = {3.5f, 4.5f};
  // A booster sends one icon whatever its amount, gems send one icon each.
  if (BoosterOf(present.kind)) {
    PresentIcon& icon = PlacePresent(origin);
    fromLocation == "popup" ? icon.InitiateFromPopoupToBottomUI(present, boosterSeconds)
                            : icon.InitiateFromPanelToBottomUI(present, boosterSeconds);
    // Raised on arrival, which makes BlowingTimeCounter redraw the buttons just as the icon
    // reaches its own.
    return Later(boosterSeconds, [] { The<PlayerNews>().stocksChanged.Raise(); });
  }
  Whim& whim = The<Whim>();
  // Drawn once for all gems: they leave together, and only their starting points differ.
  float delay = whim.Range(0.f, .3f);
  for (int i = 0; i < present.amount; i++) {
    Vec2 start = origin + Vec2{whim.Range(-2.f, 2.f), whim.Range(-.3f, .3f)};
    // Runs after this method has returned, so it holds a copy of the present and not the
    // reference.
    Later(delay, [start, present] { PlacePresent(start, -10).InitiateFromPanelToBottomUI(present, gemSeconds); });
  }
  Later(gemSeconds, [gems = present.amount] {
    // The counter can be missing; the news and the sound still go out.
    if (auto* counter = SingletonManager::Get<GemCounter>()) counter->PopGemEarnedText(gems);
    The<PlayerNews>().stocksChanged.Raise();
    The<SoundTrigger>().PlayGemsEarned();
  });
}

}  // namespace tumbro
