/*
 * Plays the end of a game, from the bricks flying into the monster's mouth to the results. One
 * path empties the board and offers a revival, the other leaves the board as it is, shuts the
 * teeth and goes on to the results. An activity level gets its fail popup in place of the results
 * canvas. The steps follow one another through tween completions and timers on Main, so the delays
 * here have to fit together. The flag gameOverActive keeps the results from being opened twice,
 * and offer_ holds the revival dialog until it is hidden.
 */
#include "hud/flow/LevelEnd.h"

#include <array>
#include <exception>

#include "analytics/DORevora.h"
#include "engine/GameNews.h"
#include "engine/outside/ActivityModePopupManager.h"
#include "engine/outside/QuestManager.h"
#include "engine/scene/BrickFace.h"
#include "engine/scene/MonsterMood.h"
#include "engine/state/GameData.h"
#include "engine/turn/AnimManager.h"
#include "engine/turn/BrickRemoval.h"
#include "engine/turn/GameEngine.h"
#include "engine/turn/GameEngineTimeBased.h"
#include "engine/turn/Main.h"
#include "engine/turn/ScoreManager.h"
#include "hud/display/BoardAlarm.h"
#include "hud/flow/Announcement.h"
#include "hud/flow/GameModals.h"
#include "hud/flow/GameOverTitle.h"
#include "hud/flow/Haste.h"
#include "hud/flow/RevivalManager.h"
#include "hud/flow/UpSellDecisionMaker.h"
#include "hud/results/PanelGameOver.h"
#include "persistence/AllOrNothing.h"
#include "persistence/IOManager.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

constexpr float flightSeconds = .25f;
constexpr float mouth = 10.05f;

// The upper rows go first. They squeeze in behind the lower teeth, where they vanish. Gives the tween that ends last.
Tween& FlyIntoMouth(Node& brick, int width) {
  // The flight lasts .25 s in all: .17 s of moving and squeezing, then .08 s of fading once the
  // brick is in the mouth.
  constexpr float inMouth = .08f, way = flightSeconds - inMouth;
  Vec2 from = brick.place.position;
  // A brick at height .5 starts after 2.375 to 2.5 s, one at height 9.5 after .125 to .25 s. The
  // random part keeps a row from leaving in step.
  float delay = (10 - from.y) * .25f + The<Random>().Range(0.f, .125f);
  Vec2 to = {LevelEnd::DetermineLevelEndAnimationTargetX(width, from.x), mouth};
  if (auto* face = brick.Get<BrickFace>()) face->Frighten(true);
  Tweens& tweens = The<Tweens>();
  tweens.MoveTo(brick, to, way).Delayed(delay).Eased(ease::InSine).OnStart([&brick] {
    The<SoundTrigger>().PlayBlockEat();
    LetMonsterWatch(brick);
  });
  tweens.ScaleBy(brick, {.75f, .62f}, way).Delayed(delay).Eased(ease::InQuad);
  // The fade starts when the move is over, so it ends last, and a completion set on it finds the
  // flight finished.
  return tweens.FadeTo(brick, 0, inMouth).Delayed(delay + way).Eased(ease::InQuad);
}

// The turn waits until it is removed.
void HoldTurn() {
  The<AnimTimingManager>().AddBoosterAnimation(AnimTypeEnum::WaitType);
}

// What was open over the board must not stay between the player and the offer.
void Prepare(bool boardCleared) {
  UILoader::Instance().RemoveAllDialogs();
  if (auto* alarm = SingletonManager::Get<BoardAlarm>()) alarm->DisableBoardAlarm(true);
  HoldTurn();
  // With a cleared board there is nothing to eat, so the mood stays as it was.
  if (!boardCleared) ShowMonster(MonsterMood::Feasting);
}

