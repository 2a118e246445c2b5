// Text on a node. Markup: <color=#RRGGBB>, <size=48>, <size=120%>, <b>, <sprite=icons/gem>, <sprite=0>, and their ends.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/paint/Fonts.h"
#include "platform/paint/Painter.h"
#include "platform/paint/TextLayout.h"
#include "platform/paint/Visible.h"

namespace tumbro {

class Label : public Visible {
 public:
  // Plain: running text on paper. Outlined: titles, numbers, buttons. Shout: four steps, over the board.
  enum class Style { Plain, Outlined, Shout };

  std::string text;
  std::string key;  // instead of `text`: from the texts of the player's language
  float size = 38;  // art pixels
  Style style = Style::Outlined;
  Colour line{.353f, .165f, .063f, 1};  // the outline's tone
  Colour shadow{0, 0, 0, 0};            // below an outlined text; invisible: as `line`
  Colour light;                         // Shout: the face's upper end, `colour` being the lower
  Align align = Align::Centre;          // Left: where the player's language begins to read
  VerticalAlign vertical = VerticalAlign::Middle;
  bool wrap = false;                              // breaks lines at the node's width
  bool shrink = true;                             // fits the node's box: down to 80%, then breaks the line
  float spacing = 0;                              // between letters, as a share of the size, besides the style's own
  float lineSpacing = 1;                          // times the font's own line height
  std::vector<std::string> sprites{"icons/gem"};  // what <sprite=0>, <sprite=1>… mean
  std::string language;                           // whose shapes the letters have; empty: the player's
  float unit = 0;                                 // art pixels per local unit; 0: 1 on canvases, 104 on the board

  static Type Describe();

  void SetText(std::string newText);
  const std::string& ShownText();     // with its markup, in the player's language
  const TextLayout& Layout();         // up to date, for the node as it stands
  Vec2 NaturalSize(float width = 0);  // in local units, with lines broken at that width if there is one
  Vec2 Caret(size_t letter);          // local: the baseline before that byte of the text without markup
  Box Written();                      // local: from the capitals of the first line to the foot of the last

  void Paint(Painter&, const Look&) override;

 private:
  // What the arranged glyphs were made from…
  struct Source {
    std::string text;
    TextStyle style;
    Vec2 room;
    bool wrap = false, shrink = false;
    int faces = -1;
    bool operator==(const Source&) const = default;
  };
  // …and the ready triangles.
  struct Dress {
    Style style{};
    Colour colour, line, shadow, light;
    Vec2 origin;
    float unit = 0, zoom = 0;
    int pictures = -1;
    bool operator==(const Dress&) const = default;
  };
  struct Layer {
    float stroke, down;  // as shares of the size
    Colour top, bottom;
    bool face = false;
  };
  struct Part {
    int page;
    size_t first, count;
  };

  Align AlignNow() const;
  TextStyle StyleNow() const;
  float UnitHere() const;
  void Arrange(Vec2 room);
  Vec2 Origin(const Box& local, float unit) const;
  float ChooseZoom(float now, const Painter&, const Look&, float unit);
  void Build();
  void AddLayer(const Layer&);
  void AddGlyph(const Layer&, const TextLayout::Glyph&, const Fonts::Glyph&);

  std::string translated_;
  std::string translatedKey_;
  int translatedIn_ = -1;
  TextLayout layout_;
  Source source_;
  Dress dress_;
  std::vector<Painter::Corner> corners_;
  std::vector<Part> parts_;
  float lastZoom_ = 0;
  int stillFrames_ = 0;
  Vec2 lastPixel_{-1e9f, 0};
};
inline auto Names(Label::Style*) {
  return std::array{"Plain", "Outlined", "Shout"};
}

}  // namespace tumbro
