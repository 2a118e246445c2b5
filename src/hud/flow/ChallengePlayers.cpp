/*
 * Fills the two cards of a challenge from GameData and the player's record, or hides the whole
 * node when there is no challenge. Show settles name, score and picture for either side, with
 * substitutes for what is lacking, and ShowPlayer writes them into the card's score label and its
 * FriendEntry.
 */
#include "hud/flow/ChallengePlayers.h"

#include <cstdlib>

#include "engine/state/GameData.h"
#include "hud/display/shaman/Masks.h"
#include "persistence/Player.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/paint/Label.h"
#include "toolkit/screens/FriendEntry.h"
#include "toolkit/services/UtilityTumbro.h"

namespace tumbro {
namespace {

// Who has no photo wears a mask, always the same one.
std::string AnonymousPicture(const std::string& id) {
  constexpr size_t fromEnd = 3, digits = 2;
  // Takes the third and second characters from the end as a hexadecimal number: "12ab4f" gives b4,
  // which is 180, and the remainder by regularMasks picks the mask. Ids shorter than three are
  // read whole, and a pair such as "zz" gives 0.
  std::string part = id.size() < fromEnd ? id : id.substr(id.size() - fromEnd, digits);
  return MaskPicture(int32_t(std::strtol(part.c_str(), nullptr, 16) % regularMasks));
}

}  // namespace

Type ChallengePlayers::Describe() {
  return Described<ChallengePlayers>("ChallengePlayers",
                                     {Field("me", &ChallengePlayers::me), Field("them", &ChallengePlayers::them)});
}

void ChallengePlayers::Show(std::optional<int32_t> myScore) {
  const auto& challenge = The<GameData>().next.currentChallengeData;
  node->SetActive(challenge.has_value());
  if (!challenge) return;
  const UserPref& player = Player();
  std::string mine = player.userGSName.value_or("");
  ShowPlayer(*me, mine.empty() ? Texts::Get("txt_You") : mine, myScore, MaskPicture(player.shamanMaskIndex),
             player.userFacebookId.value_or(""));

  const std::string& name = challenge->opponentName;
  // A negative score means that the opponent has none yet and is shown as a question mark; 0 is a
  // real score.
  auto theirScore = challenge->scoreToBeat < 0 ? std::nullopt : std::optional(challenge->scoreToBeat);
  std::string picture =
      challenge->opponentId.empty() ? "icons/friends"_picture : AnonymousPicture(challenge->opponentId);
  ShowPlayer(*them, name.empty() ? Texts::Get("txt_AutoMatch") : UtilityTumbro::GetFirstName(name), theirScore, picture,
             challenge->opponentFbId);
}

void ChallengePlayers::ShowPlayer(Node& card, const std::string& name, std::optional<int32_t> score,
                                  const std::string& picture, const std::string& facebookId) {
  card.Child("score")->Get<Label>()->SetText(score ? ShownNumber(*score) : "?");
  auto& entry = *card.Get<FriendEntry>();
  entry.ProfileImage->sprite = picture;
  entry.userName = name;
  entry.facebookId = facebookId;
  entry.UpdateFriend();
}

}  // namespace tumbro
