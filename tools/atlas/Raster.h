#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

struct Box {
  double left = 0, top = 0, width = 0, height = 0;
};

// A drawn picture without its empty edges; premultiplied ARGB, row by row.
struct Raster {
  std::string name;
  int width = 0, height = 0;
  std::vector<uint32_t> pixels;
  Box frame;                       // the SVG's window, in art pixels
  Box trim;                        // the part of it that `pixels` shows
  Box opaque;                      // the largest part of `pixels` that lets nothing through; empty: none
  std::array<double, 4> border{};  // left, top, right, bottom: what stays whole when the picture is stretched
  bool hollow = false;             // a frame: nothing lies between its borders
};

// Draws an SVG with `scale` texels for each art pixel.
Raster DrawSvg(const std::string& name, const std::string& svg, double scale);

// The same picture with half as many texels each way.
Raster Halved(const Raster& picture);
