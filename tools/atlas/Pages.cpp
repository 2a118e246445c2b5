/*
 * Packs pictures onto pages and copies their pixels there. A first pass finds a spot for each
 * picture, from the tallest down, while the pages have only a width and a height. When these are
 * final, the pixels are made and a second pass pastes. The passes can't be merged, because the
 * offset of a pixel depends on the width of its page.
 */
#include "Pages.h"

#include <algorithm>
#include <climits>
#include <numeric>
#include <optional>
#include <stdexcept>

namespace {

constexpr int kPageSize = 2048;
constexpr int kStep = 512;  // pages of few sizes can take each other's place in the renderer's memory
constexpr int kMargin = 2;
constexpr int kWhiteSize = 8;

// The upper outline of what lies on a page already, as steps from left to right.
class Skyline {
 public:
  struct Spot {
    int x = 0, y = 0;
  };

  // Tries the left end of each step and takes the lowest y, or the leftmost of equal ones. When
  // nothing fits, it returns nothing and leaves the outline as it was.
  std::optional<Spot> Add(int width, int height) {
    std::optional<Spot> best;
    for (const Step& step : steps_) {
      int y = HeightOver(step.x, width);
      if (y + height > kPageSize) continue;
      if (!best || y < best->y) best = Spot{step.x, y};
    }
    if (best) Cover(*best, width, height);
    return best;
  }

 private:
  struct Step {
    int x, width, y;
  };

  int HeightOver(int x, int width) const {
    // Halved, so that the caller can add a height without overflow and still finds it too large.
    if (x + width > kPageSize) return INT_MAX / 2;
    int y = 0;
    for (const Step& step : steps_) {
      if (step.x < x + width && step.x + step.width > x) y = std::max(y, step.y);
    }
    return y;
  }

  // Steps under the box vanish and those that stick out are cut. A box of 12 by 12 on an empty
  // page turns {0, 2048, 0} into {0, 12, 12} and {12, 2036, 0}. The spot has to be the start of a
  // step, as Add chooses it, or the box would not be entered.
  void Cover(Spot spot, int width, int height) {
    std::vector<Step> steps;
    int right = spot.x + width;
    for (const Step& step : steps_) {
      int stepRight = step.x + step.width;
      if (step.x < spot.x) steps.push_back({step.x, std::min(stepRight, spot.x) - step.x, step.y});
      if (step.x == spot.x) steps.push_back({spot.x, width, spot.y + height});
      if (stepRight > right) steps.push_back({std::max(step.x, right), stepRight - std::max(step.x, right), step.y});
    }
    steps_ = std::move(steps);
  }

  std::vector<Step> steps_ = {{0, kPageSize, 0}};
};

void Paste(Page& page, const Raster& picture, int left, int top) {
  for (int y = -kMargin; y < picture.height + kMargin; ++y) {
    // Rows above and below the picture repeat its first and last row, so the corners are filled
    // too.
    const uint32_t* from = &picture.pixels[size_t(std::clamp(y, 0, picture.height - 1)) * picture.width];
    uint32_t* to = &page.pixels[size_t(top + y) * page.width + left];
    std::copy_n(from, picture.width, to);
    std::fill_n(to - kMargin, kMargin, from[0]);
    std::fill_n(to + picture.width, kMargin, from[picture.width - 1]);
  }
}

Raster WhiteBlock() {
  Raster white;
  white.width = white.height = kWhiteSize;
  white.pixels.assign(kWhiteSize * kWhiteSize, 0xFFFFFFFF);
  return white;
}

}  // namespace

Layout LayOut(const std::vector<Raster>& pictures) {
  std::vector<size_t> order(pictures.size());
  std::iota(order.begin(), order.end(), 0);
  // Stable, so that pictures of equal size keep their order and the same input gives the same
  // layout.
  std::stable_sort(order.begin(), order.end(), [&](size_t a, size_t b) {
    return std::pair(pictures[a].height, pictures[a].width) > std::pair(pictures[b].height, pictures[b].width);
  });

  Layout layout;
  layout.places.resize(pictures.size());
  std::vector<Skyline> skylines;
  for (size_t index : order) {
    int width = pictures[index].width + 2 * kMargin;
    int height = pictures[index].height + 2 * kMargin;
    // Ends because a new page takes any picture that passes the size check below.
    for (size_t page = 0;; ++page) {
      if (page == skylines.size()) {
        // Takes the top left corner for the white block before any picture can.
        skylines.emplace_back().Add(kWhiteSize + 2 * kMargin, kWhiteSize + 2 * kMargin);
        layout.pages.push_back({kWhiteSize + 2 * kMargin, kWhiteSize + 2 * kMargin, {}});
        // A picture as wide as the page has to lie below the white block, which leaves 2048 - 12 =
        // 2036 for its height with margins.
        if (width > kPageSize || height > kPageSize - kWhiteSize - 2 * kMargin) {
          throw std::runtime_error(pictures[index].name + " is larger than a page: give it a scale in atlases.txt");
        }
      }
      if (auto spot = skylines[page].Add(width, height)) {
        layout.places[index] = {int(page), spot->x + kMargin, spot->y + kMargin};
        layout.pages[page].width = std::max(layout.pages[page].width, spot->x + width);
        layout.pages[page].height = std::max(layout.pages[page].height, spot->y + height);
        break;
      }
    }
  }

  // 513 becomes 1024. As 2048 is a multiple of the step, no page grows beyond it.
  auto roundUp = [](int side) { return (side + kStep - 1) / kStep * kStep; };
  for (Page& page : layout.pages) {
    page.width = roundUp(page.width);
    page.height = roundUp(page.height);
    page.pixels.resize(size_t(page.width) * page.height);
    Paste(page, WhiteBlock(), kMargin, kMargin);
  }
  for (size_t index = 0; index < pictures.size(); ++index) {
    Place place = layout.places[index];
    Paste(layout.pages[place.page], pictures[index], place.x, place.y);
  }
  return layout;
}
