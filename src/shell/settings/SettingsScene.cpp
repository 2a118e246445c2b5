/*
 * Runs the settings screen from the way in to the way back. Open leaves a command and the name of
 * the calling scene in GameData and loads LevelLoader; Started picks that name up, fills the
 * labels and listens for a new language and the back button. BackButton_Clicked then chooses the
 * next command by the name kept. The other handlers lead to the tutorial, the story, support, the
 * store or a web page.
 */
#include "shell/settings/SettingsScene.h"

#include <utility>

#include "analytics/DORevora.h"
#include "engine/state/GameData.h"
#include "persistence/Player.h"
#include "persistence/servers/DeploymentSettings.h"
#include "persistence/servers/DeviceIDManager.h"
#include "persistence/servers/TrelmGM.h"
#include "platform/application/Clipboard.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Preferences.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "shell/story/IntroAnimationceneManager.h"
#include "shell/story/ScenesBehindClouds.h"
#include "shell/tutorial/TutorialManager.h"
#include "toolkit/dialogs/BackButtonAction.h"
#include "toolkit/services/Contact.h"

namespace tumbro {

Type SettingsScene::Describe() {
  using S = SettingsScene;
  return Described<S>(
      "SettingsScene",
      {Field("txtApplicationVersion", &S::txtApplicationVersion), Field("txtTrelmGMUserID", &S::txtTrelmGMUserID),
       Field("userId", &S::userId), Field("txtPlayerId", &S::txtPlayerId),
       Field("txtPrivacyPolicy", &S::txtPrivacyPolicy), Field("btnDeleteAccount", &S::btnDeleteAccount)},
      {Operation("HowToPlay_Clicked", &S::HowToPlay_Clicked),
       Operation("WatchAnimationButtonClicked", &S::WatchAnimationButtonClicked),
       Operation("ContactUs_Clicked", &S::ContactUs_Clicked), Operation("RateNow_Clicked", &S::RateNow_Clicked),
       Operation("PrivacyPolicyClicked", &S::PrivacyPolicyClicked),
       Operation("TermsOfServiceClicked", &S::TermsOfServiceClicked),
       Operation("CopyUserIdToClipboard", &S::CopyUserIdToClipboard),
       Operation("CopyPlayerIdToClipboard", &S::CopyPlayerIdToClipboard),
       Operation("BackButton_Clicked", &S::BackButton_Clicked)});
}

void SettingsScene::Open(const std::string& from) {
  NextScene& next = The<GameData>().next;
  // Command and origin must be in place before the load, which names only LevelLoader and carries
  // neither.
  next.currentSceneCommand = {SceneCommandEnum::LoadSettings};
  next.redirectedFrom = from;
  The<DORevora>().LogSetting(from);
  The<Scenes>().Load("LevelLoader");
}

void SettingsScene::Started() {
  // The exchange empties the shared field, so an origin serves one visit. A later start without
  // Open finds it empty, and the way back leads home.
  redirectedFrom = std::exchange(The<GameData>().next.redirectedFrom, {});
  const UserPref& player = Player();
  txtApplicationVersion->SetText(std::string("v. ") + Device::version);
  // With the new algorithm and a coefficient of 3, the device's id is followed by "   -- Y --3".
  txtPlayerId->SetText(DeviceIDManager::GetDeviceID() + "   -- " + (player.useNewAlgorithm ? "Y --" : "N --") +
                       std::to_string(player.shiftCoefficient));
  // The id known so far is shown at once, and written again when the refresh answers.
  WriteUserId();
  // The answer may come after the player has left, so the callback holds a Ref and checks it
  // before touching the screen.
  RefreshPlayerId([screen = Ref(*this)] {
    if (screen) screen->WriteUserId();
  });
  // Only the exact text "true" shows the button.
  btnDeleteAccount->SetActive(The<Preferences>().GetText("DeleteAccount") == "true");
  MarkPrivacyPolicy();
  The<Texts>().languageChanged.Add(*this, [this] { MarkPrivacyPolicy(); });
  BackButtonAction::SingleInstance().SetDefaultAction(*this, [this] { BackButton_Clicked(); });
}

// Only the publisher's server gives one.
void SettingsScene::WriteUserId() {
  const auto& id = Player().trelmGMUserId;
  txtTrelmGMUserID->SetText(id);
  // Without an id the whole row is hidden; a later call brings it back once there is one.
  userId->SetActive(!id.empty());
}

// Korean law wants it to stand out.
void SettingsScene::MarkPrivacyPolicy() {
  bool korean = The<Texts>().Language() == "Korean";
  std::string name = Texts::Get("btn_PrivacyPolicy");
  txtPrivacyPolicy->SetText(korean ? "<b>" + name + "</b>" : name);
  // The colour is set in both cases, since the same label is marked again when the language
  // changes away from Korean.
  txtPrivacyPolicy->colour = korean ? Colour{1, 0, 0, 1} : Colour{.541f, .306f, .118f, 1};
}

void SettingsScene::Copy(const Label& shown) {
  constexpr float rise = 60, stays = .1f, seconds = 1;
  // What is copied is the label's text as shown, so the player's id takes its trailing marks
  // along.
  The<Clipboard>().Put(shown.text);
  // An earlier note that still flies goes first, so quick taps don't pile notes on each other.
  if (feedbackObj) node->world.Destroy(*feedbackObj);
  Node& told = The<Templates>().Make("shell/Copied"_template, *shown.node->Parent());
  feedbackObj = told;
  The<Tweens>().MoveBy(told, {0, rise}, seconds).Delayed(stays).Eased(ease::OutCubic);
  // The fade starts at .1 + .5 = .6 seconds and takes .5, so it ends together with the rise at
  // 1.1, and then the note can go.
  The<Tweens>().FadeTo(told, 0, seconds / 2).Delayed(stays + seconds / 2).OnComplete([&told] {
    told.world.Destroy(told);
  });
}

void SettingsScene::HowToPlay_Clicked() {
  The<TutorialManager>().PlayGame();
}

void SettingsScene::WatchAnimationButtonClicked() {
  // The destination is set before the story loads, so that it is there when the story needs it.
  The<StoryWay>().destinationScene = "Settings";
  The<ScenesBehindClouds>().Load("IntroAnimation");
}

void SettingsScene::ContactUs_Clicked() {
  WriteToSupport("My FeedBack About Tumbro");
}

void SettingsScene::RateNow_Clicked() {
  OpenStorePage(The<DeploymentSettings>().GameRateUrl);
}

void SettingsScene::PrivacyPolicyClicked() {
  OpenOutside(The<DeploymentSettings>().PrivacyPolicyUrl);
}

void SettingsScene::TermsOfServiceClicked() {
  OpenOutside(The<DeploymentSettings>().TermsOfServiceUrl);
}

void SettingsScene::BackButton_Clicked() {
  // Just this one origin has a way back of its own; any other name, or none, leads home.
  bool challenges = redirectedFrom == "ChallengeHome";
  The<GameData>().next.currentSceneCommand = {challenges ? SceneCommandEnum::LoadChallengeHome
                                                         : SceneCommandEnum::LoadHomeScene};
  The<Scenes>().Load("LevelLoader");
}

}  // namespace tumbro
