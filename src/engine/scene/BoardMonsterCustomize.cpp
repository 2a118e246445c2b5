#include "engine/scene/BoardMonsterCustomize.h"

#include "engine/scene/BrickDesign.h"
#include "platform/scene/Services.h"
#include "seams/SkinManager.h"

namespace tumbro {

Type BoardMonsterCustomize::Describe() {
  using Dresser = BoardMonsterCustomize;
  return Described<Dresser>("BoardMonsterCustomize",
                            {Field("rig", &Dresser::rig), Field("boardLeft", &Dresser::boardLeft)});
}

void BoardMonsterCustomize::Created() {
  The<SkinManager>().skinChangedEvent.Add(*this, [this] { OnSkinChanged(); });
  OnSkinChanged();
}

void BoardMonsterCustomize::OnSkinChanged() {
  int skin = The<SkinManager>().GetCurrentSkin().Id();
  if (boardLeft) boardLeft->place.position.x = skin == 0 ? -7.561f : -7.585f;
  if (!rig) return;
  for (const RigData::Part& part : The<Rigs>().Find(rig->rig).parts) {
    rig->PartNamed(part.name).picture = MonsterPicture(skin, part.name, part.picture);
  }
}

}  // namespace tumbro
