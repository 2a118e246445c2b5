/*
 * Fills the results panel and pays what the game has earned. init() writes score, message and gems
 * first, then pays the village bonus and the experience; the rank circle takes over from there and
 * calls back through whenAllIsShown, which brings the rays and the mark of a new best. PayUnseen()
 * makes the same payments without a panel. Both read mode and level from the shared board, so it
 * has to hold the ended game when they run. The buttons leave the scene, open dialogs or share the
 * score.
 */
#include "hud/results/PanelGameOver.h"

#include <algorithm>
#include <cmath>

#include "analytics/DORevora.h"
#include "analytics/EngineAnalytics.h"
#include "engine/GameNews.h"
#include "engine/outside/CanvasManager.h"
#include "engine/rules/Score.h"
#include "engine/state/GameData.h"
#include "hud/flow/LeaveGame.h"
#include "hud/results/PiggyBankPanel.h"
#include "hud/results/RankUtility.h"
#include "persistence/AllOrNothing.h"
#include "persistence/FinancialHelper.h"
#include "persistence/IOManager.h"
#include "persistence/Player.h"
#include "persistence/PlayerNews.h"
#include "persistence/Rewards.h"
#include "persistence/ShamoManager.h"
#include "persistence/records/RewardKind.h"
#include "persistence/servers/SocialPlatform.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Pictures.h"
#include "toolkit/dialogs/ActivityGuide.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/BackButtonAction.h"
#include "toolkit/dialogs/GUIEventListener.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/services/Contact.h"
#include "toolkit/services/RewardCoordinator.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

constexpr int32_t activityRank = 5;
constexpr const char* place = "GameOver";

// "<size=46>Splendid!</size>\nYou can do better": the title, and what follows it.
std::pair<std::string, std::string> Split(const std::string& message) {
  // In the example above, `open` is 8 and `close` 18, which gives the nine letters of "Splendid!";
  // the rest begins at 26, after the line break. A message without the tag comes back whole as the
  // rest, with an empty title that WriteMessage() replaces by the usual one.
  constexpr std::string_view end = "</size>";
  size_t open = message.find('>'), close = message.find(end);
  if (!message.starts_with("<size=") || close == message.npos) return {{}, message};
  size_t rest = message.find_first_not_of("\n ", close + end.size());
  return {message.substr(open + 1, close - open - 1), rest == message.npos ? std::string() : message.substr(rest)};
}

}  // namespace

Type PanelGameOver::Describe() {
  using P = PanelGameOver;
  return Described<P>(
      "PanelGameOver",
      {Field("txtTitle", &P::txtTitle), Field("txtCurrentGameScore", &P::txtCurrentGameScore),
       Field("txtGameOverFullHighScore", &P::txtGameOverFullHighScore),
       Field("pnlEffectPnlGOFull", &P::pnlEffectPnlGOFull),
       Field("btnGameoverFullShareHighlight", &P::btnGameoverFullShareHighlight),
       Field("pnlGameOverFullShamanHolder", &P::pnlGameOverFullShamanHolder),
       Field("imgBaloonGameOverFull", &P::imgBaloonGameOverFull),
       Field("pnlRankCircleGameOver", &P::pnlRankCircleGameOver), Field("imgNewBest", &P::imgNewBest),
       Field("pnlPiggyBank", &P::pnlPiggyBank), Field("txtCurrentGems", &P::txtCurrentGems),
       Field("btnGoToActivity", &P::btnGoToActivity), Field("mapButton", &P::mapButton), Field("rays", &P::rays)},
      {Operation("GameOverFullRestart_Clicked", &P::GameOverFullRestart_Clicked),
       Operation("ClickHomeButton", &P::ClickHomeButton),
       Operation("Btn_ShowLeaderboard_Clicked", &P::Btn_ShowLeaderboard_Clicked),
       Operation("Btn_BuyGems_Clicked", &P::Btn_BuyGems_Clicked),
       Operation("Btn_ShowSettings_Clicked", &P::Btn_ShowSettings_Clicked),
       Operation("Btn_PiggyBank_Clicked", &P::Btn_PiggyBank_Clicked),
       Operation("Btn_Share_Clicked", &P::Btn_Share_Clicked),
       Operation("BtnGoToActivityClicked", &P::BtnGoToActivityClicked),
       Operation("OpenMaskSelection", &P::OpenMaskSelection)});
}

void PanelGameOver::Prepare() {
  The<Pictures>().LoadInBackground("home");
}

void PanelGameOver::Created() {
  // The way to the activity opens at rank 5, but not while the guide to it is still due.
  bool open = !The<ActivityGuide>().IsDue() && Player().shamanRank >= activityRank;
  btnGoToActivity->node->SetActive(open);
}

