/*
 * Shows a rank and its share of experience in a ring, and runs the chain of dialogs after a game.
 * ShowRankAnim opens the rank dialog; when that has hidden, GoOn chooses the chest for a new rank
 * or the shamo counter, and the chest leads to the counter too. Each step whose dialog can't be
 * made passes straight to the next, so that whenAllIsShown is still reached.
 */
#include "hud/results/XPRankCircle.h"

#include <algorithm>

#include "hud/results/DialogXPRank.h"
#include "hud/results/PanelShamoCounter.h"
#include "hud/results/RankChest.h"
#include "hud/results/RankUtility.h"
#include "persistence/Player.h"
#include "persistence/ShamoManager.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Groups.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/dialogs/UIPrefabs.h"

namespace tumbro {

Type XPRankCircle::Describe() {
  using C = XPRankCircle;
  return Described<C>("XPRankCircle",
                      {Field("rankCircleMask", &C::rankCircleMask), Field("txtCurrentRank", &C::txtCurrentRank),
                       Field("txtXpEarned", &C::txtXpEarned), Field("mapButton", &C::mapButton)},
                      {Operation("ShowRankInformation", &C::ShowRankInformation)});
}

void XPRankCircle::InitiateHome(int32_t fromXpValue, int32_t toXPValue, int32_t rank, bool animate) {
  constexpr float seconds = 1.5f;
  auto share = [rank](int32_t xp) {
    return std::min(1.f, The<RankUtility>().CalculateXpPercentInCurrentRank(rank, xp));
  };
  txtCurrentRank->SetText(ShownNumber(rank));
  // Shares are capped at 1, so experience worth 1.3 times the rank's need fills the ring and no
  // more. Without animation the ring starts at its final share.
  rankCircleMask->fill = share(animate ? fromXpValue : toXPValue);
  if (animate) The<Tweens>().To(*rankCircleMask, rankCircleMask->fill, share(toXPValue), seconds).Eased(ease::OutExpo);
}

void XPRankCircle::Initiate(int32_t fromXpValue, int32_t toXPValue, int32_t rank, int32_t xpIncrement, bool animate,
                            Button* map) {
  mapButton = map;
  InitiateHome(fromXpValue, toXPValue, rank, animate);
  if (txtXpEarned) txtXpEarned->SetText(xpIncrement > 0 ? Texts::Format("txt_GainedXP", xpIncrement) : "");
}

void XPRankCircle::ShowRankAnim(int32_t oldRank, int32_t oldXP, int32_t newRank, int32_t newXP, int32_t increment) {
  bool risen = newRank != oldRank;
  auto* dialog = UILoader::Instance().PushDialog<DialogXPRank>(UIPrefabs::panelRankCircleStandalone);
  // The ring hasn't been made invisible yet at this point, so going on at once leaves nothing to
  // undo but the same alpha of 1.
  if (!dialog) return GoOn(risen);
  node->Get<FadeGroup>()->alpha = 0;  // until the dialog's own has flown here
  // The same conditions decide below whether a chest or a counter is tried next.
  dialog->moreFollows = risen || The<ShamoManager>().GetTotalShamoDuringGame() > 0;
  // The circle may have been destroyed by the time the dialog hides, so the callback holds a Ref
  // and tests it.
  dialog->SetOnHideCompleteAction([circle = Ref(this), risen] {
    if (circle) circle->GoOn(risen);
  });
  dialog->init(oldRank, oldXP, newRank, newXP, increment);
}

void XPRankCircle::GoOn(bool newRank) {
  constexpr float pause = .1f;
  node->Get<FadeGroup>()->alpha = 1;
  newRank ? OpenChest() : OpenShamoCounter(pause);
}

void XPRankCircle::OpenShamoCounter(float pause) {
  auto finish = [circle = Ref(this)] {
    if (circle && circle->whenAllIsShown) circle->whenAllIsShown();
  };
  // With no shamo earned there is nothing to count, and the chain ends here; otherwise the counter
  // receives finish as whenLeaving.
  if (The<ShamoManager>().GetTotalShamoDuringGame() <= 0) return finish();
  auto* counter = UILoader::Instance().PushDialog<PanelShamoCounter>(UIPrefabs::panelShamoCounter);
  if (!counter) return finish();
  counter->whenLeaving = finish;
  counter->Init(mapButton.Get(), pause);
}

void XPRankCircle::OpenChest() {
  Dialog* chest = The<RankChest>().Open();
  if (!chest) return OpenShamoCounter();
  chest->AddOnHideCompleteAction([circle = Ref(this)] {
    if (circle) circle->OpenShamoCounter();
  });
}

// A game brings one rank at most. What it earned beyond that may fill the next ring, which then waits for another one.
void XPRankCircle::ShowRankInformation() {
  auto* info = UILoader::Instance().PushDialog<Dialog>(UIPrefabs::panelRankInfo);
  // This share isn't capped as it is for the ring: 1 or more means that the current rank's need is
  // already met.
  bool full = The<RankUtility>().CalculateXpPercentInCurrentRank(Player().shamanRank, Player().currentXP) >= 1;
  if (info && full) info->animationPart->Child("txtInfo")->Get<Label>()->SetText(Texts::Get("txt_RankInfoFull"));
}

}  // namespace tumbro
