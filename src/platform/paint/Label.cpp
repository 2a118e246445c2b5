/*
 * Turns text into coloured quads in two kept stages. Arrange lays out the glyphs and repeats that
 * only when text, style, room or faces differ from the last Source; Build makes the corners from
 * that layout and repeats it only when the Dress differs. Paint runs both, then sends the letters
 * page by page and the inline sprites after them. Layout, Caret and Written share the same kept
 * layout. Inside, lengths are art pixels with y upwards; dividing by the unit makes them local.
 */
#include "platform/paint/Label.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/paint/Canvas.h"

namespace tumbro {

namespace {

constexpr Colour ink{.169f, .082f, .282f, 1}, cream{1, .953f, .839f, 1};
// How far outlines reach, as shares of the size.
constexpr float plainFace = .015f, face = .0275f, boldFace = .02f, outline = .125f, outlineDown = .07f;
constexpr float airy = 1.12f;  // between lines of running text, if there is room
constexpr float shoutInk = .25f, shoutCream = .175f, shoutLine = .085f;

Colour Opaque(const Colour& colour) {
  return colour.WithAlpha(1);
}

}  // namespace

Type Label::Describe() {
  return Described<Label>(
      "Label",
      {Field("text", &Label::text), Field("key", &Label::key), Field("size", &Label::size),
       Field("style", &Label::style), Field("line", &Label::line), Field("shadow", &Label::shadow),
       Field("light", &Label::light), Field("align", &Label::align), Field("vertical", &Label::vertical),
       Field("wrap", &Label::wrap), Field("shrink", &Label::shrink), Field("spacing", &Label::spacing),
       Field("lineSpacing", &Label::lineSpacing), Field("sprites", &Label::sprites),
       Field("language", &Label::language), Field("unit", &Label::unit)},
      {Operation("SetText", &Label::SetText)}, TypeOf<Visible>());
}

void Label::SetText(std::string newText) {
  text = std::move(newText);
  // A key would win over the text in ShownText.
  key.clear();
}

const std::string& Label::ShownText() {
  if (key.empty()) return text;
  int language = The<Fonts>().FacesLife();
  // The number from FacesLife serves as the mark of the language: the translation is fetched again
  // when it or the key changes.
  if (translatedIn_ != language || translatedKey_ != key) {
    translated_ = Texts::Get(key);
    translatedKey_ = key;
    translatedIn_ = language;
  }
  return translated_;
}

Align Label::AlignNow() const {
  if (align == Align::Centre || !The<Texts>().RightToLeft()) return align;
  return align == Align::Left ? Align::Right : Align::Left;
}

TextStyle Label::StyleNow() const {
  if (style == Style::Plain) return {size, spacing, lineSpacing * airy, AlignNow(), sprites, language};
  return {size, spacing + .02f, lineSpacing, AlignNow(), sprites, language};
}

float Label::UnitHere() const {
  return unit > 0 ? unit : node->GetInParents<Canvas>() ? 1.f : 104.f;
}

void Label::Arrange(Vec2 room) {
  Source now{ShownText(), StyleNow(), room, wrap, shrink, The<Fonts>().FacesLife()};
  if (now == source_) return;
  source_ = std::move(now);
  layout_ = shrink ? TextLayout::Fit(source_.text, source_.style, room, wrap)
                   : TextLayout::Arrange(source_.text, source_.style, wrap ? room.x : 0);
  // Makes the next comparison in Paint fail, so that the corners are rebuilt from the new layout
  // even if nothing else changed. The zoom is left alone because ChooseZoom still reads it.
  dress_.pictures = -1;
}

const TextLayout& Label::Layout() {
  Arrange(node->Extent() * UnitHere());
  return layout_;
}

Vec2 Label::NaturalSize(float width) {
  float here = UnitHere();
  // Laid out afresh at each call, without shrinking, and leaves the kept layout untouched.
  return TextLayout::Arrange(ShownText(), StyleNow(), width * here).size / here;
}

Vec2 Label::Caret(size_t letter) {
  // Has to come before Origin, which reads the kept layout.
  const TextLayout& layout = Layout();
  float here = UnitHere();
  return (Origin(Node::LocalBox(node->Extent(), node->place.pivot), here) + layout.Caret(letter)) / here;
}

Box Label::Written() {
  const TextLayout& layout = Layout();
  float here = UnitHere();
  Vec2 corner = Origin(Node::LocalBox(node->Extent(), node->place.pivot), here);
  return {corner.x / here, (corner.y + layout.lastBaseline) / here, (corner.x + layout.size.x) / here,
          (corner.y + layout.capTop) / here};
}

// Where the text's upper left corner goes, in art pixels. Capitals look centred, not lines.
Vec2 Label::Origin(const Box& local, float here) const {
  Vec2 at{local.left * here, local.top * here};
  Align now = AlignNow();
  if (now == Align::Centre) at.x = (local.left + local.right) / 2 * here - layout_.size.x / 2;
  if (now == Align::Right) at.x = local.right * here - layout_.size.x;
  if (vertical == VerticalAlign::Middle) {
    // Both heights count from the text's upper edge, downwards being negative. With capTop -10,
    // lastBaseline -40 and the middle at 0, the corner goes to 25, so the writing spans 15 to -15.
    at.y = (local.top + local.bottom) / 2 * here - (layout_.capTop + layout_.lastBaseline) / 2;
  }
  if (vertical == VerticalAlign::Bottom) at.y = local.bottom * here + layout_.size.y;
  return at;
}

// Pixels an art pixel takes in the glyphs' pictures. They are made for the place of rest; while the label is being
// scaled they stay, and after it has stood still for some frames they are made anew.
float Label::ChooseZoom(float now, const Painter& painter, const Look& look, float here) {
  constexpr int patience = 6;
  float made = dress_.zoom;
  // Zero means that nothing was built yet. The first pictures are made for the canvas's own scale
  // and not for the current one, so a label that appears while growing starts with its final
  // pictures.
  if (made == 0) {
    auto* canvas = node->GetInParents<Canvas>();
    made = canvas ? canvas->PixelsPerUnit() / here : painter.PixelsPerUnit() / here;
    bool inPixels = !canvas && look.unit == 1;  // on a land that is scaled as a whole
    if (inPixels) made = now;
  }
  // Counts frames in a row whose zoom differs from the one before by less than a thousandth; one
  // larger step starts the count again.
  stillFrames_ = std::abs(now - lastZoom_) < .001f * now ? stillFrames_ + 1 : 0;
  lastZoom_ = now;
  bool off = std::abs(now - made) > .01f * made;
  // Pictures made for zoom 2 stay at 2.01, which is within one percent. At 2.5 they are replaced
  // once six frames in a row have kept that zoom.
  return off && stillFrames_ >= patience ? now : made;
}

void Label::Paint(Painter& painter, const Look& look) {
  if (colour.a <= 0 || ShownText().empty()) return;
  float here = unit > 0 ? unit : look.unit;
  Arrange(look.placement.extent * here);
  // Screen pixels for one art pixel: 52 pixels per unit, a scale of 1 and 104 art pixels per unit
  // give 0.5.
  float zoom = painter.PixelsPerUnit() * look.placement.toWorld.ScaleY() / here;
  Dress now{style,
            Opaque(colour),
            line,
            shadow.a > 0 ? shadow : line,
            light,
            Origin(look.LocalBox(), here),
            here,
            ChooseZoom(zoom, painter, look, here),
            The<Fonts>().PicturesLife()};
  if (!(now == dress_)) {
    dress_ = now;
    Build();
  }
  Look shown = look;
  Matrix& toWorld = shown.placement.toWorld;
  Vec2 pixel = painter.ToPixels({toWorld.x, toWorld.y});
  // The first frame counts as still, as lastPixel_ starts far outside. A moving label isn't
  // snapped, or it would jerk from pixel to pixel.
  bool still = lastPixel_.x < -1e8f || lastPixel_ == pixel;
  lastPixel_ = pixel;
  if (still && toWorld.b == 0) {  // on whole pixels it is sharpest
    Vec2 off = pixel - Vec2{std::round(pixel.x), std::round(pixel.y)};
    toWorld.x -= off.x / painter.PixelsPerUnit();
    // The sign differs from x because pixels count downwards and the world upwards. At pixel
    // (10.3, 20.4) the label moves 0.3 to the left and 0.4 up.
    toWorld.y += off.y / painter.PixelsPerUnit();
  }
  Colour fade = Colour{}.WithAlpha(colour.a);
  for (const Part& part : parts_) painter.Quads(shown, {&corners_[part.first], part.count}, part.page, fade);
  for (const TextLayout::Glyph& glyph : layout_.glyphs) {
    if (!glyph.sprite) continue;
    Vec2 corner = (dress_.origin + glyph.at) / here;
    // The sprite gets the glyph's height and keeps its ratio: 60x40 at size 20 becomes 30x20 art
    // pixels.
    Vec2 extent = glyph.sprite->size * (glyph.size / glyph.sprite->size.y / here);
    painter.Quad(shown, {corner.x, corner.y, corner.x + extent.x, corner.y + extent.y}, *glyph.sprite, fade);
  }
}

// Layers are added from back to front, the widest outline first, since later corners cover earlier
// ones.
void Label::Build() {
  corners_.clear();
  parts_.clear();
  switch (dress_.style) {
    case Style::Plain:
      AddLayer({plainFace, 0, dress_.colour, dress_.colour, true});
      break;
    case Style::Outlined:
      AddLayer({outline, outlineDown, dress_.shadow, dress_.shadow});
      AddLayer({outline, 0, dress_.line, dress_.line});
      AddLayer({face, 0, dress_.colour, dress_.colour, true});
      break;
    case Style::Shout:
      AddLayer({shoutInk, 0, ink, ink});
      AddLayer({shoutCream, 0, cream, cream});
      AddLayer({shoutLine, 0, dress_.line, dress_.line});
      AddLayer({face, 0, dress_.light, dress_.colour, true});
      break;
  }
}

void Label::AddLayer(const Layer& layer) {
  struct Shown {
    const TextLayout::Glyph* glyph;
    Fonts::Glyph picture;
  };
  auto& fonts = The<Fonts>();
  float zoom = dress_.zoom;
  std::vector<Shown> all;
  for (const TextLayout::Glyph& glyph : layout_.glyphs) {
    if (glyph.sprite) continue;
    float pixels = std::round(glyph.size * zoom * 4) / 4;         // shrunken texts share pictures
    float fat = layer.face && glyph.face > 0 ? 0 : layer.stroke;  // the other faces are heavy enough
    float stroke = fat + (glyph.bold ? boldFace : 0);
    Shown shown{&glyph, fonts.Picture(glyph.face, glyph.index, pixels, stroke * pixels)};
    // A negative page means there is no picture to draw.
    if (shown.picture.page >= 0) all.push_back(shown);
  }
  // Brings glyphs of one page together so that they share a part. Sorting stays within the layer,
  // so a face can't slip below its outline.
  std::stable_sort(all.begin(), all.end(), [](auto& a, auto& b) { return a.picture.page < b.picture.page; });
  for (auto& [glyph, picture] : all) {
    // A layer that begins on the page where the last one ended continues its part.
    if (parts_.empty() || parts_.back().page != picture.page) parts_.push_back({picture.page, corners_.size(), 0});
    AddGlyph(layer, *glyph, picture);
    parts_.back().count += 4;
  }
}

void Label::AddGlyph(const Layer& layer, const TextLayout::Glyph& glyph, const Fonts::Glyph& picture) {
  float zoom = dress_.zoom;
  float capitals = The<Fonts>().CapHeight() * glyph.size * zoom;
  Vec2 at = (dress_.origin + glyph.at - Vec2{0, layer.down * glyph.size}) * zoom;
  // Whole pixels at the chosen zoom, so that the glyph's picture isn't blurred by lying between
  // them.
  at = {std::round(at.x), std::round(at.y)};
  auto add = [&](float x, float y, float u, float v) {
    Colour shade =
        layer.face && glyph.coloured ? glyph.colour : Mix(layer.bottom, layer.top, std::clamp(y / capitals, 0.f, 1.f));
    corners_.push_back({(at + Vec2{x, y}) / (zoom * dress_.unit), u, v, shade});
  };
  const Box& box = picture.box;
  add(box.left, box.bottom, picture.u0, picture.v1);
  add(box.right, box.bottom, picture.u1, picture.v1);
  add(box.right, box.top, picture.u1, picture.v0);
  add(box.left, box.top, picture.u0, picture.v0);
}

}  // namespace tumbro
