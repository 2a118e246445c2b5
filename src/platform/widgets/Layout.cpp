/*
 * Arranges a node's children in lines or grids, and skips the work while a hash of what matters is
 * unchanged. Arrange compares State with seen_, gathers the items, lets the derived Order find
 * corners and the total, then writes anchors and positions and stores a new hash. Nested layouts
 * are arranged on the way, so that a parent measures sizes that are up to date. A field that
 * influences Order must also be in Settings, or changing it shows no effect until something else
 * changes.
 */
#include "platform/widgets/Layout.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <functional>
#include <string>

#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/paint/Mirroring.h"

namespace tumbro {

// The old sum is mixed into each step, so order counts: children that swap places give another
// sum.
static void Stir(uint64_t& sum, uint64_t value) {
  sum = (std::rotl(sum, 5) ^ value) * 0x9E3779B97F4A7C15u;
}
static void Stir(uint64_t& sum, float value) {
  Stir(sum, uint64_t(std::bit_cast<uint32_t>(value)));
}
static void Stir(uint64_t& sum, Vec2 value) {
  Stir(sum, uint64_t(std::bit_cast<uint32_t>(value.x)) << 32 | std::bit_cast<uint32_t>(value.y));
}

// Whatever a node's own size depends on: cheaper than measuring a text every frame.
static void StirLooks(uint64_t& sum, Node& node) {
  Stir(sum, node.place.size);
  // With both sides given, the picture or text has no say in the size.
  if (node.place.size.x > 0 && node.place.size.y > 0) return;
  if (auto* image = node.Get<Image>()) {
    Stir(sum, uint64_t(std::hash<std::string>()(image->sprite)));
  } else if (auto* label = node.Get<Label>()) {
    Stir(sum, uint64_t(std::hash<std::string>()(label->ShownText())));
    Stir(sum, label->size);
  }
}

// A side of 0 or less counts as unset. A wrapping label of {200, 0} keeps its 200 and gets the
// height its text needs at that width.
Vec2 Layout::SizeOf(Node& node) {
  Vec2 size = node.place.size;
  if (size.x > 0 && size.y > 0) return size;
  Vec2 natural;
  if (auto* image = node.Get<Image>(); image && !image->sprite.empty()) {
    natural = image->NaturalSize();
  } else if (auto* label = node.Get<Label>()) {
    natural = label->NaturalSize(label->wrap ? size.x : 0);
  }
  return {size.x > 0 ? size.x : natural.x, size.y > 0 ? size.y : natural.y};
}

Vec2 Layout::Shown(Node& node) {
  Vec2 scale = node.place.scale;
  // A child mirrored by a negative scale still takes up its room.
  return SizeOf(node) * Vec2{std::abs(scale.x), std::abs(scale.y)};
}

// What fills its parent both ways is a background: it stays.
static bool IsArranged(const Node& child) {
  bool fills = child.place.anchorMin == Vec2{0, 0} && child.place.anchorMax == Vec2{1, 1};
  return child.Active() && !child.Doomed() && !fills;
}

void Layout::ArrangeOn(Node& node) {
  if (auto* layout = node.Get<Layout>(); layout && layout->Running()) layout->Arrange();
}

void Layout::Arrange() {
  Arrange(node->Extent());
}

void Layout::BecameEnabled() {
  // Forgets the last state, so that the children are placed anew even if nothing has changed
  // since.
  seen_ = 0;
  Arrange();
}

void Layout::Inherit(Look& look) {
  // Works with the extent handed down, and hands on the one after fitting.
  look.placement.extent = Arrange(look.placement.extent);
}

void Layout::Item::Set(float Vec2::*side, float length) {
  Place& place = node->place;
  // A picture has its own size on both sides or on none; a text's height follows its width.
  if (place.size.x <= 0 && place.size.y <= 0 && node->Get<Image>()) place.size = SizeOf(*node);
  // Lengths are meant as shown, so the box is divided by the scale: 100 at scale .5 needs a size
  // of 200.
  float scale = std::abs(place.scale.*side);
  place.size.*side = scale > 0 ? length / scale : 0;
  // Measured again, as a text's height may have changed with its width.
  size = Shown(*node);
}

std::vector<Layout::Item> Layout::Items() const {
  std::vector<Item> items;
  for (auto& child : node->Children()) {
    if (!IsArranged(*child)) continue;
    ArrangeOn(*child);
    items.push_back({child.get(), Shown(*child), {}});
  }
  return items;
}

uint64_t Layout::State(Vec2 extent) const {
  uint64_t sum = Settings();
  for (float value : {left, right, top, bottom, float(fitWidth), float(fitHeight)}) Stir(sum, value);
  Stir(sum, align);
  Stir(sum, extent);
  for (auto& child : node->Children()) {
    if (!IsArranged(*child)) continue;
    // May resize the child, so it comes before the child's looks are hashed.
    ArrangeOn(*child);
    // The address stands for the child itself: replacing one counts as a change. Its position and
    // scale are left out, so animating them starts no new arrangement.
    Stir(sum, uint64_t(std::bit_cast<uintptr_t>(child.get())));
    StirLooks(sum, *child);
    Stir(sum, child->place.pivot);
  }
  return sum;
}

Vec2 Layout::Arrange(Vec2 extent) {
  if (State(extent) == seen_) return extent;
  auto items = Items();
  Vec2 edges{left + right, top + bottom};
  // Without room each item shows what it needs by itself, even if it was stretched before.
  Vec2 total = Order(items, {fitWidth ? 0 : extent.x - edges.x, fitHeight ? 0 : extent.y - edges.y});
  Vec2 fitting{fitWidth ? total.x + edges.x : extent.x, fitHeight ? total.y + edges.y : extent.y};
  // The anchors may add to the extent, so size takes the difference only.
  node->place.size += fitting - extent;
  extent = fitting;
  // The first pass had no room on a fitted side, so its corners are off: a total of 300 aligned at
  // .5 began at -150. With the final room it begins at 0.
  if (fitWidth || fitHeight) Order(items, extent - edges);
  for (Item& item : items) {
    Place& place = item.node->place;
    place.anchorMin = place.anchorMax = {0, 0};
    Vec2 corner = Vec2{left, bottom} + item.corner;
    // Keeps the same distance from the right edge instead: in 400, a corner at 20 with a width of
    // 100 goes to 280.
    if (Mirroring::Concerns(*node)) corner.x = extent.x - corner.x - item.size.x;
    place.position = corner + item.size * place.pivot;
  }
  // Hashed anew, because arranging may have changed sizes and the extent. With the first hash the
  // next frame would do it all again.
  seen_ = State(extent);
  return extent;
}

static std::vector<Field> LayoutFields() {
  return {Field("left", &Layout::left),          Field("right", &Layout::right), Field("top", &Layout::top),
          Field("bottom", &Layout::bottom),      Field("align", &Layout::align), Field("fitWidth", &Layout::fitWidth),
          Field("fitHeight", &Layout::fitHeight)};
}

static std::vector<Field> With(std::vector<Field> more) {
  auto fields = LayoutFields();
  fields.insert(fields.end(), more.begin(), more.end());
  return fields;
}

template <bool upright>
Type Line<upright>::Describe() {
  return Described<Line>(
      upright ? "Column" : "Row",
      With({Field("spacing", &Line::spacing), Field("spread", &Line::spread), Field("share", &Line::share),
            Field("stretch", &Line::stretch), Field("squeeze", &Line::squeeze)}));
}

template <bool upright>
uint64_t Line<upright>::Settings() const {
  uint64_t sum = 0;
  for (float value : {spacing, spread, float(share), float(stretch), float(squeeze)}) Stir(sum, value);
  return sum;
}

// One factor for all: 500 needed in a room of 400 gives .8. SizeOf leaves the scale out, so
// repeated passes don't shrink further; the children's own scale is overwritten. Without room the
// factor is 1.
template <bool upright>
void Line<upright>::Squeeze(std::vector<Item>& items, float room) const {
  float Vec2::*along = upright ? &Vec2::y : &Vec2::x;
  float needed = 0;
  for (Item& item : items) needed += SizeOf(*item.node).*along;
  float scale = needed > room && room > 0 ? room / needed : 1;
  for (Item& item : items) {
    item.node->place.scale = {scale, scale};
    item.size = SizeOf(*item.node) * scale;
  }
}

template <bool upright>
Vec2 Line<upright>::Order(std::vector<Item>& items, Vec2 room) const {
  if (items.empty()) return {};
  float Vec2::*along = upright ? &Vec2::y : &Vec2::x;
  float Vec2::*across = upright ? &Vec2::x : &Vec2::y;
  float gaps = spacing * float(items.size() - 1);
  // Gaps keep their length; only the children shrink.
  if (squeeze) Squeeze(items, room.*along - gaps);
  Vec2 total;
  for (Item& item : items) {
    if (stretch) item.Set(across, room.*across);
    // Three children in 320 with two gaps of 10 get 100 each.
    if (share) item.Set(along, std::max(0.f, (room.*along - gaps) / float(items.size())));
    total.*along += item.size.*along;
    total.*across = std::max(total.*across, item.size.*across);
  }
  total.*along += gaps;
  // Divided by the items, not the gaps, so a part stays free for align: room 400, total 300 and 4
  // items give 25 more in each of three gaps and leave 25.
  float more = std::clamp((room.*along - total.*along) / float(items.size()), 0.f, spread);
  total.*along += more * float(items.size() - 1);
  float start = (room.*along - total.*along) * (align.*along);
  // A column begins at its upper end. Each item steps down by its own length before it takes its
  // corner, which is the lower one.
  if (upright) start += total.*along;
  for (Item& item : items) {
    if (upright) start -= item.size.*along;
    item.corner.*along = start;
    item.corner.*across = (room.*across - item.size.*across) * (align.*across);
    start += upright ? -spacing - more : item.size.*along + spacing + more;
  }
  return total;
}

// The members are defined here and not in the header, so both instances must be made here.
template class Line<false>;
template class Line<true>;

Type Grid::Describe() {
  return Described<Grid>(
      "Grid", With({Field("cell", &Grid::cell), Field("spacing", &Grid::spacing), Field("columns", &Grid::columns),
                    Field("stretch", &Grid::stretch), Field("centred", &Grid::centred)}));
}

uint64_t Grid::Settings() const {
  uint64_t sum = 0;
  for (float value : {cell.x, cell.y, spacing.x, spacing.y, float(columns), float(stretch), float(centred)})
    Stir(sum, value);
  return sum;
}

Vec2 Grid::Order(std::vector<Item>& items, Vec2 room) const {
  if (items.empty()) return {};
  Vec2 size = cell;
  for (Item& item : items) {
    if (cell.x <= 0) size.x = std::max(size.x, item.size.x);
    if (cell.y <= 0) size.y = std::max(size.y, item.size.y);
  }
  int count = int(items.size());
  int across = columns;
  // n cells have n - 1 gaps, so one gap is added to the room: 320 with cells of 100 and gaps of 10
  // gives 330 / 110 = 3. The .001 keeps a rounding error from costing a column.
  if (across <= 0) across = size.x + spacing.x > 0 ? int((room.x + spacing.x) / (size.x + spacing.x) + .001f) : count;
  across = std::clamp(across, 1, count);
  // Rounds up: 7 items in 3 columns need 3 rows.
  int down = (count + across - 1) / across;
  Vec2 step = size + spacing;
  Vec2 total = step * Vec2{float(across), float(down)} - spacing;
  Vec2 origin = (room - total) * align;
  // 7 items in 3 columns leave 2 cells free, so the last row moves right by one step.
  float missing = centred ? float(across * down - count) * step.x : 0;  // in the last row
  for (int i = 0; i < count; ++i) {
    Item& item = items[i];
    if (stretch) item.Set(&Vec2::x, size.x), item.Set(&Vec2::y, size.y);
    // Rows are filled from the top but corners count from the bottom, so row 0 lies highest.
    Vec2 corner = origin + step * Vec2{float(i % across), float(down - 1 - i / across)};
    if (i / across == down - 1) corner.x += missing / 2;
    item.corner = corner + (size - item.size) / 2;
  }
  return total;
}

}  // namespace tumbro