void SnapTeeth(float delay, std::function<void()> then) {
  World& world = The<World>();
  Ref<Node> top = world.Find("imgMonsterTopTeeth"), bottom = world.Find("imgMonsterBottomTeeth");
  // One value drives both rows of teeth, mirrored about zero: at .2 the upper row stands at .2 and
  // the lower at -.2. The nodes are tested at each step, because they may go while the tween runs.
  auto move = [top, bottom](float y) {
    if (top) top->place.position = {0, y};
    if (bottom) bottom->place.position = {0, -y};
  };
  The<Tweens>()
      .ValueTo(*The<GameEngine>().bricks, .45f, .2f, .5f, move)
      .Delayed(delay)
      .Eased(ease::InBack)
      .OnStart([] { The<SoundTrigger>().PlayMonsterTeethClose(); })
      .OnComplete(std::move(then));
}

// Sets the flag that ShowGameOverFull and ShowGameOverModal test on entry. They must test it
// before they call this, or they would turn themselves away.
void EndPlay() {
  if (auto* clock = SingletonManager::Get<GameEngineTimeBased>()) clock->ClearMidBoardCounter();
  The<BoardLock>().End();
  The<GameData>().gameOverActive = true;
}

// Other games leave at the first line, and ShowGameOverFull calls EndPlay for them. An activity
// level saves no score here and raises no gameEnded.
void ShowResults() {
  if (!The<GameData>().board.IsActivity()) return The<LevelEnd>().ShowGameOverFull();
  Haste::End();
  The<IOManager>().ResetGameInProgress();
  The<ActivityModePopupManager>().OpenFailPopup();
  EndPlay();
}

// The text key is the family's key with a drawn number behind it, so a family can have several
// wordings. The title is later taken from this same text, which is why it is drawn once and handed
// on.
std::string MessageFor(int32_t score, int32_t highScore) {
  TitleFamily family = TitleFamilyOf(score, highScore);
  return Texts::Get(std::string(family.key) + std::to_string(The<Random>().Below(family.variants)));
}

// A negative score stands for an opponent who hasn't played yet. It has to be tested first, or -1
// would count as beaten. With 120 points, 100 gives won, 120 a tie and 150 lost.
std::string ChallengeMessage(int32_t score, int32_t theirScore) {
  if (theirScore < 0) return Texts::Get("txt_ChallengeTheirTurn");
  if (theirScore == score) return Texts::Get("txt_ChallengeTie");
  return Texts::Get(theirScore < score ? "txt_ChallengeWon" : "txt_ChallengeLost");
}

void OpenResults(int32_t score, int32_t highScore, const std::string& message) {
  Haste::End();
  AllOrNothing whole;  // the game's file goes in the frame in which the results pay
  UILoader::Instance().RemoveAllDialogs();
  Node* results = UILoader::LoadUIStatic(UIPrefabs::canvasGameOver);
  The<GameNews>().gameEnded.Raise({GameEnd::Reason::GameOver, The<GameData>().board.gameMode, score});
  // The saved game is dropped before the canvas is tested, so a finished game can't be taken up
  // again even if its results fail to load.
  The<IOManager>().ResetGameInProgress();
  if (!results) return;
  results->GetBelow<PanelGameOver>()->init(score, highScore, message);
  if (Node* topMenu = The<World>().Find("CanvasTopMenu")) topMenu->SetActive(false);
}

// Then the results follow.
void SayGameOver(int32_t score, int32_t highScore, const std::string& message) {
  // The words stand for 1.2 s and slide out in .2 s, so the results open about 1.4 s after the
  // title appears.
  constexpr float aside = -1008, stays = 1.2f, leaves = .2f;
  std::string title = TitleOf(message);
  The<SoundTrigger>().PlayGameOverText();
  Node& words = The<Announcement>().Say(title, "hud/GameOver"_template);
  The<Attention>().Hold(words);  // no game runs any more, but its results aren't there yet
  // The texts are held by value, since this runs long after SayGameOver has returned. The node is
  // held by a Ref, as it may be gone by then.
  auto showResults = [score, highScore, text = WithLargeTitle(title, message), said = Ref<Node>(words)] {
    if (said) said->world.Destroy(*said);
    OpenResults(score, highScore, text);
  };
  The<Tweens>()
      .MoveTo(*words.Child("text"), {aside, 0}, leaves)
      .Delayed(stays)
      .Eased(ease::InBack)
      .OnComplete(showResults);
}

}  // namespace

