#include "toolkit/screens/Logo_Changer.h"

#include "platform/base/Named.h"
#include "platform/paint/Image.h"
#include "platform/scene/Node.h"
#include "toolkit/services/ChosenLanguage.h"

namespace tumbro {

void Logo_Changer::Write() {
  std::string language = PlayersLanguage();
  bool chinese = language == "Chinese" || language == "ChineseSimplified";
  node->Get<Image>()->sprite = chinese ? "scene/logo-chinese"_picture : "scene/logo"_picture;
}

}  // namespace tumbro
