#pragma once

#include <cstdint>
#include <vector>

#include "Raster.h"

struct Page {
  int width = 0, height = 0;
  std::vector<uint32_t> pixels;
};

struct Place {
  int page = 0, x = 0, y = 0;
};

struct Layout {
  std::vector<Page> pages;
  std::vector<Place> places;  // one for each picture, in their order
};

// Lays the pictures out on as few pages as it can. Each page begins with a white block; every picture's edge is
// repeated around it, so that nothing bleeds in when it is drawn between texels.
Layout LayOut(const std::vector<Raster>& pictures);
