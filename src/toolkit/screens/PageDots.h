// A dot for each page, the present one's bright. Of many pages the dots show where they begin and end; all between
// share the middle one.
#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

class PageDots final : public Component {
 public:
  static Type Describe();
  static int DotOf(int page, int pages, int most);

  int most = 5;  // an odd number

  void Show(int page, int pages);
};

}  // namespace tumbro
