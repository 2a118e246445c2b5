/*
 * Chooses the image's picture by the player's language, once on creation and again whenever the
 * texts change their language.
 */
#include "toolkit/screens/Logo_Changer.h"

#include "platform/base/Named.h"
#include "platform/files/Texts.h"
#include "platform/paint/Image.h"
#include "platform/scene/Node.h"
#include "toolkit/services/ChosenLanguage.h"

namespace tumbro {

void Logo_Changer::Created() {
  Write();
  The<Texts>().languageChanged.Add(*this, [this] { Write(); });
}

void Logo_Changer::Write() {
  std::string language = PlayersLanguage();
  std::string& logo = node->Get<Image>()->sprite;
  // The general logo goes in first, so that leaving Chinese brings it back.
  logo = "scene/logo"_picture;
  if (language == "Chinese" || language == "ChineseSimplified") logo = "scene/logo-chinese"_picture;
  if (language == "ChineseTraditional") logo = "scene/logo-chinese-traditional"_picture;
}

}  // namespace tumbro
