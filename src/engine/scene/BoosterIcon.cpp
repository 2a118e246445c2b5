/*
 * Keeps a booster's picture in step with the player's skin: a skin change and a new look both end
 * in OnSkinChanged, which fetches the sprite afresh.
 */
#include "engine/scene/BoosterIcon.h"

#include "platform/scene/Node.h"
#include "platform/scene/Services.h"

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
  // The node must carry an Image, as it is used unchecked.
  node->Get<Image>()->sprite = The<SkinManager>().GetCurrentSkin().GetBoosterIcon(type, iconType);
}

}  // namespace tumbro