void PanelGameOver::init(int32_t score, int32_t highscore, const std::string& message) {
  BackButtonAction::SingleInstance().SetDefaultAction(*this, [] { The<GUIEventListener>().GoHome(); });
  score_ = score;
  Flash();
  CountScore(score);
  // `highscore` is from before this game, so the larger of the two is the best score now.
  WriteMessage(message, std::max(score, highscore));
  WriteGems();  // those of a new rank are a surprise
  The<PlayerNews>().stocksChanged.Add(*this, [this] { WriteGems(); });
  // Set before PayExperience() starts the circle, so that the callback is there however soon the
  // circle is done. Equalling the old best counts as a new best, but a score of 0 never does, not
  // even in a first game.
  pnlRankCircleGameOver->whenAllIsShown = [this, isBest = score > 0 && score >= highscore] {
    rays->ShowAnimation();
    if (isBest) ShowNewBest();
    if (auto* gifts = node->world.FindComponent<RewardCoordinator>()) gifts->gameIsOver = true;
  };
  // Comes before the experience: it leaves the bonus in GameData, where the shamo counter that
  // follows the rank looks for it.
  PayVillageBonus();
  PayExperience(score);
  if (!The<GameData>().IsWinter()) WakeShaman();
  ShowOffers();
}

void PanelGameOver::ShowNewBest() {
  constexpr double isAdmired = 2.5;
  imgNewBest->SetActive(true);
  // A smaller score gets the mark alone, without confetti or sound, and doesn't hold the
  // attention.
  if (score_ < rules::worthAParty) return;
  node->Child("top/plank/confetti")->SetActive(true);
  The<SoundTrigger>().PlayNewBest();
  The<Attention>().Hold(*this);
  // Has to match the Hold() above; the attention is given back after 2.5 seconds.
  After(isAdmired, [this] { The<Attention>().Release(*this); });
}

void PanelGameOver::Flash() {
  constexpr float seconds = .5f;
  pnlEffectPnlGOFull->node->SetActive(true);
  pnlEffectPnlGOFull->colour = {.6f, .6f, .6f, .3f};
  The<Tweens>().FadeTo(*pnlEffectPnlGOFull->node, 0, seconds).Eased(ease::InCubic).OnComplete([this] {
    pnlEffectPnlGOFull->node->SetActive(false);
  });
}

// The zero is written at once because counting starts only after 0.2 seconds; it ends one second
// after the call, and then the highlight of the share button begins its endless run.
void PanelGameOver::CountScore(int32_t score) {
  constexpr float delay = .2f, seconds = .8f, shine = 3;
  txtCurrentGameScore->SetText("0");
  auto write = [this](float value) { txtCurrentGameScore->SetText(ShownNumber(std::lrint(value))); };
  The<Tweens>().ValueTo(*this, 0, float(score), seconds, write).Delayed(delay).OnComplete([this, score] {
    // The count runs in floats, which hold whole numbers exactly only up to 16,777,216, so the
    // last text is written from the integer.
    txtCurrentGameScore->SetText(ShownNumber(score));
    if (!btnGameoverFullShareHighlight) return;
    Node& highlight = *btnGameoverFullShareHighlight;
    The<Tweens>()
        .MoveTo(highlight, {300, highlight.place.position.y}, shine)
        .Eased(ease::OutExpo)
        .Repeated()
        .Named("tween_ShareButtonHighlight");
  });
}

void PanelGameOver::WriteMessage(const std::string& message, int32_t best) {
  auto [title, rest] = Split(message);
  // The best score gets a line of its own below the rest, or stands alone if there is no rest.
  // While the best is still 0 the line is left out.
  if (best > 0) rest += (rest.empty() ? "" : "\n") + Texts::Format("txt_BestScoreIs", best);
  txtTitle->SetText(title.empty() ? Texts::Get("txt_GameOver") : title);
  txtGameOverFullHighScore->SetText(rest);
}

void PanelGameOver::PayExperience(int32_t score) {
  const Board& board = The<GameData>().board;
  // Read before SaveCurrentXP() changes the record, since the ring has to start from the old
  // experience.
  int32_t before = Player().currentXP, increment = 0;
  int32_t after = The<RankUtility>().SaveCurrentXP(board.gameMode, board.currentLevel, score, increment);
  // A result of 0 is taken as a new rank. If 80 becomes 120 within the rank, the circle goes from
  // 80 to 120; after a 0 its goal is read from the player's record instead. The rank passed on is
  // in both cases the one after the payment.
  bool sameRank = after != 0;
  pnlRankCircleGameOver->Initiate(before, sameRank ? after : Player().currentXP, Player().shamanRank, increment,
                                  sameRank, mapButton.Get());
}