// Keeps a brick clear of the corners of the mouth. A brick of width 2 at x = 1 is moved to 1.5, at
// x = 3 it flies straight up, and at x = 7 it is moved to 5.5. For width 3 the target lies further
// in than the limit: below 1.5 it becomes 2, while 1.5 itself stays. Widths outside 1 to 4 give 0.
float LevelEnd::DetermineLevelEndAnimationTargetX(int width, float x) {
  struct Sides {
    float below, fromLeft, above, fromRight;
  };
  constexpr std::array byWidth = {Sides{1, 1, 6, 6}, Sides{1.5f, 1.5f, 5.5f, 5.5f}, Sides{1.5f, 2, 5.5f, 5},
                                  Sides{2, 2.5f, 5.5f, 4.5f}};
  if (width < 1 || width > 4) return 0;
  const Sides& sides = byWidth[width - 1];
  if (x < sides.below) return sides.fromLeft;
  return x > sides.above ? sides.fromRight : x;
}

void LevelEnd::FindAndAnimateCrashedBlocksForRevival() {
  // The longest flight there can be from height 0: 2.5 s of delay, .125 s of chance and .25 s on
  // the way make 2.875 s. If the flight times in FlyIntoMouth change, this must change too.
  constexpr float seconds = 2.875f;
  GameData& game = The<GameData>();
  Board& board = game.board;
  Prepare(false);
  for (int row = 0; row < board.boardMatrix.Rows(); row++) {
    for (int column = 0; column < BoardMatrix::columns; column++) {
      int32_t id = board.boardMatrix[row][column];
      if (id == 0) continue;
      // The board loses the brick before its node is looked up, so an id without a node doesn't
      // stay behind in the matrix.
      LoseBrick(id);
      Node* brick = The<GameEngine>().FindBrick(id);
      if (!brick) continue;
      FlyIntoMouth(*brick, BrickLengthOf(id)).OnComplete([brick = Ref<Node>(*brick)] {
        if (brick) brick->world.Destroy(*brick);
      });
    }
  }
  game.now.dangerZoneList.clear();  // the monster still bites, for it is hungry
  // The alarm comes back before the offer is shown; Prepare had switched it off for the meal.
  The<GameEngine>().bricks->world.FindComponent<Main>()->After(seconds, [this] {
    if (auto* alarm = SingletonManager::Get<BoardAlarm>()) alarm->EnableBoardAlarm(false);
    ShowRevivalOption();
  });
}

void LevelEnd::FindAndAnimateCrashedBlocksOnGameOver(bool boardCleared) {
  // A brick at height .5 is gone after 2.375 + .125 + .25 = 2.75 s at the latest, and that is when
  // the teeth begin to shut.
  constexpr float untilEaten = 2.75f, pause = .8f;
  Prepare(boardCleared);
  if (!boardCleared) {
    // Goes by the nodes and not by the matrix, and leaves the matrix untouched: this game gets no
    // empty board to go on with. Nodes already doomed are on their way out by other means.
    for (const auto& brick : The<GameEngine>().bricks->Children()) {
      if (brick->tag != "Brick" || brick->Doomed()) continue;
      FlyIntoMouth(*brick, int(brick->place.scale.x));
    }
  }
  SnapTeeth(boardCleared ? 0 : untilEaten, [] {
    ShowMonster(MonsterMood::Sated);
    // Main is looked up when the teeth have shut, not before, because the scene may have been left
    // in the meantime.
    if (Main* main = SingletonManager::Get<Main>()) main->After(pause, ShowResults);
  });
  // Stays allowed until ShowResults or OpenResults ends it.
  Haste::Allow();
}

