/*
 * Shows the one explanation picture that fits the player's language and hides the others.
 * Languages without a picture of their own, or whose node isn't set, fall back to the one for
 * Latin scripts, which must therefore be set.
 */
#include "hud/display/ShamoExplanationPicture.h"

#include <string>
#include <utility>

#include "toolkit/services/ChosenLanguage.h"

namespace tumbro {

Type shamoExplanationLanguageHandler::Describe() {
  using H = shamoExplanationLanguageHandler;
  return Described<H>("shamoExplanationLanguageHandler",
                      {Field("chinese", &H::chinese), Field("traditionalChinese", &H::traditionalChinese),
                       Field("japanese", &H::japanese), Field("arabic", &H::arabic), Field("Korean", &H::Korean),
                       Field("russian", &H::russian), Field("latinLanguages", &H::latinLanguages)});
}

void shamoExplanationLanguageHandler::Created() {
  std::string language = PlayersLanguage();
  Ref<Node> shown = latinLanguages;
  for (auto [name, own] : {std::pair{"ChineseSimplified", chinese},
                           {"Chinese", chinese},
                           {"ChineseTraditional", traditionalChinese},
                           {"Japanese", japanese},
                           {"Korean", Korean},
                           {"Arabic", arabic},
                           {"Russian", russian}}) {
    // Nothing is shown until the loop is done: both Chinese names share a node, so for
    // "ChineseSimplified" the second pass would hide again what the first had shown.
    if (own) own->SetActive(false);
    if (own && language == name) shown = own;
  }
  // Hidden first and perhaps shown again by the next line, when it is itself the choice.
  latinLanguages->SetActive(false);
  shown->SetActive(true);
}

}  // namespace tumbro
