/*
 * Writes the name and requests the picture by id; either target may be absent. Callers set both
 * strings before UpdateFriend, which otherwise runs at the start.
 */
#include "toolkit/screens/FriendEntry.h"

#include "toolkit/services/UtilityTumbro.h"

namespace tumbro {

Type FriendEntry::Describe() {
  return Described<FriendEntry>(
      "FriendEntry",
      {Field("ProfileImage", &FriendEntry::ProfileImage), Field("ProfileName", &FriendEntry::ProfileName),
       Field("userName", &FriendEntry::userName), Field("facebookId", &FriendEntry::facebookId)},
      {Operation("UpdateFriend", &FriendEntry::UpdateFriend)});
}

void FriendEntry::UpdateFriend() {
  constexpr int pixels = 180;
  // Keeps Started from requesting the same picture again.
  shown_ = true;
  if (ProfileName) ProfileName->SetText(userName);
  if (ProfileImage) UtilityTumbro::getFBPicture(facebookId, *ProfileImage, pixels);
}

}  // namespace tumbro
