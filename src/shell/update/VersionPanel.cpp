/*
 * Tells of a newer version and picks the moment for it. VersionReminder keeps what Init is given,
 * tries at once and again after each scene load, and waits in a fitting scene until the loader is
 * free. `presentPopup_` holds the wish until a panel has finished hiding. The panel gets its own
 * copy of the forced flag, which removes the quit button and makes Back do nothing.
 */
#include "shell/update/VersionPanel.h"

#include "engine/state/GameData.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/files/Preferences.h"
#include "platform/files/Texts.h"
#include "platform/network/Http.h"
#include "platform/scene/Scenes.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"
#include "toolkit/services/Contact.h"
#include "toolkit/services/UtilityTumbro.h"

namespace tumbro {

Type VersionPanel::Describe() {
  using P = VersionPanel;
  return Described<P>("VersionPanel",
                      {Field("txtTitle", &P::txtTitle), Field("txtBody", &P::txtBody), Field("btnQuit", &P::btnQuit)},
                      {Operation("btnAction", &P::btnAction)}, TypeOf<Dialog>());
}

void VersionPanel::InitPanel(bool forced, const std::string& updateUrl) {
  forced_ = forced;
  updateUrl_ = updateUrl;
  txtTitle->SetText(Texts::Get(forced ? "txt_NewUpdate_ForcedTitle" : "txt_NewUpdate_OptionalTitle"));
  txtBody->SetText(Texts::Get("txt_NewUpdate_Body"));
  btnQuit->SetActive(!forced);
}

void VersionPanel::btnAction() {
  OpenStorePage(updateUrl_);
}

void VersionPanel::Back() {
  if (!forced_) Hide();
}

VersionReminder::VersionReminder() {
  The<Scenes>().onLoaded.Add([this] { onSceneChanged(); });
}

void VersionReminder::Init(bool isForced, std::string_view upgradeUri, Moment now, bool presentPopup) {
  isForced_ = isForced && IsPublicPage(upgradeUri);  // nobody must be shut out who can't get the new version
  upgradeUri_ = upgradeUri;
  now_ = now;
  presentPopup_ = presentPopup;
  // The present scene may fit already, and its load event is past.
  onSceneChanged();
}

void VersionReminder::onSceneChanged() {
  const std::string& scene = The<Scenes>().Active();
  bool game = scene == "LevelCommonScene";
  bool fits = scene == "LevelLoader" || scene == "Home" || game;
  // A game fits too, but not the tutorial game.
  if (!presentPopup_ || !fits || (game && The<GameData>().tutorialMode)) return;
  UILoader::Instance().WhenFree(0, [this] {
    // Asked again, because several scene loads may have queued this, and an earlier one may have
    // been answered by now.
    if (presentPopup_) DisplayPopup();
  });
}

void VersionReminder::DisplayPopup() {
  LogInfo("### DisplayPopup");
  The<Preferences>().SetText("LastForceUpgradeTime", UtilityTumbro::ConvertDayToString(DateTime::Local(now_)));
  The<Preferences>().Save();
  auto* panel = UILoader::Instance().PushDialog<VersionPanel>(UIPrefabs::panelNewVersion);
  // The wish stays when no panel comes, so the next fitting scene tries again.
  if (!panel) return;
  panel->InitPanel(isForced_, upgradeUri_);
  // One that went with its scene hasn't been answered.
  panel->AddOnHideCompleteAction([this] { presentPopup_ = false; });
}

}  // namespace tumbro
