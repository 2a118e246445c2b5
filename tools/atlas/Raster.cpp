/*
 * Turns an SVG into pixels and measures them. DrawSvg reads frame and border, lets librsvg draw
 * through cairo straight into the picture's pixels, trims the invisible edge unless the picture
 * stretches, and then looks for the largest opaque box and a hollow middle. Halved makes the
 * half-sized picture from the pixels and measures again. Input that can't be used ends in a
 * runtime_error with the picture's name.
 */
#include "Raster.h"

#include <librsvg/rsvg.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <pugixml.hpp>
#include <sstream>
#include <stdexcept>

namespace {

// Fainter than this nothing is seen: soft shadows end here.
constexpr uint32_t kFaintestAlpha = 2;

// Right and bottom lie one past the last pixel, so a difference is a size.
struct Bounds {
  int left, top, right, bottom;
};

Bounds VisibleBounds(const std::vector<uint32_t>& pixels, int width, int height) {
  // Turned inside out, so that the first visible pixel sets all four sides. If there is none,
  // right stays 0, which Trim takes as empty.
  Bounds bounds = {width, height, 0, 0};
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      if (pixels[size_t(y) * width + x] >> 24 < kFaintestAlpha) continue;
      bounds = {std::min(bounds.left, x), std::min(bounds.top, y), std::max(bounds.right, x + 1), y + 1};
    }
  }
  return bounds;
}

bool IsOpaque(uint32_t pixel) {
  return pixel >> 24 == 255;
}

// Row by row: for each pixel how many opaque ones stand on it, and the widest box below such a column's height.
Box LargestOpaqueBox(const Raster& picture) {
  Box best;
  std::vector<int> heights(size_t(picture.width) + 1);  // the last stays 0 and ends all boxes
  std::vector<int> rising;                              // columns whose boxes may still grow to the right
  for (int y = 0; y < picture.height; ++y) {
    const uint32_t* row = &picture.pixels[size_t(y) * picture.width];
    for (int x = 0; x < picture.width; ++x) heights[x] = IsOpaque(row[x]) ? heights[x] + 1 : 0;
    rising.clear();
    for (int x = 0; x <= picture.width; ++x) {
      // Column x is no higher than these, so their boxes end before it. Each reaches left to just
      // behind the next column on the stack, which is lower. With heights 2, 3, 1, the last column
      // first closes the 3 as a box of area 3, then the 2 as one of 2 by 2. Of equal columns the
      // last one finds the full width.
      while (!rising.empty() && heights[rising.back()] >= heights[x]) {
        int height = heights[rising.back()];
        rising.pop_back();
        int left = rising.empty() ? 0 : rising.back() + 1;
        if (double(x - left) * height <= best.width * best.height) continue;
        best = {double(left), double(y + 1 - height), double(x - left), double(height)};
      }
      rising.push_back(x);
    }
  }
  return best;
}

void Trim(Raster& picture, double scale) {
  Bounds bounds = VisibleBounds(picture.pixels, picture.width, picture.height);
  if (bounds.right == 0) throw std::runtime_error(picture.name + " is empty");
  int width = bounds.right - bounds.left;
  int height = bounds.bottom - bounds.top;
  std::vector<uint32_t> visible;
  visible.reserve(size_t(width) * height);
  for (int y = bounds.top; y < bounds.bottom; ++y) {
    auto row = picture.pixels.begin() + size_t(y) * picture.width + bounds.left;
    visible.insert(visible.end(), row, row + width);
  }
  picture.pixels = std::move(visible);
  picture.width = width;
  picture.height = height;
  // Back from texels to the units of the viewBox: at scale 2, ten texels cut on the left move the
  // trim by 5.
  picture.trim = {picture.frame.left + bounds.left / scale, picture.frame.top + bounds.top / scale, width / scale,
                  height / scale};
}

bool Stretches(const Raster& picture) {
  return picture.border != std::array<double, 4>{};
}

void ReadAttributes(Raster& picture, const std::string& svg) {
  pugi::xml_document document;
  auto result = document.load_buffer(svg.data(), svg.size());
  if (!result) throw std::runtime_error(picture.name + ": " + result.description());
  pugi::xml_node root = document.child("svg");
  std::istringstream viewBox(root.attribute("viewBox").value());
  // The stream reads numbers with spaces between them. A missing attribute or commas fail here as
  // well.
  if (!(viewBox >> picture.frame.left >> picture.frame.top >> picture.frame.width >> picture.frame.height)) {
    throw std::runtime_error(picture.name + " has no viewBox");
  }
  if (pugi::xml_attribute border = root.attribute("data-border")) {
    std::istringstream numbers(border.value());
    for (double& side : picture.border) {
      if (!(numbers >> side)) throw std::runtime_error(picture.name + ": data-border needs four numbers");
    }
    // The border goes left, top, right, bottom. Its opposite sides must leave more than nothing
    // between them.
    bool wide = picture.border[0] + picture.border[2] < picture.frame.width;
    bool high = picture.border[1] + picture.border[3] < picture.frame.height;
    if (!wide || !high) throw std::runtime_error(picture.name + ": data-border leaves nothing to stretch");
  }
}

