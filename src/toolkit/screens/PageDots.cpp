/*
 * Matches the number of dot children to the pages, up to `most`, and then sets each dot's picture,
 * so that dots kept from an earlier call are right too.
 */
#include "toolkit/screens/PageDots.h"

#include <algorithm>

#include "platform/base/Named.h"
#include "platform/paint/Image.h"
#include "platform/scene/World.h"

namespace tumbro {

Type PageDots::Describe() {
  return Described<PageDots>("PageDots", {Field("most", &PageDots::most)});
}

int PageDots::DotOf(int page, int pages, int most) {
  // With 10 pages and 5 dots, pages 0 and 1 have their own dots, 2 to 7 share dot 2, and 8 and 9
  // get dots 3 and 4.
  int atEachEnd = most / 2;
  if (page < atEachEnd || pages <= most) return page;
  return page < pages - atEachEnd ? atEachEnd : page + most - pages;
}

void PageDots::Show(int page, int pages) {
  const auto& dots = node->Children();
  int count = std::min(pages, most), bright = DotOf(page, pages, most);
  while (int(dots.size()) > count) node->world.DestroyNow(*dots.back());
  while (int(dots.size()) < count) node->Add("dot").Add<Image>();
  for (int i = 0; i < count; ++i) {
    dots[i]->Get<Image>()->sprite = i == bright ? "activity/dot-on"_picture : "activity/dot-off"_picture;
  }
}

}  // namespace tumbro
