/*
 * Dresses a ribbon in its collection's colour and writes the localized name on it. The colour's
 * name picks a strip, a larger ribbon and a line colour from one fixed table.
 */
#include "progression/cards/CardRibbon.h"

#include <map>

#include "platform/base/Named.h"
#include "platform/files/Texts.h"

namespace tumbro {

Type CardRibbon::Describe() {
  return Described<CardRibbon>("CardRibbon", {Field("ribbon", &CardRibbon::ribbon), Field("title", &CardRibbon::title),
                                              Field("large", &CardRibbon::large)});
}

void CardRibbon::Show(const CardCollection& collection) {
  struct Dress {
    std::string strip, ribbon;
    Colour line;
  };
  static const std::map<std::string, Dress> dresses{
      {"blue", {"ui/strip-blue"_picture, "ui/ribbon-blue"_picture, Tone(0x0B2F60)}},
      {"green", {"ui/strip-green"_picture, "ui/ribbon-green"_picture, Tone(0x1F5410)}},
      {"orange", {"ui/strip-orange"_picture, "ui/ribbon-orange"_picture, Tone(0x7A2E0C)}},
      {"plum", {"ui/strip-plum"_picture, "ui/ribbon-plum"_picture, Tone(0x341466)}},
      {"red", {"ui/strip-red"_picture, "ui/ribbon"_picture, Tone(0x6A0F2C)}},
      {"teal", {"ui/strip-teal"_picture, "ui/ribbon-teal"_picture, Tone(0x0B3F44)}}};
  // A colour that is not in the table leaves picture and line as they were; the title is still
  // set.
  if (auto found = dresses.find(collection.color); found != dresses.end()) {
    // "blue" gives "ui/ribbon-blue" when large is set, otherwise "ui/strip-blue".
    ribbon->sprite = large ? found->second.ribbon : found->second.strip;
    title->line = found->second.line;
  }
  title->SetText(Texts::Get(collection.GetLocalizationKey()));
}

}  // namespace tumbro
