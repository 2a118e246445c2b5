#include "publisher/mail/Mailbox.h"

#include <algorithm>

#include "persistence/AllOrNothing.h"
#include "persistence/FileNames.h"
#include "persistence/Player.h"
#include "persistence/SaveFile.h"
#include "platform/base/Log.h"
#include "publisher/gm/AskPublisher.h"
#include "publisher/time/TimeHelper.h"

namespace tumbro {
namespace {

constexpr std::pair<const char*, RewardKind> kinds[] = {{"gems", RewardKind::Gem},
                                                        {"hammer", RewardKind::Smasher},
                                                        {"cloud1", RewardKind::Charger},
                                                        {"cloud2", RewardKind::Collector}};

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

DateTime ReadEnd(const Mail& mail, const std::string& text) {
  DateTime end = TimeHelper::ParseToDateTime(text);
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
  return Described<MailClaim>("MailClaim", {Field("Mail", &MailClaim::mail), Field("IsValid", &MailClaim::isValid)});
}

std::vector<Reward> Mail::Gifts() const {
  std::vector<Reward> gifts;
  for (const MailReward& reward : rewards) {
    auto known = std::find_if(std::begin(kinds), std::end(kinds), [&](auto& kind) { return kind.first == reward.key; });
    if (known != std::end(kinds) && reward.value > 0) {
      gifts.push_back({known->second, reward.value, GemEarnedSources::MailReward});
    } else {
      LogWarning("the letter " + mailId + " brings what nobody knows: " + reward.key);
    }
  }
  return gifts;
}

bool Mail::IsValidAt(DateTime now) const {
  DateTime start = ReadEnd(*this, effectiveAt), end = ReadEnd(*this, expireAt);
  Moment moment = now.ToMoment();
  return (start.IsMinimum() || moment >= start.ToMoment()) && (end.IsMinimum() || moment <= end.ToMoment());
}

void Mailbox::Init() {
  try {
    claim_ = ClaimSave().Read<MailClaim>().value_or(MailClaim{});
  } catch (const std::exception& error) {
    LogError(error.what());
  }
}

void Mailbox::Settle() {
  claim_ = {};
  ClaimSave().Delete();
}

void Mailbox::Forget() {
  mails_.clear();
  Settle();
}

void Mailbox::RequestMail(std::function<void()> onSuccess, std::function<void(int)> onFail) {
  AskPublisher<MailReply>("mail/list", {}, [this, onSuccess, onFail](const MailReply& reply) {
    if (reply.code == PublisherReply::networkError) mails_.clear();
    if (reply.code != PublisherReply::success) return onFail(reply.code);
    mails_ = reply.data.mails;
    if (!claim_.mail.mailId.empty()) {  // the server may not list it any more
      std::erase_if(mails_, [&](const Mail& mail) { return mail.mailId == claim_.mail.mailId; });
      mails_.push_back(claim_.mail);
    }
    onSuccess();
  });
}

void Mailbox::ClaimMailReward(const Mail& mail, std::function<void()> onSuccess, std::function<void(int)> onFail) {
  bool again = claim_.mail.mailId == mail.mailId;
  if (!again) {
    MailClaim claim{mail, mail.IsValidAt(Player().CurrentTime())};
    ClaimSave().Write(claim);
    claim_ = claim;
  }
  nlohmann::ordered_json members{{"mailId", mail.mailId}, {"mailScope", mail.mailScope}};
  auto answered = [=, this, id = mail.mailId](const PublisherReply& reply) {
    if (reply.code == PublisherReply::networkError) return onFail(reply.code);  // the server may have heard it
    bool refused = reply.code >= PublisherReply::mailOfAnother && reply.code <= PublisherReply::mailNoReward;
    if (again && reply.code != PublisherReply::success && !refused) return onFail(reply.code);  // still in doubt
    bool received = reply.code == PublisherReply::success || (again && reply.code == PublisherReply::mailReceived);
    if (claim_.mail.mailId == id) received ? Pay() : Settle();
    received ? onSuccess() : onFail(reply.code);
  };
  AskPublisher<PublisherReply>("mail/reward/receive", members, answered);
}

void Mailbox::Pay() {
  std::vector<Reward> gifts = claim_.mail.Gifts();
  std::reverse(gifts.begin(), gifts.end());
  if (!claim_.isValid) {
    LogWarning("the letter " + claim_.mail.mailId + " isn't valid now: its gifts stay with the publisher");
    gifts.clear();
  }
  AllOrNothing whole;
  Settle();
  Grant(gifts);
}

}  // namespace tumbro
