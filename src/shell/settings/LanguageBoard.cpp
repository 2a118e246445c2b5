/*
 * Builds the buttons from a template and marks the chosen one. A button's node carries the
 * language's name, which Mark compares with the current language, both at the start and after each
 * choice.
 */
#include "shell/settings/LanguageBoard.h"

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Templates.h"
#include "platform/widgets/Button.h"
#include "toolkit/services/ChosenLanguage.h"

namespace tumbro {

Type LanguageBoard::Describe() {
  return Described<LanguageBoard>("LanguageBoard", {Field("listener", &LanguageBoard::listener)});
}

void LanguageBoard::Created() {
  constexpr size_t few = 6;
  auto languages = The<Texts>().Languages();
  // Six languages still leave it on, a seventh turns it off.
  listener->SetActive(languages.size() <= few);
  for (const auto& language : languages) {
    Node& button = The<Templates>().Make("shell/LanguageButton"_template, *node);
    button.name = language.name;
    Label& label = *button.Child("label")->Get<Label>();
    label.SetText(language.ownName);
    label.language = language.name;
    // The name is captured as a copy, because the list it comes from is gone when the click
    // arrives.
    button.Get<Button>()->onClick.push_back([this, name = language.name] { Choose(name); });
  }
  Mark();
}

void LanguageBoard::Choose(const std::string& language) {
  ChooseLanguage(language);
  Mark();
}

void LanguageBoard::Mark() {
  // Each child is taken for a language button, with an Image and a child called tick.
  for (auto& button : node->Children()) {
    bool chosen = button->name == The<Texts>().Language();
    button->Get<Image>()->sprite = chosen ? "ui/frame-gold"_picture : "ui/button-wood"_picture;
    button->Child("tick")->SetActive(chosen);
  }
}

}  // namespace tumbro
