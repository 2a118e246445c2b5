/*
 * Hides the share button, paints, and saves the part's box on the screen as a picture; the button
 * comes back five seconds later.
 */
#include "hud/results/SharedPicture.h"

#include "platform/application/Driver.h"
#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/paint/Stage.h"

namespace tumbro {

Type SharedPicture::Describe() {
  return Described<SharedPicture>(
      "SharedPicture", {Field("part", &SharedPicture::part), Field("btnShareToHide", &SharedPicture::btnShareToHide)},
      {Operation("PostScreenshot2", &SharedPicture::PostScreenshot2)});
}

void SharedPicture::PostScreenshot2() {
  constexpr double pause = 5;
  btnShareToHide->SetActive(false);
  After(pause, [this] { btnShareToHide->SetActive(true); });
  std::filesystem::path picture = The<Folders>().data / "savedShare.png";
  RemoveLinks(picture);
  // Paints once more before saving, since the last frame was drawn with the button still showing.
  The<Stage>().Paint();
  The<Stage>().SavePicture(picture, BoxOnScreen(*part));
}

}  // namespace tumbro