// One texel more on each side, which mixes with the next when the picture is stretched.
bool IsHollow(const Raster& picture) {
  if (!Stretches(picture)) return false;
  const auto& [left, top, right, bottom] = picture.border;
  double x = picture.width / picture.frame.width, y = picture.height / picture.frame.height;
  // With 40 texels for a width of 20 and borders of 5, the middle is 10 to 29 and the range 9 to
  // 30. Borders are rounded down, which can only widen it, and the limits keep it inside the
  // picture when a border is 0.
  int firstX = std::max(int(left * x) - 1, 0), lastX = std::min(picture.width - int(right * x), picture.width - 1);
  int firstY = std::max(int(top * y) - 1, 0), lastY = std::min(picture.height - int(bottom * y), picture.height - 1);
  for (int row = firstY; row <= lastY; ++row) {
    const uint32_t* pixels = &picture.pixels[size_t(row) * picture.width];
    // Even a pixel too faint for VisibleBounds counts here, since it would still be drawn.
    if (std::any_of(pixels + firstX, pixels + lastX + 1, [](uint32_t pixel) { return pixel != 0; })) return false;
  }
  return true;
}

}  // namespace

Raster DrawSvg(const std::string& name, const std::string& svg, double scale) {
  Raster picture;
  picture.name = name;
  ReadAttributes(picture, svg);
  // Rounded up, so that a last texel covered only in part is kept.
  picture.width = int(std::ceil(picture.frame.width * scale));
  picture.height = int(std::ceil(picture.frame.height * scale));
  picture.pixels.resize(size_t(picture.width) * picture.height);

  GError* error = nullptr;
  auto data = reinterpret_cast<const guint8*>(svg.data());
  // Lets go of the handle on every way out, also when something below throws.
  std::unique_ptr<RsvgHandle, void (*)(gpointer)> handle(rsvg_handle_new_from_data(data, svg.size(), &error),
                                                         g_object_unref);
  if (!handle) throw std::runtime_error(name + ": " + error->message);
  // The surface doesn't own this memory, so the vector must not be resized or replaced until the
  // surface is destroyed.
  cairo_surface_t* surface =
      cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(picture.pixels.data()), CAIRO_FORMAT_ARGB32,
                                          picture.width, picture.height, picture.width * 4);
  cairo_t* cairo = cairo_create(surface);
  // The exact size and not the rounded one, so that the drawing isn't stretched to fill the last
  // texel.
  RsvgRectangle window = {0, 0, picture.frame.width * scale, picture.frame.height * scale};
  bool drawn = rsvg_handle_render_document(handle.get(), cairo, &window, &error);
  // Both are released before the result is looked at, so a failure leaves nothing behind, and
  // before Trim exchanges the pixels.
  cairo_destroy(cairo);
  cairo_surface_destroy(surface);
  if (!drawn) throw std::runtime_error(name + ": " + error->message);

  // A stretched picture keeps its edges, so that its borders can be measured from them.
  if (Stretches(picture)) {
    picture.trim = picture.frame;
  } else {
    Trim(picture, scale);
  }
  // Measured after trimming, because the box counts from the corner of the pixels that are kept.
  picture.opaque = LargestOpaqueBox(picture);
  picture.hollow = IsHollow(picture);
  return picture;
}

Raster Halved(const Raster& picture) {
  Raster half = picture;
  // Rounded up: 5 columns become 3, and the last of them is mixed from column 4 taken twice.
  half.width = (picture.width + 1) / 2;
  half.height = (picture.height + 1) / 2;
  half.pixels.resize(size_t(half.width) * half.height);
  for (int y = 0; y < half.height; ++y) {
    const uint32_t* upper = &picture.pixels[size_t(2 * y) * picture.width];
    const uint32_t* lower = &picture.pixels[size_t(std::min(2 * y + 1, picture.height - 1)) * picture.width];
    for (int x = 0; x < half.width; ++x) {
      int left = 2 * x, right = std::min(left + 1, picture.width - 1);
      uint32_t mixed = 0;
      for (int part = 0; part < 32; part += 8) {
        // Starting from 2 rounds to the nearest: a sum of 1 + 1 gives 4 / 4 = 1. Four times 255
        // gives 1022 / 4 = 255, so no channel spills into the next.
        uint32_t sum = 2;
        // Cairo's colours are already multiplied by their alpha, so a plain mean gives clear
        // pixels no say in the colour.
        for (uint32_t pixel : {upper[left], upper[right], lower[left], lower[right]}) sum += pixel >> part & 255;
        mixed |= sum / 4 << part;
      }
      half.pixels[size_t(y) * half.width + x] = mixed;
    }
  }
  if (!Stretches(picture)) {  // an odd edge was doubled
    // From 5 to 3 texels the trim grows by 6 / 5, so that each texel covers exactly twice the
    // units it did. Its left and top stay.
    half.trim.width *= 2. * half.width / picture.width;
    half.trim.height *= 2. * half.height / picture.height;
  }
  // The copied values were measured in the larger pixels and have to be found again.
  half.opaque = LargestOpaqueBox(half);
  half.hollow = IsHollow(half);
  return half;
}
