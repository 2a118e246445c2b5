// Draws an SVG as a square icon:  tumbro-icon PICTURE.svg ICON.png WIDTH

#include <cairo.h>
#include <librsvg/rsvg.h>

#include <cstdlib>
#include <iostream>

int main(int count, char** arguments) {
  if (count != 4) {
    std::cerr << "tumbro-icon PICTURE.svg ICON.png WIDTH\n";
    return 2;
  }
  int width = std::atoi(arguments[3]);
  GError* error = nullptr;
  RsvgHandle* picture = rsvg_handle_new_from_file(arguments[1], &error);
  cairo_surface_t* icon = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, width);
  cairo_t* pen = cairo_create(icon);
  // librsvg keeps the proportions: at width 64, a picture of 200 by 100 covers 64 by 32 of the
  // square.
  RsvgRectangle whole{0, 0, double(width), double(width)};
  // The first step that fails skips the rest. Loading and rendering set error, so a failure
  // without one came from writing the file.
  bool drawn = picture && rsvg_handle_render_document(picture, pen, &whole, &error) &&
               cairo_surface_write_to_png(icon, arguments[2]) == CAIRO_STATUS_SUCCESS;
  if (!drawn) std::cerr << arguments[1] << ": " << (error ? error->message : "can't write the icon") << '\n';
  return drawn ? 0 : 1;
}
