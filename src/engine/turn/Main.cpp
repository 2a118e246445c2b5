/*
 * Drives a game from the scene's start to its end. `Started` wires the services and lets
 * `BeginGame` restore or begin a game; from then on `Update` asks `TakeTurn` for one step a frame,
 * and `LateUpdate` tells the listeners of the turn's end and saves. A step waits for running
 * animations, then for queued ones, then settles the board, and looks for the end of the game when
 * nothing settles any more. `turnIsOver_` and `saveIsDue_` carry the result from `Update` to
 * `LateUpdate` within the same frame.
 */
#include "engine/turn/Main.h"

#include <string>

#include "engine/GameNews.h"
#include "engine/levels/LevelFlow.h"
#include "engine/outside/ActivityModePopupManager.h"
#include "engine/outside/BoardEffects.h"
#include "engine/outside/CanvasManager.h"
#include "engine/outside/GUIManager.h"
#include "engine/outside/TutorialGameScene.h"
#include "engine/rules/Moves.h"
#include "engine/rules/Score.h"
#include "engine/scene/BrickIntermediateLayer.h"
#include "engine/state/GameData.h"
#include "engine/state/GameStake.h"
#include "engine/turn/AnimManager.h"
#include "engine/turn/BrickRemoval.h"
#include "engine/turn/GameEngine.h"
#include "engine/turn/GameLogic.h"
#include "engine/turn/LevelManager.h"
#include "engine/turn/OnEventHandler.h"
#include "engine/turn/ScoreManager.h"
#include "engine/turn/WinterUtility.h"
#include "persistence/AllOrNothing.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/RunningGame.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "toolkit/dialogs/BackButtonAction.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/services/SkinManager.h"

