/*
 * Keeps the sprite of the node's image in step with the current skin. Creation, a change of skin
 * and a new look all end in the same lookup by booster and look.
 */
#include "engine/boosters/BoosterIcon.h"

#include "platform/base/Services.h"
#include "platform/scene/Node.h"

namespace tumbro {

Type BoosterIcon::Describe() {
  return Described<BoosterIcon>("BoosterIcon",
                                {Field("type", &BoosterIcon::type), Field("iconType", &BoosterIcon::iconType)});
}

void BoosterIcon::Created() {
  The<SkinManager>().skinChangedEvent.Add(*this, [this] { OnSkinChanged(); });
  OnSkinChanged();
}

void BoosterIcon::Show(SkinBoosterIconType look) {
  iconType = look;
  OnSkinChanged();
}

void BoosterIcon::OnSkinChanged() {
  node->Get<Image>()->sprite = The<SkinManager>().GetCurrentSkin().GetBoosterIcon(type, iconType);
}

}  // namespace tumbro
