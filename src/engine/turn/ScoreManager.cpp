/*
 * Shows points over scoring bricks, hands out what cleared bricks bring, and books the high score
 * when a game ends. Gems are earned at once, while a cleared present is just announced and stays
 * in `GameData` until a panel or popup takes it. Taking it grants the reward and then forgets it,
 * both in the running game and in the saved one. High scores live in the player's record, one each
 * for normal, winter and timed games.
 */
#include "engine/turn/ScoreManager.h"

#include <algorithm>

#include "engine/GameNews.h"
#include "engine/levels/LevelFlow.h"
#include "engine/outside/PresentUtility.h"
#include "engine/outside/TutorialGameScene.h"
#include "engine/rules/Score.h"
#include "engine/scene/RisingPointText.h"
#include "engine/state/GameData.h"
#include "engine/state/GameStake.h"
#include "engine/turn/GameEngine.h"
#include "persistence/AllOrNothing.h"
#include "persistence/FinancialHelper.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "persistence/Rewards.h"
#include "persistence/records/RewardKind.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "platform/scene/Templates.h"

namespace tumbro {
namespace {

constexpr float pointsDepth = -3;

// Paid before its icon flies: nobody loses a present by leaving.
void TakePresent(const Reward& present) {
  // Granting, the piggy bank's record and forgetting the present belong together, so one scope
  // spans them.
  AllOrNothing whole;
  Grant({present});
  The<PresentUtility>().SaveRecordsForPiggyBank(present, true);
  // A reward may also come from elsewhere. The present of the running game is forgotten only when
  // it equals the one just paid.
  if (The<GameData>().now.currentPresentObject == present) The<ScoreManager>().ForgetPresent();
}

}  // namespace

void ScoreManager::ShowBrickScore(int32_t brickId, int row, int column, int points) {
  // The colour comes from the brick's record, so this must be called while the board still has it;
  // without one nothing is shown or counted.
  const BrickFeature* record = The<GameData>().board.brickFeatures.Find(brickId);
  if (!record) return;
  auto& targets = The<GameData>().Levels().currentLevelTargetItemList;
  // Counts toward the level's target for this colour, if it has one. The board's total isn't
  // touched here.
  if (auto target = targets.find(record->brickColorId); target != targets.end()) target->second.currentScore += points;
  float x = rules::ScoreTextX(column, BrickLengthOf(brickId), points);
  PopBrickScore({x, float(row)}, std::to_string(points), rules::ScoreTextColour(record->BrickColor()));
}

void ScoreManager::PopBrickScore(Vec2 position, const std::string& text, const Colour& colour) {
  Node* board = The<GameEngine>().bricks.Get();
  if (!board) return;
  The<Templates>().Make("engine/RisingPointText"_template, *board, [&](Node& node) {
    // The text hangs under the bricks' node, so its position is in the board's own units.
    node.place.position = position;
    node.place.z = pointsDepth;
    node.Get<RisingPointText>()->Setup(text, colour);
  });
}

void ScoreManager::SetEarnedGem(int32_t bonusBrickId) {
  if (The<TutorialGameScene>().IsShown()) return;  // or it could be played for gems again and again
  int gems = rules::DrawBonusGems(The<Random>());
  The<GameData>().Earn({RewardKind::Gem, gems, GemEarnedSources::BonusBlock});
  The<GameNews>().gemsCleared.Raise(bonusBrickId);
  The<PlayerNews>().gemsLanding.Raise(gems, 1.5f);
}

void ScoreManager::SetEarnedPresentBlock(int32_t presentBlockId) {
  LogInfo("SetEarnedPresentBlock called for id : " + std::to_string(presentBlockId));
  // Without a present there is nothing to announce. The reward itself isn't paid here.
  if (!The<GameData>().now.currentPresentObject) {
    return LogError("a present brick without a present: " + std::to_string(presentBlockId));
  }
  The<GameNews>().presentCleared.Raise(presentBlockId);
}

void ScoreManager::SetEarnedPresentBlockFrom_PanelOrPopup(const Reward& claimed, std::string_view from) {
  Reward present = claimed;  // the caller's may be the one that is cleared
  TakePresent(present);
  // Raised after the payment, so listeners find the player's record already changed.
  The<GameNews>().presentTaken.Raise(present, from);
}

void ScoreManager::ForgetPresent() {
  The<GameData>().now.currentPresentObject.reset();
  LogInfo("GameData.SingleInstance.currentPresentObject nulled");
  The<GameStake>().Watch();
  IOManager& files = The<IOManager>();
  // True means that the file now holds the game without its present, and nothing is left to do.
  if (files.SaveGameProgress()) return;
  // While the monster eats, the full board stays saved: it must not bring the present back.
  const GameInProgress* last = files.SavedGame();
  if (!last || !last->presentObject) return;
  // A copy, since the saved game can only be read. Just the present is removed; the board in it
  // stays as it was.
  GameInProgress saved = *last;
  saved.presentObject.reset();
  files.SaveGameProgress(saved);
}

bool ScoreManager::PresentLiesOnBoard() const {
  const auto& bricks = The<GameData>().board.brickFeatures;
  return std::any_of(bricks.begin(), bricks.end(),
                     [](const BrickFeature& brick) { return brick.brickType == BrickTypeEnum::Present; });
}

void ScoreManager::SaveScoreOnLevelEnd() {
  GameData& game = The<GameData>();
  UserPref& player = Player();
  int32_t score = game.board.currentScore;
  auto beat = [&](int32_t& record) {
    // An equal score is no new record: 1200 against 1200 changes nothing and saves nothing.
    if (score <= record) return false;
    record = score;
    return true;
  };
  bool beaten = false;
  switch (rules::HighScoreOf(game.board.gameMode, game.IsWinter())) {
    case rules::HighScore::UserHighScore:
      beaten = beat(player.userHighScore);
      // Only this record notes when it was beaten and that the server doesn't know it yet; an
      // unbeaten one must keep both values.
      if (!beaten) break;
      player.userHighScoreLastBeaten = DateTime::UtcNow();
      player.userHighScoreSentToServer = false;
      break;
    case rules::HighScore::UserHighScore_Winter:
      beaten = beat(player.userHighScore_Winter);
      break;
    case rules::HighScore::UserTimedHighScore:
      beaten = beat(player.userTimedHighScore);
      break;
    case rules::HighScore::None:
      break;
  }
  if (beaten) SavePlayer();
}

int32_t ScoreManager::GetHighScoreOfTheme() const {
  const GameData& game = The<GameData>();
  return game.IsWinter() ? Player().userHighScore_Winter : Player().userHighScore;
}

int32_t ScoreManager::GetHighScoreOfMode() const {
  // Timed mode is asked for first, so a timed game in winter is measured against the timed record.
  bool timed = The<GameData>().board.gameMode == GameModeEnum::TimeBased;
  return timed ? Player().userTimedHighScore : GetHighScoreOfTheme();
}

int32_t ScoreManager::GetBestSoFar() const {
  // With a record of 900 and 1000 points in the running game this gives 1000, before the record
  // itself is changed.
  return std::max(GetHighScoreOfMode(), The<GameData>().board.currentScore);
}

}  // namespace tumbro
