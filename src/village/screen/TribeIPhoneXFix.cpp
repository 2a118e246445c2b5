/*
 * Sets the top bar's height anew each frame, so a y set elsewhere doesn't last.
 */
#include "village/screen/TribeIPhoneXFix.h"

#include <algorithm>

#include "platform/base/Services.h"
#include "platform/paint/Screen.h"
#include "platform/scene/Node.h"
#include "toolkit/services/CommonTools.h"

namespace tumbro {

Type TribeIPhoneXFix::Describe() {
  return Described<TribeIPhoneXFix>("TribeIPhoneXFix", {});
}

void TribeIPhoneXFix::LateUpdate() {
  constexpr float lowered = 97, width = 1080;
  const Screen& screen = The<Screen>();
  // The inset in units of a 1080 wide layout: 50 of them leave 47 to lower, 97 or more leave
  // nothing.
  float notch = (screen.height - screen.safeArea.top) * width / screen.width;
  node->place.position.y = CommonTools::IsIphoneX() ? -std::max(0.f, lowered - notch) : 0;
}

}  // namespace tumbro
