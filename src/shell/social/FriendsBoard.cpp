/*
 * Shows the friends' scores as a list of places, the first on fixed podium nodes and the others in
 * rows made from a template. The list comes from `SocialFBManager`, whose `changed` event makes
 * the board fill itself anew. Login and logout go back to that manager, so the board keeps no copy
 * of the scores or of the connection.
 */
#include "shell/social/FriendsBoard.h"

#include "hud/display/shaman/Masks.h"
#include "hud/flow/LeaveGame.h"
#include "persistence/Player.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"
#include "toolkit/services/Contact.h"
#include "toolkit/services/UtilityTumbro.h"

namespace tumbro {
namespace {

int32_t MaskOf(const SocialLeaderBoardItem& item, bool own) {
  if (own) return Player().shamanMaskIndex;
  uint32_t sum = 0;
  // A hash of the id, so a friend has the same mask at each filling without it being stored. "ab"
  // gives 97 * 31 + 98 = 3105, then the remainder picks the mask. The sum is unsigned, so long ids
  // wrap around harmlessly; an empty id gives mask 0.
  for (unsigned char letter : item.fbID) sum = sum * 31 + letter;
  return int32_t(sum % regularMasks);
}

}  // namespace

Type SocialLeaderBoardItemGUI::Describe() {
  using G = SocialLeaderBoardItemGUI;
  return Described<G>("SocialLeaderBoardItemGUI",
                      {Field("txtName", &G::txtName), Field("txtScore", &G::txtScore), Field("txtPlace", &G::txtPlace),
                       Field("frame", &G::frame), Field("imgPhoto", &G::imgPhoto)});
}

void SocialLeaderBoardItemGUI::SetupItem(int place, const SocialLeaderBoardItem& item) {
  bool own = The<SocialFBManager>().IsOwn(item);
  txtName->SetText(own ? Texts::Get("txt_You") : UtilityTumbro::GetFirstName(item.name));
  txtScore->SetText(ShownNumber(item.highscore));
  if (txtPlace) txtPlace->SetText(ShownNumber(place));
  if (frame && own) frame->sprite = "ui/frame-gold"_picture;
  int32_t mask = MaskOf(item, own);
  if (auto* shaman = node->GetBelow<Rig>()) {
    WearMask(*shaman, mask);
    for (const char* part : {"staff", "gem-light"}) shaman->PartNamed(part).shown = Rig::Shown::Never;
  }
  if (!imgPhoto) return;
  // The mask goes in before the friend's picture is asked for, so there is something to see
  // meanwhile.
  imgPhoto->sprite = MaskPicture(mask);
  UtilityTumbro::getFBPicture(item.fbID, *imgPhoto, 300);
}

Type FriendsList::Describe() {
  using L = FriendsList;
  return Described<L>(
      "FriendsList",
      {Field("podium", &L::podium), Field("row", &L::row), Field("rows", &L::rows),
       Field("whenConnected", &L::whenConnected), Field("whenNot", &L::whenNot), Field("whenAlone", &L::whenAlone)},
      {Operation("Login_Clicked", &L::Login_Clicked), Operation("FB_Logout_Clicked", &L::FB_Logout_Clicked),
       Operation("btn_InviteFriends_Clicked", &L::btn_InviteFriends_Clicked)});
}

void FriendsList::Created() {
  SocialFBManager& friends = The<SocialFBManager>();
  // Listening comes before `CallFBInit`, which may answer at once and raise the event during the
  // call.
  friends.changed.Add(*this, [this] { PopulateSocialLeaderBoard(); });
  PopulateSocialLeaderBoard();
  if (friends.IsConnected()) friends.CallFBInit();
}

void FriendsList::PopulateSocialLeaderBoard() {
  const SocialFBManager& friends = The<SocialFBManager>();
  bool connected = friends.IsConnected();
  for (auto& part : whenConnected) part->SetActive(connected);
  for (auto& part : whenNot) part->SetActive(!connected);
  const auto& list = friends.friendsList;
  // The player is on the list too, so a single entry means no friends.
  whenAlone->SetActive(connected && list.size() == 1);
  // Rows are made anew at each filling, while podium nodes are kept and only shown or hidden.
  for (auto& gone : rows->Children()) node->world.Destroy(*gone);
  for (size_t i = 0; i < podium.size(); ++i) {
    podium[i]->SetActive(i < list.size());
    if (i < list.size()) podium[i]->Get<SocialLeaderBoardItemGUI>()->SetupItem(int(i) + 1, list[i]);
  }
  // With 3 podium nodes and 5 entries, indices 3 and 4 become rows with places 4 and 5. With 2
  // entries the third node is hidden and this loop doesn't run.
  for (size_t i = podium.size(); i < list.size(); ++i) {
    Node& made = The<Templates>().Make(row, *rows);
    made.Get<SocialLeaderBoardItemGUI>()->SetupItem(int(i) + 1, list[i]);
  }
}

void FriendsList::Login_Clicked() {
  SocialFBManager& friends = The<SocialFBManager>();
  // Set before the call, because without a token `CallFBLogin` returns silently unless this is
  // true.
  friends._forceUserToLogin = true;
  friends.CallFBInit();
}

void FriendsList::FB_Logout_Clicked() {
  The<SocialFBManager>().LogOut();
  LeaveGame(SceneCommandEnum::LoadHomeScene);  // the board may have been opened over a game's results
}

void FriendsList::btn_InviteFriends_Clicked() {
  Sharing::InviteFriends();
}

}  // namespace tumbro
