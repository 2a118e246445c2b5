/*
 * Shows one letter and claims its gifts when the button is pressed. Initialize fills the panel and
 * comes before anything else; the claim goes through Mailbox, and its answer leads to
 * OnClaimSuccess or OnClaimFail. The panel holds a turn at the RewardCoordinator, which FreeSlot
 * gives back after the panel has hidden, or through the flight of the gifts if there is one.
 */
#include "publisher/mail/ServerMailPanel.h"

#include "persistence/PlayerNews.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "progression/gifts/RewardFlight.h"
#include "publisher/gm/AskPublisher.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/services/RewardCoordinator.h"

namespace tumbro {
namespace {

void FreeSlot() {
  RewardCoordinator::OnClosePanel(RewardCoordinator::State::TrelmGMMail);
}

}  // namespace

Type ServerMailPanel::Describe() {
  using P = ServerMailPanel;
  return Described<P>("ServerMailPanel",
                      {Field("txtMessageTitle", &P::txtMessageTitle), Field("txtMessageContent", &P::txtMessageContent),
                       Field("rewards", &P::rewards), Field("rewardContent", &P::rewardContent),
                       Field("btnText_ClaimReward", &P::btnText_ClaimReward),
                       Field("btnText_Continue", &P::btnText_Continue), Field("pnlLoading", &P::pnlLoading)},
                      {Operation("OnClick_ClaimRewards", &P::OnClick_ClaimRewards)}, TypeOf<Dialog>());
}

void ServerMailPanel::Initialize(const Mail& shown) {
  // A copy, since the mailbox may replace its list while the panel is open.
  mail = shown;
  if (!mail.mailTitle.empty()) txtMessageTitle->SetText(mail.mailTitle);
  if (!mail.mailContent.empty()) txtMessageContent->SetText(mail.mailContent);
  auto gifts = mail.Gifts();
  hasRewards = !gifts.empty();
  rewards->SetActive(hasRewards);
  btnText_ClaimReward->SetActive(hasRewards);
  btnText_Continue->SetActive(!hasRewards);
  rewardContent->Show(gifts.size(), [&](Node& row, size_t i) { row.Get<BasicRewardItem>()->Initialize(gifts[i]); });
  ShowLoading(false);
  SetOnHideCompleteAction(FreeSlot);
}

void ServerMailPanel::ShowLoading(bool on) {
  pnlLoading->SetActive(on);
}

void ServerMailPanel::OnClick_ClaimRewards() {
  // A second press while an answer is awaited would make the claim a repeated one.
  if (isHiding || pnlLoading->Active()) return;
  // The panel may be gone when the answer comes. The gifts are paid by then, so the news about the
  // stocks is raised either way.
  auto received = [panel = Ref(*this)](bool hadGifts) {
    The<PlayerNews>().stocksChanged.Raise();
    if (panel) panel->OnClaimSuccess(hadGifts);
  };
  auto failed = [panel = Ref(*this)](int code) {
    if (panel) panel->OnClaimFail(code);
  };
  The<Mailbox>().ClaimMailReward(mail, received, failed);
  // Not reached if storing the claim throws, so the button stays usable.
  ShowLoading(true);
}

void ServerMailPanel::OnClaimSuccess(bool hadGifts) {
  constexpr float apart = .1f;
  ShowLoading(false);
  // The hiding that is under way still has FreeSlot as its action, so the turn is given back
  // without a flight.
  if (isHiding) return;
  if (hadGifts) {
    std::vector<Ref<BasicRewardItem>> items;
    for (auto& row : rewardContent->node->Children()) items.push_back(row->Get<BasicRewardItem>());
    // Has to come before Hide, or the turn would be given back while the gifts are still flying.
    SetOnHideCompleteAction({});
    RewardFlight::Begin(items, apart, FreeSlot);
  }
  Hide();
}

void ServerMailPanel::OnClaimFail(int errorCode) {
  ShowLoading(false);
  // For a letter shown without gifts this code is the expected end, not an error to tell the
  // player.
  if (errorCode == PublisherReply::mailNoReward && !hasRewards) return Hide();
  Dialog* info = Tell(Texts::Format("txt_MailFailed", std::to_string(errorCode)));
  if (!info) return Hide();
  // The panel stays until the message has been closed; without a message it hides at once.
  info->AddOnHideCompleteAction([panel = Ref(*this)] {
    if (panel) panel->Hide();
  });
}

}  // namespace tumbro