namespace tumbro {

Type Main::Describe() {
  return Described<Main>("Main",
                         {Field("bricks", &Main::bricks), Field("boardMonster", &Main::boardMonster),
                          Field("touchInputObject", &Main::touchInputObject), Field("GameIdle", &Main::gameIdle)},
                         {Operation("BtnLevelIp_Clicked", &Main::BtnLevelIp_Clicked),
                          Operation("QABtn_Add1000Score", &Main::QABtn_Add1000Score)});
}

void Main::Started() {
  GameEngine& engine = The<GameEngine>();
  // The nodes must be handed over before `BeginGame`, which already puts bricks on the screen.
  engine.bricks = bricks;
  engine.boardMonster = boardMonster;
  The<AnimTimingManager>().host = this;
  The<AnimTimingManager>().removed = ForgetBrick;
  The<OnEventHandler>().Begin();
  BeginGame();

  // Filled before the skin event is subscribed to, because `WearSkin` uses it without asking
  // whether it is there.
  checkDominantColor_.emplace(1.f);
  checkDominantColor_->TriggerNow();
  BackButtonAction::SingleInstance().SetDefaultAction(*this, [] { The<CanvasManager>().ShowPauseMenu(); });
  The<SkinManager>().skinChangedEvent.Add(*this, [this] { WearSkin(); });
  The<SkinManager>().ChangeSkin();
}

void Main::BeginGame() {
  GameData& game = The<GameData>();
  LevelManager& levels = The<LevelManager>();
  levels.LoadScene();
  The<GameNews>().screenOpened.Raise();
  // The answer steers the rest: a resumed game shows its restored bricks, gets no level start
  // modal, and `LoadLevel` lays no starting rows on it.
  bool resumed = levels.LoadSavedGame();
  if (resumed) The<GameEngine>().CreateRowsForSavedGame();

  if (game.tutorialMode) {
    The<GUIManager>().ShowTutorial1stStepModal();
  } else if (!resumed && !game.board.IsActivity()) {
    The<GUIManager>().ShowLevelStartModal();
  }
  levels.LoadLevel(resumed);
  The<BoardLock>().Begin(*this);
  Player().useNewAlgorithm = true;
  The<GameEngine>().CreateNextVirtualRow();
  The<GameNews>().boardReady.Raise();
}

void Main::Update() {
  The<GameStake>().Watch();
  BoardLock& lock = The<BoardLock>();
  // While the lock stops the game, `TakeTurn` isn't called at all and the turn counts as not over.
  turnIsOver_ = lock.GameCanRun() && TakeTurn();
  lock.boardRests = turnIsOver_ && !The<GameData>().board.levelOver;  // nothing may open over the game's end
  if (touchInputObject) touchInputObject->SetActive(lock.Holders(BoardLock::Touches) == 0);
}

// Whoever hears of the turn's end may give something for it: that is saved with the board, too.
void Main::LateUpdate() {
  AllOrNothing whole;
  The<OnEventHandler>().Watch(turnIsOver_);
  // Set by `Rest` during `Update`. Taking it back here makes one save of each request.
  if (std::exchange(saveIsDue_, false)) SaveTurn();
}

// A game that can't go on another day ends with this one. Its last slide counts, and may still win a level.
void Main::Quitting() {
  // A kept game is left as it is: the rest of this method pays out and books the score of one that
  // ends here.
  if (The<GameData>().IsKept()) return;
  if (The<BoardLock>().GameStands()) FinishTurn();
  The<GameStake>().Watch();  // a present may just have come
  The<RunningGame>().PayEarnings();
  The<ScoreManager>().SaveScoreOnLevelEnd();
}

// Each gate returns false, so the board is touched only when neither a running nor a queued
// animation is left. The time spent idle starts again from 0 whenever something moves.
bool Main::TakeTurn() {
  AnimTimingManager& running = The<AnimTimingManager>();
  if (running.AnimationInProgress()) {
    gameIdle = false;
    idleTimeCounter_ = 0;
    return false;
  }
  if (!The<AnimManager>().AnimQueue.empty()) {
    The<AnimManager>().ProcessAnimList();
    return false;
  }
  // A clock that stands still holds the turn. The end is looked for after `Settle` has found
  // nothing to do: a full board may still lose rows before that.
  if (node->world.clock.scale <= 0 || Settle() || CheckEnd()) return false;

  if (checkDominantColor_->IsTriggered()) CheckOnceASecond();
  GameData& game = The<GameData>();
  // Animations are asked for again, as the checks above may have started one since the first look.
  if (!game.tutorialMode && !running.AnimationInProgress() && !game.board.levelOver) Rest();
  return true;  // also when the game has just ended: what its last move earned is paid out now
}

void Main::FinishTurn() {
  // The smasher began between two turns, and its pieces aren't all on the screen yet.
  if (The<AnimTimingManager>().Count(AnimTypeEnum::BoosterSmashBlocks) > 0) return;
  while (Settle()) continue;
  // Bricks still on the screen that the board has lost are handed to `ForgetBrick` directly, the
  // same function that `Started` gives to `AnimTimingManager` as `removed`. Their nodes' names
  // must be ids.
  for (auto* brick : node->world.FindComponents<BrickIntermediateLayer>()) {  // quests count what has left the screen
    int32_t id = std::stoi(brick->node->name);
    if (!The<GameData>().board.FindBrick(id).Exists()) ForgetBrick(id);
  }
  The<OnEventHandler>().Watch(true);  // and the move's combo
}

bool Main::Settle() {
  GameEngine& engine = The<GameEngine>();
  GameLogic& logic = The<GameLogic>();
  GameData& game = The<GameData>();
  Board& board = game.board;
  // Falling comes before clearing, and one kind of change is enough for a call. A row cleared now
  // lets bricks fall in the next call, which `TakeTurn` makes after the animations.
  if (engine.FallFreeBricks() || engine.DestroyBricks()) return true;
  if (game.Levels().LayStartingRows(board)) {
    engine.ShowStartingRows();
    return true;
  }
  // Rows count from 0 here: with 3 rows to keep, row 2 is looked at, and a new row is allowed when
  // it is empty. After a declined revival the board isn't refilled.
  if (!board.allowCreateRow && board.revival != Revival::Declined) logic.CheckNthRow(logic.RowsToKeep() - 1);
  // `EndActivityLevel` looks at this popup before it looks at success, so a level that is won must
  // take the offer back.
  if (game.activity.activityMainGameSuccess) game.activity.showPlus5Popup = false;
  // The permission is used up by one row. Left standing, it would bring another row with each
  // call.
  if (!std::exchange(board.allowCreateRow, false)) return false;
  engine.CreateRowWithNextRow();
  return true;
}

bool Main::CheckEnd() {
  GameData& game = The<GameData>();
  // The refill is over once the board has settled, which it has when this method is called.
  if (game.board.revival == Revival::Refilling) {
    game.board.revival.reset();
    The<CanvasManager>().HideRevivalMessage();
  }
  // False lets `TakeTurn` go on and report the turn as over, so what the last move earned can
  // still be handled in this frame.
  if (game.board.IsActivity() && EndActivityLevel()) return false;

  auto levelOver = rules::CheckLevelOver(game.board);
  if (!levelOver) return false;
  gameIdle = false;
  auto spirits = game.now.helperSpiritRewardActive ? The<BoardEffects>().AnimHelperSpiritCombined() : nullptr;
  if (spirits) {
    // The end waits for the spirits: `TakeTurn` runs the queue before it comes here again, and the
    // level is then judged anew.
    The<AnimManager>().Enqueue(std::move(spirits));
    return true;
  }
  if (levelOver == LevelOver::ByOverflow) return EndOverflow();
  // This place can be reached frame after frame, and the screen must not be opened each time.
  if (!game.gameOverActive) The<GUIManager>().ShowGameOverFull();
  return false;
}

bool Main::EndActivityLevel() {
  GameData& game = The<GameData>();
  // The five extra steps are offered only while the board isn't lost. A lost level without success
  // returns false, and `CheckEnd` handles it as a game over.
  bool lost = rules::CheckLevelOver(game.board).has_value();
  if (game.activity.showPlus5Popup && !lost) {
    The<ActivityModePopupManager>().OpenPlus5StepPopup();  // which holds the game
    game.now.currentGameExtraRevivalPresented = true;
    return true;
  }
  if (!game.activity.activityMainGameSuccess) return false;
  The<ActivityModePopupManager>().OpenSuccessPopup();
  The<BoardLock>().End();
  return true;
}

bool Main::EndOverflow() {
  GameData& game = The<GameData>();
  GUIManager& hud = The<GUIManager>();
  // The revival has been offered, so the frames until it is answered end here. An activity is let
  // through, because `EndActivityLevel` sets the same flag for its own offer.
  if (!game.board.IsActivity() && game.now.currentGameExtraRevivalPresented) return true;
  bool playedBefore = Player().count_TotalGameEnd > 0;
  bool classic = game.board.gameMode == GameModeEnum::Normal;
  bool boardCleared = game.board.revival == Revival::Declined;
  // After a declined revival the board isn't saved again, so the file keeps the full one.
  if (!boardCleared) SaveFullBoard();
  if (game.board.IsActivity()) The<GameStake>().Spend();
  // With `count_TotalGameEnd` at 0, the player's first game ends without an offer; from 1 on, a
  // classic game may be revived if the rules allow it.
  if (classic && playedBefore && The<GameLogic>().CanReviveInThisGame()) {
    game.now.currentGameExtraRevivalPresented = true;
    hud.FindAndAnimateCrashedBlocksForRevival();
    return true;
  }
  hud.FindAndAnimateCrashedBlocksOnGameOver(boardCleared);
  return false;
}

// Whoever is cut short before the results have paid finds it again, and the game ends once more.
void Main::SaveFullBoard() {
  auto& levelOver = The<GameData>().board.levelOver;
  // The decision is taken away just for the save and put back at once: `Update` needs it to keep
  // the board from counting as at rest.
  auto decided = std::exchange(levelOver, {});
  The<IOManager>().SaveGameProgress();
  levelOver = decided;
}

void Main::CheckOnceASecond() {
  GameData& game = The<GameData>();
  The<GameEngine>().FindDominantColorOnBoard();
  // One point is enough to end the tutorial, but not in the middle of an animation. The mode is
  // switched off first, so the curtain is started once.
  if (game.tutorialMode && game.board.currentScore >= 1 && !The<AnimTimingManager>().AnimationInProgress()) {
    game.tutorialMode = false;
    The<GUIManager>().ShowTutorialEndWithCurtainAnimation();
  }
  if (!game.board.levelOver) The<GameLogic>().ManageDangerZone();
}

void Main::Rest() {
  GameData& game = The<GameData>();
  idleTimeCounter_ += node->world.clock.delta;
  gameIdle = true;
  // The tutorial may have interrupted a game, whose file must last until its end.
  bool changed = game.now.brickIdCounter_LastSave != game.board.brickIdCounter || !game.now.earned.empty();
  // A new brick moves the counter and an unpaid reward fills `earned`; either is a reason to save.
  saveIsDue_ = changed && !The<TutorialGameScene>().IsShown();
  // The limit is drawn anew in each frame: after 3.1 seconds a draw of 3 lets a brick move, a draw
  // of 6 doesn't. The wait thus tends to end soon after the lowest value.
  if (idleTimeCounter_ < float(The<Random>().Range(3, 7))) return;
  idleTimeCounter_ = 0;
  The<GameEngine>().IdleAnimateOneBlock();
}

void Main::SaveTurn() {
  GameData& game = The<GameData>();
  // Must be read before the counter is noted below, which would make the two equal. Rewards alone
  // also lead here, but bring no new row and so no frozen block.
  bool newRow = game.now.brickIdCounter_LastSave != game.board.brickIdCounter;
  The<IOManager>().SaveGameProgress();
  The<RunningGame>().PayEarnings();  // those of a game that isn't kept
  game.now.brickIdCounter_LastSave = game.board.brickIdCounter;
  WinterUtility& winter = The<WinterUtility>();
  if (newRow && game.IsWinter() && winter.DecideForFrozenBlock()) winter.FreezeOneBlock();
}

void Main::WearSkin() {
  if (The<GameData>().gameOverActive) return;
  // The next row can change at once, while the bricks on the board may have to wait in
  // `RedrawBricks`.
  The<GameEngine>().ShowNextRow();
  checkDominantColor_->TriggerNow();  // the collector wears it
  RedrawBricks();
}

// Not while an effect plays: it must find the bricks that it has set out for.
void Main::RedrawBricks() {
  constexpr float patience = .1f;
  // Tries again every tenth of a second until nothing moves. The game may end during that wait, so
  // the next line asks for it once more.
  if (The<AnimTimingManager>().AnimationInProgress()) return After(patience, [this] { RedrawBricks(); });
  if (!The<GameData>().gameOverActive) The<GameEngine>().CreateRowsForSavedGame();  // eaten bricks stay eaten
}

void Main::BtnLevelIp_Clicked() {
  GameData& game = The<GameData>();
  LevelFlow& levels = game.Levels();
  // The next level's starting rows are laid on the board as it stands. `LoadLevelData` comes
  // before the news, which reads the level from the board.
  const LevelItem& next = levels.GetLevelItemToLoad(game.board.currentLevel + 1, false);
  levels.LoadLevelData(game.board, next, LevelFlow::StartingRows::Lay);
  The<GameEngine>().ShowStartingRows();
  The<GameNews>().levelUp.Raise({game.board.currentLevel, false});
}

void Main::QABtn_Add1000Score() {
  constexpr int multiplier = 500;
  struct Bar {
    int column, row, length;
  };
  GameData& game = The<GameData>();
  if (game.board.IsActivity()) return;  // it has no score
  // Three bars in row 1, of length 3, 4 and 3, each with a text of its own. The score must be
  // complete before `CheckLevelUp`, and the levels that it finds are announced last.
  for (Bar bar : {Bar{1, 1, 3}, Bar{3, 1, 4}, Bar{6, 1, 3}}) {
    int points = rules::PointsOf(bar.length, multiplier);
    game.board.currentScore += points;
    The<ScoreManager>().PopBrickScore({rules::ScoreTextX(bar.column, bar.length, points), float(bar.row)},
                                      std::to_string(points), Colour());
  }
  game.Levels().CheckLevelUp(game.board);
  The<GameNews>().scoreChanged.Raise();
  The<LevelManager>().ShowLevelUps();
}

}  // namespace tumbro
