// A picture on an atlas page. Sizes are art pixels, whatever size the page was stored at.
#pragma once
#include "platform/base/Geometry.h"

namespace tumbro {

struct Sprite {
  static constexpr int anyPage = -1;  // plain white: painted from whichever page is at hand

  int page = anyPage;
  float u0 = 0, v0 = 0, u1 = 0, v1 = 0;  // of the trimmed picture, v downwards
  Vec2 size{1, 1};                       // untrimmed
  Box trim{0, 0, 1, 1};                  // what is left after trimming, inside `size`, y up
  Vec2 origin;                           // left and top of the drawing's view box, y down
  float border[4]{};                     // left, top, right, bottom: these don't stretch
  Box opaque;                            // lets nothing through, inside `size`, y up; empty: nothing known
  bool hollow = false;                   // nothing lies between the borders
};

}  // namespace tumbro
