#include "packing/Svg.h"

#include <memory>

#include <cairo.h>
#include <librsvg/rsvg.h>

#include "engine/base/Log.h"

namespace {

using Drawing = std::unique_ptr<RsvgHandle, decltype(&g_object_unref)>;

Drawing Open(std::string_view svg) {
  GError* error = nullptr;
  Drawing drawing(rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error),
                  g_object_unref);
  if (error) {
    Log::Error("SVG: {}", error->message);
    g_error_free(error);
  }
  return drawing;
}

// From cairo's colours, multiplied by alpha and in the order of an integer.
Image FromCairo(cairo_surface_t* surface, int width, int height) {
  Image image(width, height);
  for (int y = 0; y < height; ++y) {
    auto* row = cairo_image_surface_get_data(surface) + size_t(y) * cairo_image_surface_get_stride(surface);
    for (int x = 0; x < width; ++x) {
      uint32_t pixel = reinterpret_cast<uint32_t*>(row)[x], alpha = pixel >> 24;
      auto* to = image.At(x, y);
      for (int channel = 0; alpha && channel < 3; ++channel) {
        uint32_t value = pixel >> (16 - 8 * channel) & 255;
        to[channel] = uint8_t(std::min<uint32_t>(255, (value * 255 + alpha / 2) / alpha));
      }
      to[3] = uint8_t(alpha);
    }
  }
  return image;
}

}  // namespace

Vector2 SizeOfSvg(std::string_view svg) {
  auto drawing = Open(svg);
  if (!drawing) return {};
  double width = 0, height = 0;
  if (rsvg_handle_get_intrinsic_size_in_pixels(drawing.get(), &width, &height))
    return {float(width), float(height)};
  RsvgRectangle viewBox{};
  rsvg_handle_get_intrinsic_dimensions(drawing.get(), nullptr, nullptr, nullptr, nullptr, nullptr, &viewBox);
  return {float(viewBox.width), float(viewBox.height)};
}

Image DrawSvg(std::string_view svg, Vector2 pixels) {
  auto drawing = Open(svg);
  if (!drawing) return {};
  int width = int(std::round(pixels.x)), height = int(std::round(pixels.y));
  auto* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height);
  auto* canvas = cairo_create(surface);
  RsvgRectangle place{0, 0, double(width), double(height)};
  rsvg_handle_render_document(drawing.get(), canvas, &place, nullptr);
  cairo_surface_flush(surface);
  Image image = FromCairo(surface, width, height);
  cairo_destroy(canvas);
  cairo_surface_destroy(surface);
  return image;
}
