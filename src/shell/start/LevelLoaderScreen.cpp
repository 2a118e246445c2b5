/*
 * Prepares the application and then leads on to the next scene. The start sets up ads, the social
 * login, consent and sound, and schedules what the server has ordered; after that the frame update
 * waits until migration and dialogs no longer stand in the way. The next scene is loaded in the
 * background once, and its activation can be held back a little longer while the date is still
 * unknown. Ad setup and login belong to a service that outlasts this screen, as the loader comes
 * back between scenes.
 */
#include "shell/start/LevelLoaderScreen.h"

#include "analytics/DORevora.h"
#include "analytics/GameLog.h"
#include "persistence/Consent.h"
#include "persistence/Player.h"
#include "persistence/servers/MigrationManager.h"
#include "persistence/servers/ServerOrders.h"
#include "persistence/time/TimeManager.h"
#include "platform/application/Browser.h"
#include "platform/application/Session.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Preferences.h"
#include "platform/network/Connection.h"
#include "platform/network/Http.h"
#include "platform/paint/Pictures.h"
#include "platform/scene/Scenes.h"
#include "platform/sound/Sounds.h"
#include "platform/widgets/Button.h"
#include "shell/social/SocialFBManager.h"
#include "shell/start/SceneRoutes.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/time/DelayExecute.h"
#include "videos/AdsRequestHelper.h"

namespace tumbro {
namespace {

constexpr uint64_t firstFrames = 5;  // of the application: its picture is seen before the work begins

struct LoadedInterstitials final : AdsCallback {
  void onLoad(AdsDriver&, const std::string& network) override {
    The<DORevora>().LogInterstitialAds(DORevora::InterstitialAdsPlacement::NONE,
                                       DORevora::InterstitialAdsAction::REQUEST, network, "SUCCESS");
  }
};

struct LoadedVideos final : AdsCallback {
  void onLoad(AdsDriver&, const std::string& network) override {
    The<DORevora>().LogVideoAds(DORevora::VideoAdsPlacement::NONE, DORevora::VideoAdsAction::REQUEST, network,
                                "SUCCESS", 1);
  }
};

// What happens only once, however often the loader comes back.
class FirstStart {
 public:
  void Init() {
    InitAdMediation();
    The<SocialFBManager>().CallFBInit();
    The<GameLog>().FirebaseInit();
  }

 private:
  void InitAdMediation() {
    AdsRequestHelper& ads = The<AdsRequestHelper>();
    // Callbacks are added after this check, so a mediation that is already running doesn't get
    // them here.
    if (ads.isInitialized()) return;
    LogInfo("ADMOB Initialize() called");
    ads.Init([] {});
    // The drivers call back later, so these two objects are members and not locals.
    ads.getInterstitialAdapter(0).AddCallback(interstitials_);
    ads.getRewardedAdapter(0).AddCallback(videos_);
    const UserPref& player = Player();
    // Consent from an earlier start is passed on here; a fresh one goes through
    // `btn_AcceptConsentClicked`.
    if (player.isGDPRArea != -1 && player.consentGiven == 1) ads.setGDPRConsentGranted();
  }

