#pragma once
#include <string>

#include "platform/base/Describe.h"
#include "platform/paint/Label.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// The home screen: its buttons lead into the games.
class Intro final : public Component {
 public:
  static Type Describe();

  Ref<Label> txtHighScore;  // of the theme in sight
  Ref<Node> btnSettings;
  Ref<Node> shaman;  // who wears a mask of his own in winter

  void Started() override;

  void BtnPlay_Clicked();
  void BtnPlayWinter_Clicked();
  void BtnPlayTimeBased_Clicked();
  void BtnPlayMoveBased_Clicked();
  void BtnPlayChallengeLevels_Clicked();
  void BtnChallenge_Clicked();
  void BtnPlayTutorial_Clicked();
  void BtnSettingsClicked();
  void ContactUs_Clicked();
  void RateNow_Clicked();
  void ChangeLanguage(std::string language);
  void OpenMenu();
  void OpenNews();  // the menu, at what its badge calls new
  void btnBuyGem_Clicked();

 private:
  void Welcome();
  void ShowWhatWaits();
  void ShowOffers();
  void ShowRank();
  void ShowTheme();
};

}  // namespace tumbro
