/*
 * Shows on a slider and a label how far the loading is, and takes its own node out of the world
 * when closed.
 */
#include "shell/start/ShamanAppLoader.h"

#include "platform/files/Texts.h"
#include "platform/scene/World.h"

namespace tumbro {

Type ShamanAppLoader::Describe() {
  using L = ShamanAppLoader;
  return Described<L>("ShamanAppLoader", {Field("slider", &L::slider), Field("sliderText", &L::sliderText)},
                      {Operation("SetProgressPercent", &L::SetProgressPercent), Operation("Close", &L::Close)});
}

void ShamanAppLoader::SetProgressPercent(float percent) {
  // The slider gets a share and the text a whole number, cut off: 45.9 gives .459 and 45.
  slider->Set(percent / 100);
  sliderText->SetText(Texts::Format("txt_Percent", int(percent)));
}

void ShamanAppLoader::Close() {
  node->world.Destroy(*node);
}

}  // namespace tumbro
