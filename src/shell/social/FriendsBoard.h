// The friends' best scores, on a board of their own and in the home screen's menu.
#pragma once
#include <vector>

#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "shell/social/SocialFBManager.h"
#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

// One friend. Who has no picture wears a mask.
class SocialLeaderBoardItemGUI final : public Component {
 public:
  static Type Describe();

  Ref<Label> txtName, txtScore, txtPlace;
  Ref<Image> frame;     // golden for the player
  Ref<Image> imgPhoto;  // or a shaman on the node

  void SetupItem(int place, const SocialLeaderBoardItem&);
};

// Fills its node with them, and says what friends need before there are any.
class FriendsList final : public Component {
 public:
  static Type Describe();

  std::vector<Ref<Node>> podium;  // the first ones' places; the others come as rows
  std::string row;                // their template
  Ref<Node> rows;
  std::vector<Ref<Node>> whenConnected, whenNot;
  Ref<Node> whenAlone;

  void Login_Clicked();
  void FB_Logout_Clicked();
  void btn_InviteFriends_Clicked();

  void Created() override;

 private:
  void PopulateSocialLeaderBoard();
};

}  // namespace tumbro
