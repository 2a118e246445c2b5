/*
 * Shows one required building as a card, met or missing, and leads to that building on a tap.
 * Initialize keeps the whole item, because the shaking and the tap both need it later.
 */
#include "village/menus/UpgradeRequirementsElement.h"

#include "platform/base/Named.h"
#include "platform/files/Texts.h"
#include "platform/paint/Image.h"
#include "toolkit/screens/PriceButton.h"

namespace tumbro {

Type UpgradeRequirementsElement::Describe() {
  using U = UpgradeRequirementsElement;
  return Described<U>("UpgradeRequirementsElement",
                      {Field("tribeElementIcon", &U::tribeElementIcon), Field("level", &U::level),
                       Field("tick", &U::tick), Field("cross", &U::cross)},
                      {Operation("Open", &U::Open)});
}

void UpgradeRequirementsElement::Initialize(const prerequisiteItem& item) {
  // A copy, since the menu's list of requirements lasts only while the cards are being filled.
  item_ = item;
  node->Get<Image>()->sprite = item.isSatisfied ? "ui/card-met"_picture : "ui/card-missing"_picture;
  tribeElementIcon->Show(item.icon);
  level->SetText(Texts::Format("txt_ItemLevel", item.levelInNeed));
  tick->SetActive(item.isSatisfied);
  cross->SetActive(!item.isSatisfied);
}

void UpgradeRequirementsElement::ShowUnsatisfiedAnimation() {
  // The menu calls this on all its cards; one that is met stays still.
  if (!item_.isSatisfied) ShakeMissing(*node);
}

void UpgradeRequirementsElement::Open() {
  // The local copy keeps the function alive even if this card and its item are destroyed while it
  // runs. An empty one does nothing.
  if (auto open = item_.OnClick) open();  // the menu around this goes away meanwhile
}

}  // namespace tumbro