void LevelEnd::ShowRevivalOption() {
  constexpr float patience = .2f;
  if (UILoader::Instance().HasDialogShowing()) {  // opened while the monster ate: perhaps to buy gems
    // Asks again every .2 s until no dialog is open. The wait from HoldTurn stays in place
    // meanwhile, so the turn can't go on between two tries.
    return SingletonManager::Get<Main>()->After(patience, [this] { ShowRevivalOption(); });
  }
  The<AnimTimingManager>().RemoveBoosterAnimation(AnimTypeEnum::WaitType);  // from now on the offer holds the game
  try {
    OfferRevival();
  } catch (const std::exception& error) {
    // An offer that fails counts as declined. Otherwise the game would wait for an answer to a
    // dialog that isn't there.
    LogError(std::string("no revival can be offered: ") + error.what());
    return CancelRevivalOption();
  }
  The<SoundTrigger>().PlayRevivalFail();
}

void LevelEnd::OfferRevival() {
  std::string quests = The<QuestManager>().HasUnsatisfiedQuestPack();
  const char* path = quests.empty() ? UIPrefabs::panelRevivalOffer : UIPrefabs::panelRevivalOffer_ActiveQuest;
  auto* offer = UILoader::Instance().PushDialog<RevivalManager>(path);
  if (!offer) throw std::runtime_error("its dialog can't be shown");
  // Kept before the popup is set up, so that a failure in the setup still lets CancelRevivalOption
  // find the dialog and hide it.
  offer_ = offer;
  // Has to come before SetupRevivalPopup, which reads whether a quest is active when it works out
  // the offer.
  if (!quests.empty()) offer->SetQuestPack(quests);
  offer->SetupRevivalPopup();
}

void LevelEnd::CancelRevivalOption() {
  Board& board = The<GameData>().board;
  board.revivalsUsedInThisGame = 100;
  board.revival = Revival::Declined;
  HideRevivalPopupAndContinueGameFlow();
}

void LevelEnd::HideRevivalPopupAndContinueGameFlow() {
  GameData& game = The<GameData>();
  game.now.currentGameExtraRevivalPresented = false;
  game.activity.showPlus5Popup = false;
  RevivalManager* offer = offer_.Get();
  // Emptied before the dialog is told to hide. Hiding can lead back here through the dialog's own
  // hide action, and that second call then finds nothing to do.
  offer_ = nullptr;
  if (offer && !offer->IsHiding()) offer->HideAndCleanUp();
}

void LevelEnd::ShowGameOverFull() {
  if (The<GameData>().gameOverActive) return;
  int32_t score = The<GameData>().board.currentScore;
  // Read before SaveScoreOnLevelEnd, so that the message compares the score with the record as it
  // stood before this game.
  int32_t highScore = The<ScoreManager>().GetHighScoreOfMode();
  std::string message = MessageFor(score, highScore);
  EndPlay();
  Haste::Allow(.7);  // time is up in the middle of a move
  PanelGameOver::Prepare();
  The<ScoreManager>().SaveScoreOnLevelEnd();
  auto& offers = The<UpSellDecisionMaker>();
  // The second offer is considered just when the first isn't made, so the two don't come up
  // together.
  if (!offers.DecideToShowWelcomePackPopup_OnGameEnd()) offers.DecideToShowPiggyPopup_OnGameEnd();
  SayGameOver(score, highScore, message);
  The<DORevora>().SetScene(DORevora::SceneName::RESULT_IN_GAME);
}

void LevelEnd::ShowGameOverModal() {
  const GameData& game = The<GameData>();
  if (game.gameOverActive) return;
  int32_t score = game.board.currentScore, highScore = The<ScoreManager>().GetHighScoreOfMode();
  const auto& challenge = game.next.currentChallengeData;
  LogInfo("Showing game over modal " + std::to_string(score));
  EndPlay();
  The<ScoreManager>().SaveScoreOnLevelEnd();
  // A challenge is judged against the other player's score, any other game against the high score
  // read above, before this one was saved.
  GameOverModal::Open(highScore,
                      challenge ? ChallengeMessage(score, challenge->scoreToBeat) : MessageFor(score, highScore));
}

}  // namespace tumbro