// Announces the end, drops the saved game and pays bonus and experience. Whoever calls it must
// have put the ended game on the board, as LateResultsAtStart does, and must have taken what is
// still needed from the saved file, because ResetGameInProgress() comes before the payments.
// `increment` is filled but not used, as nothing is shown.
void PanelGameOver::PayUnseen() {
  const Board& board = The<GameData>().board;
  int32_t increment = 0;
  AllOrNothing whole;
  The<GameNews>().gameEnded.Raise({GameEnd::Reason::GameOver, board.gameMode, board.currentScore});
  The<IOManager>().ResetGameInProgress();
  PayVillageBonus();
  The<RankUtility>().SaveCurrentXP(board.gameMode, board.currentLevel, board.currentScore, increment);
}

// The shamo counter shows it later.
void PanelGameOver::PayVillageBonus() {
  // The amount is noted even when it is 0, so that the counter doesn't find an older one. It is
  // granted right away; the counter later subtracts it from the total to show both parts.
  int32_t bonus = The<ShamoManager>().GetFinalShamoWithMutiplier();
  The<GameData>().now.villageBonus = bonus;
  if (bonus > 0) Grant({{RewardKind::Shamo, bonus, GemEarnedSources::RunningGame}});
}

void PanelGameOver::WakeShaman() {
  if (!pnlGameOverFullShamanHolder) return;
  pnlGameOverFullShamanHolder->SetActive(true);
  Random& chance = The<Random>();
  // The balloon comes only to players who have met the condition in the record, and then only if
  // the draw is 1; it appears 8 to 14 seconds later. For the others no number is drawn.
  if (Player().shamanUnlockedInGame && chance.Range(0, 3) == 1)
    After(chance.Range(8.f, 14.f), [this] { ShowBalloon(); });
}

void PanelGameOver::ShowBalloon() {
  constexpr float seconds = .5f;
  if (!imgBaloonGameOverFull) return;
  imgBaloonGameOverFull->SetActive(true);
  // It starts flat and narrow, and the elastic easing swings past full size before it settles.
  imgBaloonGameOverFull->place.scale = {.8f, .5f};
  The<Tweens>().ScaleTo(*imgBaloonGameOverFull, {1, 1}, seconds).Eased(ease::OutElastic);
}

void PanelGameOver::ShowOffers() {
  pnlPiggyBank->SetActive(The<PiggyBankPanel>().IsPiggyOfferActive());
}

void PanelGameOver::WriteGems() {
  txtCurrentGems->SetText(ShownNumber(Player().gems));
}

void PanelGameOver::Leave(SceneCommandEnum next, CommandReferrer from) {
  // The clock goes back to normal speed before leaving, whatever had slowed or stopped it.
  node->world.clock.scale = 1;
  LeaveGame(next, from);
}

void PanelGameOver::GameOverFullRestart_Clicked() {
  Leave(SceneCommandEnum::LoadGameSingle, CommandReferrer::RestartSinglePlayer);
  // After Leave() only a service is used and none of the panel's fields, so this line doesn't
  // depend on the panel still being there.
  The<DORevora>().SetPlayButtonLocation(DORevora::PlayButtonLocation::GAMEOVER);
}

void PanelGameOver::ClickHomeButton() {
  The<GUIEventListener>().GoHome();
  The<DORevora>().LogButtonClick(DORevora::ButtonClick::HOME, "ResultPage");
}

void PanelGameOver::Btn_ShowLeaderboard_Clicked() {
  The<GUIEventListener>().ShowLeaderBoard();
  // Who isn't signed in to the device's own board compares with friends.
  if (!The<SocialPlatform>().Authenticated()) UILoader::Instance().PushDialog("shell/FriendsBoard"_template);
}

void PanelGameOver::Btn_BuyGems_Clicked() {
  The<CanvasManager>().ShowBuyGemModal(place);
}

void PanelGameOver::Btn_ShowSettings_Clicked() {
  Leave(SceneCommandEnum::LoadSettings);
  The<DORevora>().LogSetting("ResultPage");
}

void PanelGameOver::Btn_PiggyBank_Clicked() {
  The<CanvasManager>().ShowPiggyBankModal();
}

void PanelGameOver::Btn_Share_Clicked() {
  The<DORevora>().LogButtonClick(DORevora::ButtonClick::SHARE, "ResultPage");
  The<EngineAnalytics>().CustomEvent("Scoreshared", {{"shared", true}});
  Sharing::ShareHighscore(score_);
}

void PanelGameOver::BtnGoToActivityClicked() {
  // Set before leaving, so that the next scene finds it. SkinThemeHandler treats this theme like
  // winter and puts on the classic skin.
  Player().currentActiveTheme = "activity";
  Leave(SceneCommandEnum::LoadHomeScene);
}

void PanelGameOver::OpenMaskSelection() {
  UILoader::Instance().PushDialog(UIPrefabs::panelMaskSelection);
}

}  // namespace tumbro
