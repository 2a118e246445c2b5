/*
 * Keeps the strip of score, level and target in step with the game. Created subscribes to the
 * game's news, and the rest runs from there: boardReady lays the strip out for the kind of game,
 * while the later news refresh the parts they concern. Score and level are read afresh from
 * GameData, whereas the clock's seconds come with the news. shownScore_ and shownBest_ are what
 * the labels count from, and shownBest_ also decides whether a growing score pushes the best score
 * along with it.
 */
#include "hud/display/TopMenu.h"

#include "engine/GameNews.h"
#include "engine/levels/LevelFlow.h"
#include "engine/rules/Score.h"
#include "engine/state/GameData.h"
#include "engine/turn/ScoreManager.h"
#include "hud/display/Counting.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Mirroring.h"
#include "platform/scene/Templates.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

constexpr std::string_view halo = "halo";

}  // namespace

Type TopMenu::Describe() {
  return Described<TopMenu>(
      "TopMenu",
      {Field("txtCurrentScore", &TopMenu::txtCurrentScore), Field("pnlScoreHalo", &TopMenu::pnlScoreHalo),
       Field("sliderLevelUp", &TopMenu::sliderLevelUp), Field("txtCurrentLevel", &TopMenu::txtCurrentLevel),
       Field("txtLevelMultiplier", &TopMenu::txtLevelMultiplier),
       Field("txtHighScoreDefinition_TopMenu", &TopMenu::txtHighScoreDefinition_TopMenu),
       Field("txtHighScore_TopMenu", &TopMenu::txtHighScore_TopMenu), Field("clock", &TopMenu::clock),
       Field("record", &TopMenu::record), Field("txtRemainingTime_TopMenu", &TopMenu::txtRemainingTime_TopMenu)});
}

void TopMenu::Created() {
  GameNews& news = The<GameNews>();
  news.boardReady.Add(*this, [this] { Begin(); });
  news.scoreChanged.Add(*this, [this] { ShowScore(); });
  news.levelUp.Add(*this, [this](auto&) { ShowLevelUp(); });
  news.clockChanged.Add(*this, [this](int seconds) { WriteTime(seconds); });
}

void TopMenu::Begin() {
  const GameData& game = The<GameData>();
  const auto& challenge = game.next.currentChallengeData;
  // Cleared first, so that a best score kept from an earlier board isn't raised in a game that
  // shows another's score or a clock: CountTo takes a negative value as nothing to raise.
  shownBest_ = -1;
  // A challenge with a target goes before the game mode, so even a timed one shows its target
  // instead of the clock. A negative scoreToBeat means no target, but 0 is one.
  if (challenge && challenge->scoreToBeat >= 0) {
    ShowScoreToBeat(Texts::Get("txt_Beat"), challenge->scoreToBeat);
  } else if (game.board.gameMode == GameModeEnum::Normal) {
    shownBest_ = The<ScoreManager>().GetHighScoreOfTheme();
    ShowScoreToBeat(Texts::Get("txt_BestScore"), shownBest_);
    // A best score of 0 stays hidden until RaiseBest has finished its first count.
    txtHighScore_TopMenu->node->Parent()->SetActive(shownBest_ > 0);
  } else if (game.board.gameMode == GameModeEnum::TimeBased) {
    ShowClock();
  }
  ShowScore();
  ShowLevel();
}

void TopMenu::ShowScore() {
  CountTo(The<GameData>().board.currentScore);
  PulseHalo();
  ShowProgress();
}

void TopMenu::CountTo(int32_t score) {
  Count(*txtCurrentScore, shownScore_, score, .8f).Delayed(.2f);
  if (shownBest_ >= 0 && score > shownBest_) RaiseBest(score);
}

void TopMenu::RaiseBest(int32_t score) {
  // Same length and delay as the count in CountTo, so that both numbers climb side by side.
  Count(*txtHighScore_TopMenu, shownBest_, score, .8f).Delayed(.2f).OnComplete([this] {
    txtHighScore_TopMenu->node->Parent()->SetActive(true);  // the first one ever
  });
  // An active cup means that the party has been held, so later raises just move the number. Scores
  // below worthAParty do that too.
  if (record->Active() || score < rules::worthAParty) return;
  record->SetActive(true);
  if (shownScore_ > 0) The<SoundTrigger>().PlayNewBest();  // else it was beaten before the game was left
}

void TopMenu::PulseHalo() {
  auto shine = [this](float alpha) { pnlScoreHalo->colour = {1, 1, 1, alpha}; };
  Tweens& tweens = The<Tweens>();
  // Both halves of the pulse carry the same name, so a new score clears the old pulse before two
  // of them write the same alpha. The way back is delayed by .6, the length of the way up.
  tweens.Cancel(*pnlScoreHalo, halo);
  tweens.ValueTo(*pnlScoreHalo, .15f, .45f, .6f, shine).Eased(ease::OutBounce).Named(halo);
  tweens.ValueTo(*pnlScoreHalo, .4f, .15f, .4f, shine).Delayed(.6f).Named(halo);
}

void TopMenu::ShowProgress() {
  GameData& game = The<GameData>();
  sliderLevelUp->value = game.Levels().Progress(game.board.currentScore);
}

// The badge rattles before a new level is on it.
void TopMenu::ShowLevel() {
  const Board& board = The<GameData>().board;
  if (board.IsActivity()) return;
  int32_t level = board.currentLevel;
  txtCurrentLevel->SetText(Texts::Format("txt_Level", level));
  auto write = [this, level] { txtLevelMultiplier->SetText("x" + ShownNumber(level)); };
  // Drops a write that still waits for an earlier level. Level 1 is written at once, and the older
  // call would put its number over it afterwards.
  CancelCalls("badge");
  if (level == 1) return write();
  // The shaking starts after .7 seconds and lasts .5, so it ends at 1.2, just when the new number
  // is written.
  The<Tweens>().ShakeRotation(*txtLevelMultiplier->node->Parent(), 45, .5f).Delayed(.7f).Eased(ease::OutQuad);
  After(1.2, write, "badge");
}

void TopMenu::ShowLevelUp() {
  ShowLevel();
  ShowProgress();
  The<Templates>().Make("effects/LevelUp"_template, *txtLevelMultiplier->node->Parent());
}

void TopMenu::ShowScoreToBeat(const std::string& caption, int32_t score) {
  txtHighScoreDefinition_TopMenu->SetText(caption);
  txtHighScoreDefinition_TopMenu->node->SetActive(true);
  txtHighScore_TopMenu->SetText(ShownNumber(score));
  txtHighScore_TopMenu->node->SetActive(true);
}

// The number that counts now shares the plank with the score.
void TopMenu::ShowClock() {
  constexpr float aside = 140, width = 184;
  clock->SetActive(true);
  txtHighScore_TopMenu->node->Parent()->SetActive(false);
  Place& score = txtCurrentScore->node->place;
  // The offset is 140 times the sign, so the score moves to the other side when the sign is
  // negative.
  score.position.x = aside * Mirroring::Sign(*clock);
  score.size.x = width;
}

void TopMenu::WriteTime(int seconds) {
  // A remainder of one digit gets a zero before it: 65 seconds give "1:05" and 600 give "10:00".
  // Minutes aren't carried into hours, so 3600 give "60:00".
  std::string rest = std::to_string(seconds % 60);
  txtRemainingTime_TopMenu->SetText(std::to_string(seconds / 60) + (rest.size() < 2 ? ":0" : ":") + rest);
}

}  // namespace tumbro
