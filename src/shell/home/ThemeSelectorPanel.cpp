/*
 * Draws the bar of theme tabs and the cover that lies over a closed theme's page. A tap on a tab
 * reaches ThemeSelectorPanel, which hands the wish to the ThemeSwitcher; the tabs are marked anew
 * only when that reports a switch, so swipes and taps move the marking alike. WinterLocker works
 * on its own and decides once, on creation, what its page shows, from whether the theme is open
 * and whether it is built.
 */
#include "shell/home/ThemeSelectorPanel.h"

#include "analytics/DORevora.h"
#include "persistence/Player.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "shell/home/ThemeSwitcher.h"
#include "toolkit/services/SingletonManager.h"

namespace tumbro {

Type ThemeTab::Describe() {
  return Described<ThemeTab>("ThemeTab", {Field("theme", &ThemeTab::theme), Field("active", &ThemeTab::active),
                                          Field("face", &ThemeTab::face), Field("icon", &ThemeTab::icon),
                                          Field("lock", &ThemeTab::lock), Field("informer", &ThemeTab::informer)});
}

void ThemeTab::Started() {
  // A tab keeps its padlock while either condition fails, so a theme the player has unlocked still
  // looks locked until it is built.
  bool open = IsOpen(theme) && IsBuilt(theme);
  constexpr float pale = .55f;
  icon->alpha = open ? 1 : pale;
  lock->SetActive(!open);
  informer->SetActive(IsNew(theme));
}

void ThemeTab::MarkImage(bool chosen, bool atOnce) {
  constexpr float seconds = .15f, small = .87f, raised = 20;
  float grown = chosen ? 1 : small;
  active->SetActive(chosen);
  Tweens& tweens = The<Tweens>();
  // A quick change of theme can come while the last tweens still run, and they would pull the face
  // towards the old goal.
  tweens.Cancel(*face);
  tweens.ScaleTo(*face, {grown, grown}, atOnce ? 0 : seconds).Eased(ease::OutBack);
  tweens.MoveTo(*face, {0, chosen ? raised : 0}, atOnce ? 0 : seconds);
}

Type ThemeSelectorPanel::Describe() {
  using P = ThemeSelectorPanel;
  return Described<P>("ThemeSelectorPanel", {Field("tabs", &P::tabs)}, {Operation("Activate", &P::Activate)});
}

void ThemeSelectorPanel::Started() {
  // The first marking goes without animation; later ones come through the switcher's event and are
  // animated.
  MarkTab(ActiveTheme(), true);
  auto* switcher = SingletonManager::Get<ThemeSwitcher>();
  if (switcher) switcher->OnThemeSwitched.Add(*this, [this](HomeTheme now, HomeTheme) { MarkTab(now, false); });
}

void ThemeSelectorPanel::Activate(HomeTheme theme) {
  auto* switcher = SingletonManager::Get<ThemeSwitcher>();
  // GoToTheme does the switching, so its place in this condition matters: it runs for each theme,
  // and what follows it only decides whether to log.
  if (!switcher || !switcher->GoToTheme(theme) || theme != HomeTheme::Classic) return;
  The<DORevora>().LogThemeSelected(DORevora::ThemeSelectionButton::HOME, "shaman");
}

void ThemeSelectorPanel::MarkTab(HomeTheme chosen, bool atOnce) {
  for (auto& tab : tabs) tab->MarkImage(tab->theme == chosen, atOnce);
}

Type WinterLocker::Describe() {
  using L = WinterLocker;
  return Described<L>(
      "WinterLocker",
      {Field("theme", &L::theme), Field("LockImage", &L::LockImage), Field("UnlockInformation", &L::UnlockInformation),
       Field("ranks", &L::ranks), Field("whenOpen", &L::whenOpen), Field("whenClosed", &L::whenClosed)},
      {Operation("ShowLockImageAnimation", &L::ShowLockImageAnimation)});
}

void WinterLocker::Created() {
  bool open = IsOpen(theme), built = IsBuilt(theme);
  for (auto& shown : whenOpen) shown->SetActive(open && built);
  for (auto& shown : whenClosed) shown->SetActive(!open || !built);
  node->SetActive(!open || !built);
  // An open theme gets here only as a text for the case that it isn't built; otherwise the label
  // names the rank that opens it.
  UnlockInformation->SetText(open ? Texts::Get("txt_OpensSoon")
                                  : Texts::Format("txt_UnlockSkinText", RankThatOpens(theme)));
  for (auto& badge : ranks) badge->SetActive(!open);
  if (!open) ShowRanks();
}

void WinterLocker::ShowRanks() {
  constexpr float ahead = .45f, small = .83f;
  // Starts one below the first badge, as the loop counts up before it uses the rank. With four
  // badges and a theme that opens at rank 10 it starts at 6, and the badges show 7, 8, 9 and 10.
  int32_t rank = RankThatOpens(theme) - int32_t(ranks.size());
  for (auto& badge : ranks) {
    bool reached = ++rank <= Player().shamanRank;
    badge->GetBelow<Label>()->SetText(ShownNumber(rank));
    badge->Get<FadeGroup>()->alpha = reached ? 1 : ahead;
    // Multiplies the scale the badge has, so a second run would shrink it further; Created calls
    // this once.
    if (!reached) badge->place.scale = badge->place.scale * small;
  }
}

void WinterLocker::ShowLockImageAnimation() {
  constexpr float seconds = 1, swollen = 1.6f, turned = 30;
  Tweens& tweens = The<Tweens>();
  // The goal is reckoned from the present scale. A tap during the swelling would take the swollen
  // size for the normal one and the padlock would grow with each tap.
  if (tweens.IsMoving(*LockImage)) return;
  tweens.ScaleTo(*LockImage, LockImage->place.scale * swollen, seconds).BackAndForth(2);
  tweens.ShakeRotation(*LockImage, turned, 2 * seconds);
}

}  // namespace tumbro
