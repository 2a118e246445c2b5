// Letters from the publisher, some with gifts. A gift is paid once: when the server has marked its letter as received.
#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "persistence/Reward.h"
#include "platform/base/DateTime.h"
#include "platform/base/Describe.h"

namespace tumbro {

struct MailReward {
  std::string key;
  int32_t value = 0;

  static Type Describe();
};

struct Mail {
  std::string mailId;
  int32_t mailScope = 0;  // the server wants it back as it was
  std::string mailTitle, mailContent;
  std::string effectiveAt, expireAt;
  std::vector<MailReward> rewards;

  std::vector<Reward> Gifts() const;  // without those that this game doesn't know
  // An end that is missing or can't be read is open.
  bool IsValidAt(DateTime) const;

  static Type Describe();
};

// What has been asked for and not surely answered yet. It outlives the game, because the server may have heard it.
struct MailClaim {
  Mail mail;
  bool again = false;  // asked for more than once: an earlier question may have been heard. Isn't stored

  static Type Describe();
};

struct MailClaims {
  std::vector<MailClaim> claims;

  static Type Describe();
};

class Mailbox {
 public:
  void Init();

  void RequestMail(std::function<void()> onSuccess, std::function<void(int code)> onFail);
  const Mail* Newest() const { return mails_.empty() ? nullptr : &mails_.back(); }

  // The gifts have been paid when `onSuccess` is called, even if the letter has expired since it was shown.
  void ClaimMailReward(const Mail&, std::function<void(bool hadGifts)> onSuccess, std::function<void(int code)> onFail);
  void Forget();  // with what waits for an answer

 private:
  MailClaim* FindClaim(const std::string& mailId);
  void Remember(const Mail&);
  void Settle(const std::string& mailId);  // it isn't asked for any more
  bool Pay(MailClaim);
  void SaveClaims();

  std::vector<Mail> mails_;
  std::vector<std::string> refused_;  // letters, since the start: the others are shown before them
  MailClaims open_;
};

}  // namespace tumbro
