/*
 * Fetches the publisher's letters and claims their gifts, keeping a stored record of each claim
 * until it is settled. Init has to run first, so that claims left open by an earlier run are
 * known. ClaimMailReward stores the claim, then asks the server; the answer pays and drops it,
 * drops it unpaid, or leaves it for another try. RequestMail puts open claims back into the list
 * it receives, and orders the list so that the last letter is the one to show.
 */
#include "publisher/mail/Mailbox.h"

#include <algorithm>

#include "persistence/AllOrNothing.h"
#include "persistence/FileNames.h"
#include "persistence/FinancialHelper.h"
#include "persistence/Rewards.h"
#include "persistence/SaveFile.h"
#include "persistence/records/RewardWords.h"
#include "persistence/time/TimeHelper.h"
#include "persistence/time/TimeManager.h"
#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "publisher/gm/AskPublisher.h"

namespace tumbro {
namespace {

struct MailList {
  std::vector<Mail> mails;

  static Type Describe() { return Described<MailList>("MailList", {Field("mails", &MailList::mails)}); }
};

struct MailReply : PublisherReply {
  MailList data;

  static Type Describe() {
    return Described<MailReply>("MailReply", {Field("data", &MailReply::data)}, {}, TypeOf<PublisherReply>());
  }
};

SaveFile ClaimSave() {
  return SaveFile(Constants::FileNames::MailClaimFile);
}

// The stricter reading goes first and the looser one steps in when that gives the minimum. A text
// that neither can read stays at the minimum, which IsValidAt takes for an open end.
DateTime ReadEnd(const Mail& mail, const std::string& text) {
  DateTime end = TimeHelper::ParseGenerally(text);
  if (end.IsMinimum()) end = TimeHelper::ParseToDateTime(text);
  if (end.IsMinimum() && !text.empty())
    LogWarning("the letter " + mail.mailId + " has no date that can be read: " + text);
  return end;
}

}  // namespace

Type MailReward::Describe() {
  return Described<MailReward>("MailReward", {Field("key", &MailReward::key), Field("value", &MailReward::value)});
}

Type Mail::Describe() {
  return Described<Mail>("Mail", {Field("mailId", &Mail::mailId), Field("mailScope", &Mail::mailScope),
                                  Field("mailTitle", &Mail::mailTitle), Field("mailContent", &Mail::mailContent),
                                  Field("effectiveAt", &Mail::effectiveAt), Field("expireAt", &Mail::expireAt),
                                  Field("rewards", &Mail::rewards)});
}

Type MailClaim::Describe() {
  // `again` is left out, so a claim read from the file starts with false. Remember sets it once
  // the letter is asked for anew.
  return Described<MailClaim>("MailClaim", {Field("Mail", &MailClaim::mail)});
}

Type MailClaims::Describe() {
  return Described<MailClaims>("MailClaims", {Field("Claims", &MailClaims::claims)});
}

std::vector<Reward> Mail::Gifts() const {
  std::vector<Reward> gifts;
  for (const MailReward& reward : rewards) {
    auto kind = RewardWords::Find(&RewardWords::letter, reward.key);
    // An unknown key and a value of zero or less are both skipped with a warning; the other gifts
    // of the letter still count.
    if (kind && reward.value > 0) {
      gifts.push_back({*kind, reward.value, GemEarnedSources::MailReward});
    } else {
      LogWarning("the letter " + mailId + " brings what nobody knows: " + reward.key);
    }
  }
  return gifts;
}

bool Mail::IsValidAt(DateTime now) const {
  DateTime start = ReadEnd(*this, effectiveAt), end = ReadEnd(*this, expireAt);
  Moment moment = now.ToMoment();
  // Both ends belong to the span: a letter is still valid at the very moment of `expireAt`.
  return (start.IsMinimum() || moment >= start.ToMoment()) && (end.IsMinimum() || moment <= end.ToMoment());
}

void Mailbox::Init() {
  open_ = ClaimSave().Read<MailClaims>().value_or(MailClaims{});
}

// The pointer leads into the vector, so it must not be used after Remember or Settle has changed
// the claims.
MailClaim* Mailbox::FindClaim(const std::string& mailId) {
  auto& claims = open_.claims;
  auto found = std::find_if(claims.begin(), claims.end(), [&](auto& claim) { return claim.mail.mailId == mailId; });
  return found == claims.end() ? nullptr : &*found;
}

void Mailbox::SaveClaims() {
  open_.claims.empty() ? ClaimSave().Delete() : ClaimSave().Write(open_);
}

void Mailbox::Remember(const Mail& mail) {
  // The copy stored first is kept and later paid. A claim from an earlier run is found here too,
  // so its next question already counts as a repeated one.
  if (MailClaim* earlier = FindClaim(mail.mailId)) {
    earlier->again = true;
  } else {
    open_.claims.push_back({mail});
  }
  // Stored before the server is asked: if the game ends before the answer, the claim is still
  // there at the next start. If saving throws, nothing is sent.
  SaveClaims();
}

void Mailbox::Settle(const std::string& mailId) {
  std::erase_if(open_.claims, [&](const MailClaim& claim) { return claim.mail.mailId == mailId; });
  try {
    SaveClaims();
  } catch (const std::exception& error) {
    LogError(error.what());  // the gifts come all the same
  }
}

void Mailbox::Forget() {
  mails_.clear();
  open_ = {};
  SaveClaims();
}

void Mailbox::RequestMail(std::function<void()> onSuccess, std::function<void(int)> onFail) {
  AskPublisher<MailReply>("mail/list", {}, [this, onSuccess, onFail](const MailReply& reply) {
    // After a network error Newest has nothing to offer; after other errors the earlier list
    // stays.
    if (reply.code == PublisherReply::networkError) mails_.clear();
    if (reply.code != PublisherReply::success) return onFail(reply.code);
    mails_ = reply.data.mails;
    std::erase_if(mails_, [now = The<TimeManager_>().GetUtcTime()](const Mail& mail) { return !mail.IsValidAt(now); });
    // Added after the dates were checked, so a letter with an open claim is listed even if it has
    // expired.
    for (const MailClaim& claim : open_.claims) {  // the server doesn't list what it has marked as received
      auto isThis = [&](const Mail& mail) { return mail.mailId == claim.mail.mailId; };
      if (std::none_of(mails_.begin(), mails_.end(), isThis)) mails_.push_back(claim.mail);
    }
    for (const std::string& id : refused_) {
      // Refused letters move to the front because Newest takes the last; the others keep their
      // order. With A, B, C and C refused, the list becomes C, A, B and Newest gives B.
      std::stable_partition(mails_.begin(), mails_.end(), [&](const Mail& mail) { return mail.mailId == id; });
    }
    onSuccess();
  });
}

void Mailbox::ClaimMailReward(const Mail& mail, std::function<void(bool)> onSuccess, std::function<void(int)> onFail) {
  Remember(mail);
  nlohmann::ordered_json members{{"mailId", mail.mailId}, {"mailScope", mail.mailScope}};
  auto answered = [=, this, id = mail.mailId](const PublisherReply& reply) {
    using Code = PublisherReply::Code;
    const MailClaim* claim = FindClaim(id);  // none: another answer has settled it
    bool again = !claim || claim->again;
    // A repeated question that hears "received" counts as a success, since the earlier one may
    // have caused it. On a first question the same code is a failure.
    if (reply.code == Code::success || (again && reply.code == Code::mailReceived)) {
      // Without a claim nothing is paid and `onSuccess` gets false, so two answers to the same
      // letter can't both pay.
      return onSuccess(claim && Pay(*claim));
    }
    refused_.push_back(id);
    bool refusesLetter = reply.code >= Code::mailOfAnother && reply.code <= Code::mailNoReward;
    bool refuses = reply.code >= Code::refused && reply.code < Code::serverError;
    // A refusal of this letter drops the claim in any case, a general one just on the first
    // question: after a repeated one, the earlier may have gone through.
    if (claim && (refusesLetter || (refuses && !again))) Settle(id);  // after any other trouble it's in doubt
    onFail(reply.code);
  };
  AskPublisher<PublisherReply>("mail/reward/receive", members, answered);
}

// Takes a copy, because Settle erases the original from the open claims before the gifts are
// granted. `whole` lives until the return, so both steps fall within it.
bool Mailbox::Pay(MailClaim claim) {
  std::vector<Reward> gifts = claim.mail.Gifts();
  std::reverse(gifts.begin(), gifts.end());
  AllOrNothing whole;
  Settle(claim.mail.mailId);
  Grant(gifts);
  return !gifts.empty();
}

}  // namespace tumbro