  LoadedInterstitials interstitials_;
  LoadedVideos videos_;
};

bool DialogShowing() {
  // If there is no loader, there is no dialog either.
  auto* dialogs = SingletonManager::Get<UILoader>();
  return dialogs && dialogs->HasDialogShowing();
}

}  // namespace

Type LevelLoaderScreen::Describe() {
  return Described<LevelLoaderScreen>(
      "LevelLoaderScreen", {Field("cover", &LevelLoaderScreen::cover)},
      {Operation("LoadTutorialSkinSelect", &LevelLoaderScreen::LoadTutorialSkinSelect)});
}

void LevelLoaderScreen::Started() {
  The<Pictures>().LoadInBackground("common");  // every scene needs them
  loadingHome = true;
  // A low frame count tells the start of the application from a later return to this scene.
  firstStart_ = node->world.clock.frame <= firstFrames;
  performGeneralInitializations();
  ObeyStoredOrders();
}

void LevelLoaderScreen::performGeneralInitializations() {
  // The area must be written first: the ad setup and the consent check both read it.
  Player().isGDPRArea = The<ConsentArea>().inside;
  The<FirstStart>();
  CheckConsentForGDPR();
  const UserPref& player = Player();
  The<Sounds>().MuteMusic(!player.musicOn);
  The<Sounds>().MuteEffects(!player.soundFXOn);
}

void LevelLoaderScreen::CheckConsentForGDPR() {
  const UserPref& player = Player();
  // Asks only inside the area (1) and while `consentGiven` is still -1, which accepting replaces
  // with 1.
  if (player.isGDPRArea != 1 || player.consentGiven != -1) return;
  // While this dialog is open `continueLoading` is false, so the next scene waits for the answer.
  Node* dialog = UILoader::Instance().PushDialog(UIPrefabs::panelPolicyUpdate);
  Node* accept = dialog ? dialog->Child("panel/buttons/btnAccept") : nullptr;
  if (!accept) return LogError("the consent dialog has no button to accept");
  accept->Get<Button>()->onClick.push_back([this] { btn_AcceptConsentClicked(); });
}

void LevelLoaderScreen::btn_AcceptConsentClicked() {
  UserPref& player = Player();
  player.consentGiven = 1;
  player.consentInformationReportedToMopub = 0;
  SavePlayer();
  The<AdsRequestHelper>().setGDPRConsentGranted();
}

void LevelLoaderScreen::LoadTutorialSkinSelect() {
  // Another dialog goes first; then neither this one opens nor is a tutorial start logged.
  if (DialogShowing()) return;
  LogInfo("---- LoadTutorialSkinSelect running");
  UILoader::Instance().PushDialog(UIPrefabs::panelTutorialSkinSelect);
  The<GameLog>().LogTutorialStarted();
}

// The game server may want a page shown, or the game closed, at every start.
void LevelLoaderScreen::ObeyStoredOrders() {
  const Preferences& preferences = The<Preferences>();
  std::string address = preferences.GetText(openAtStart);
  // The address is copied into the callback, since the local string is gone when it runs.
  if (IsPublicPage(address)) DelayExecute::ExecuteAfter([address] { The<Browser>().Open(address); }, .1f);
  if (preferences.GetInt(quitAtStart) != 0) DelayExecute::ExecuteAfter([] { The<Session>().End(); }, 9.8f);
}

bool LevelLoaderScreen::continueLoading() const {
  const MigrationManager& migration = The<MigrationManager>();
  // A silent migration may go on during loading; another one has to finish first. An open dialog
  // blocks in both cases.
  return (migration.IsMigrationFinished() || migration.IsSilent) && !DialogShowing();
}

// Gifts open together with the place, and need the date. If this device's clock is right, one may be due.
bool LevelLoaderScreen::WaitsForTheDay() const {
  constexpr double longest = 2, untilTimeAwayCounts = 60 * 60;
  // The limit ends the wait even if the time doesn't arrive, so the player isn't held up for long.
  if (!firstStart_ || node->world.clock.time > longest) return false;
  // Waiting is pointless once the time is there, and also offline, where it can't come.
  if (The<TimeManager_>().HasStartTime() || !The<Connection>().Online()) return false;
  const UserPref& player = Player();
  DateTime now = DateTime::Now(), left = player.exitApp_offlineReward, day = player.lastTimeGameOpened;
  // A minimum date means that no time is stored. Left at 12:00 and back at 12:59 makes 3540
  // seconds, too few; from 13:00 on it counts.
  bool wasAway = !left.IsMinimum() && Seconds(now - left) >= untilTimeAwayCounts;
  // The change of day counts even after a short absence: last opened at 23:50, back at 0:20, and
  // the midnights differ. Before the tutorial has been played there is no wait.
  return player.tutorialPlayed && (wasAway || (!day.IsMinimum() && day.Midnight() != now.Midnight()));
}

void LevelLoaderScreen::Update() {
  if (firstStart_) The<Pictures>().TakeAllDecoded();
  // Asked again in each frame, so a loaded scene opens as soon as the time arrives, the connection
  // drops or the limit passes.
  if (next_) next_->activate = !WaitsForTheDay();
  // The first frames are skipped so that the cover is drawn before loading starts.
  if (!loadingHome || node->world.clock.frame <= firstFrames || !continueLoading()) return;
  // Cleared before loading, so the command for the next scene is taken only once.
  loadingHome = false;
  // The cover remembers the active scene and goes when another is active, so it must be told
  // before the change.
  if (cover) cover->StayUntilNextScene();
  next_ = The<Scenes>().LoadInBackground(TakeNextScene());
  // Decided at once, as the check above ran before `next_` was set in this frame.
  next_->activate = !WaitsForTheDay();
}

}  // namespace tumbro
