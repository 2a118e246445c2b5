/*
 * Scrolls content by finger, wheel or page, by changing the content's position. Along measures
 * view and content in the view's own coordinates, and MoveTo shifts the content until its low edge
 * is where it is wanted. While a finger holds it, Update only measures the velocity; afterwards
 * Step lets it roll, spring back or glide to a goal. Once both axes are still, resting_ saves the
 * work, so whatever sets a goal or leaves a velocity must clear it. start_ holds the first
 * position until Begin has placed it.
 */
#include "platform/widgets/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/widgets/Layout.h"

namespace tumbro {

constexpr float slowing = 2;     // a second: rolls on for about half a second's way
constexpr float stiffness = 12;  // a second: how fast it comes back or glides
constexpr float give = .55f;     // how readily it lets itself be pulled beyond its ends

Type ScrollView::Describe() {
  return Described<ScrollView>(
      "ScrollView",
      {Field("content", &ScrollView::content), Field("horizontal", &ScrollView::horizontal),
       Field("vertical", &ScrollView::vertical), Field("inertia", &ScrollView::inertia),
       Field("elastic", &ScrollView::elastic), Field("pages", &ScrollView::pages), Field("page", &ScrollView::page),
       Field("pageChanged", &ScrollView::pageChanged)},
      {Operation("SetVertical", &ScrollView::SetVertical), Operation("SetHorizontal", &ScrollView::SetHorizontal),
       Operation("ShowPage", &ScrollView::ShowPage), Operation("JumpToPage", &ScrollView::JumpToPage),
       Operation("Stop", &ScrollView::Stop), Operation("LetGo", &ScrollView::LetGo)},
      TypeOf<Touchable>());
}

// The top, and the side where reading begins.
float ScrollView::Beginning(Direction direction) {
  return direction == Upright || The<Texts>().RightToLeft() ? 1 : 0;
}

// Content that fits stays there.
float ScrollView::Span::Position(Direction direction) const {
  // With an excess of 200, a low at viewLow gives 0 and one 200 below it gives 1. Values outside 0
  // to 1 mean that it was pulled beyond an end.
  return Excess() > 0 ? (viewLow - low) / Excess() : Beginning(direction);
}

float ScrollView::Span::LowAt(float position, Direction direction) const {
  return viewLow - (Excess() > 0 ? position : Beginning(direction)) * Excess();
}

float ScrollView::Span::Rest(Direction direction) const {
  // The nearest low within the ends: with viewLow 0 and an excess of 200, a low of 20 is position
  // -.1, which becomes 0.
  return LowAt(std::clamp(Position(direction), 0.f, 1.f), direction);
}

Node* ScrollView::Content() const {
  // The first child serves when none is named. Null when there is neither.
  if (Node* named = content.Get()) return named;
  return node->Children().empty() ? nullptr : node->Children().front().get();
}

ScrollView::Span ScrollView::Along(Direction direction) const {
  Box view = Node::LocalBox(node->Extent(), node->place.pivot);
  Node* inner = Content();
  if (!inner) return {0, 0, 0, 0};
  // Arranged first, as a fitting layout may change the size that is measured below.
  Layout::ArrangeOn(*inner);
  Placement placed = inner->Placed();
  Matrix local = node->ToWorld().Inverse() * placed.toWorld;
  Box box = Node::LocalBox(placed.extent, inner->place.pivot);
  if (direction == Across) {
    return {view.left, view.Width(), local.x + local.a * box.left, local.a * box.Width()};
  }
  return {view.bottom, view.Height(), local.y + local.d * box.bottom, local.d * box.Height()};
}

void ScrollView::MoveTo(Direction direction, float low) {
  Node* inner = Content();
  if (!inner) return;
  // Measured in the view's units but added to the position as it is, so nothing between view and
  // content may be scaled.
  float way = low - Along(direction).low;
  (direction == Upright ? inner->place.position.y : inner->place.position.x) += way;
}

Vec2 ScrollView::Position() const {
  if (start_) return *start_;
  float across = Along(Across).Position(Across);
  // To callers, 0 across is where reading begins, so it is turned round for right-to-left texts.
  // Place turns it back.
  return {Beginning(Across) == 1 ? 1 - across : across, Along(Upright).Position(Upright)};
}

void ScrollView::SetPosition(Vec2 position) {
  // Kept as well, because Begin will place start_ once more.
  if (start_) start_ = position;
  Place(position);
}

void ScrollView::Place(Vec2 position) {
  Stop();
  if (Beginning(Across) == 1) position.x = 1 - position.x;
  MoveTo(Across, Along(Across).LowAt(position.x, Across));
  MoveTo(Upright, Along(Upright).LowAt(position.y, Upright));
  resting_ = false;
}

void ScrollView::Stop() {
  for (Axis& axis : axes_) {
    axis.velocity = axis.dragged = 0;
    axis.goal.reset();
  }
  // A drag that goes on after this pulls from where the content is now.
  for (Direction direction : {Across, Upright}) axes_[direction].wanted = Along(direction).low;
}

void ScrollView::LetGo() {
  The<Pointers>().LetGo(*this);
}

std::vector<Node*> ScrollView::Pages() const {
  std::vector<Node*> found;
  Node* inner = Content();
  if (!inner) return found;
  for (auto& child : inner->Children()) {
    if (child->Active() && !child->Doomed()) found.push_back(child.get());
  }
  return found;
}

int ScrollView::PageCount() const {
  return int(Pages().size());
}

// The low that brings the page's middle to the view's. With low -100, the page's middle at 250 and
// a view from 0 to 100 it is -100 + 50 - 250 = -300. It isn't held within the ends.
float ScrollView::LowFor(int wanted) const {
  auto all = Pages();
  Direction direction = PageDirection();
  Span span = Along(direction);
  if (all.empty()) return span.low;
  const Node& shown = *all[std::clamp(wanted, 0, int(all.size()) - 1)];
  Placement placed = shown.Placed();
  Vec2 middle =
      node->ToWorld().Inverse() * (placed.toWorld * Node::LocalBox(placed.extent, shown.place.pivot).Centre());
  return span.low + span.viewLow + span.viewSize / 2 - (direction == Upright ? middle.y : middle.x);
}

void ScrollView::ChangePage(int next) {
  next = std::clamp(next, 0, std::max(0, PageCount() - 1));
  if (page == next) return;
  page = next;
  // Copies, since a listener may change the lists while they are run through.
  auto wired = pageChanged;
  auto added = onPageChange;
  for (auto& action : wired) node->world.Guard(*this, "pageChanged", action);
  for (auto& listener : added) node->world.Guard(*this, "onPageChange", [&] { listener(next); });
}

void ScrollView::ShowPage(int next) {
  ChangePage(next);
  // Uses page, not next: it is clamped, and a listener may have turned the page again.
  axes_[PageDirection()].goal = LowFor(page);
  resting_ = false;
}

void ScrollView::JumpToPage(int next) {
  ChangePage(next);
  Stop();
  MoveTo(PageDirection(), LowFor(page));
}

void ScrollView::PickPage() {
  float velocity = axes_[PageDirection()].velocity;
  Span span = Along(PageDirection());
  int nearest = page;
  float least = 1e9f;
  for (int i = 0, count = PageCount(); i < count; ++i) {
    // Measured from where the content would be in .15 seconds at this speed, so a moderate swing
    // already favours the next page.
    float away = std::abs(LowFor(i) - span.low - velocity * .15f);
    if (away < least) least = away, nearest = i;
  }
  // A flick always turns the page. Content moves against the order of the pages when they stand from left to right.
  if (nearest == page && std::abs(velocity) > span.viewSize / 2) {
    // LowFor clamps its page, so on the last one the first comparison finds no difference and the
    // second decides. From left to right forward is -1, and a negative velocity leads to page + 1.
    int forward = LowFor(page + 1) < LowFor(page) || LowFor(page - 1) > LowFor(page) ? -1 : 1;
    nearest = page + (velocity > 0 ? forward : -forward);
  }
  ShowPage(nearest);
}

void ScrollView::Pressed(const Pointer& pointer) {
  Stop();
  held_ = true;
  grip_ = node->ToWorld().Inverse() * pointer.world;
  for (Direction direction : {Across, Upright}) {
    // Where the finger must have pulled it for the content to be here.
    Span span = Along(direction);
    float rest = span.Rest(direction);
    // Stays short of 1, where the division below would be by zero.
    float over = std::clamp((span.low - rest) / span.viewSize, -.95f, .95f);
    // The reverse of the curve in Pull. In a view of 100, content 20 beyond its end has over = .2,
    // and wanted lies 100 / .55 * .25 = 45 beyond. Without it the content would jump at the first
    // move.
    axes_[direction].wanted = rest + span.viewSize / give * (over / (1 - std::abs(over)));
  }
}

void ScrollView::Dragged(const Pointer& pointer) {
  Vec2 finger = node->ToWorld().Inverse() * pointer.world;
  Vec2 way = finger - grip_;
  // Follows even before the drag counts, so that the content doesn't make up for that first way in
  // one jump.
  grip_ = finger;
  if (!pointer.travelled) return;
  if (horizontal) Pull(Across, way.x);
  if (vertical) Pull(Upright, way.y);
}

void ScrollView::Pull(Direction direction, float way) {
  Axis& axis = axes_[direction];
  axis.wanted += way;
  Span span = Along(direction);
  float before = span.low;
  // Makes Rest give the end nearest to where the finger wants the content, not to where it is.
  span.low = axis.wanted;
  float rest = span.Rest(direction);
  float over = (axis.wanted - rest) * give / span.viewSize;
  // The fraction stays below 1, so even the longest pull doesn't take it a whole view beyond its
  // end.
  float low = elastic ? rest + span.viewSize * over / (1 + std::abs(over)) : rest;
  MoveTo(direction, low);
  // What the content really moved since the last frame; Update makes a velocity of it.
  axis.dragged += low - before;
}

void ScrollView::EndDrag() {
  held_ = false;
  resting_ = false;
  // Pages keep theirs even without inertia, as PickPage judges the flick by it.
  if (!inertia && !pages) axes_[Across].velocity = axes_[Upright].velocity = 0;
  if (pages) PickPage();
}

void ScrollView::Released(const Pointer&, bool) {
  EndDrag();
}

void ScrollView::Cancelled(const Pointer&) {
  axes_[Across].velocity = axes_[Upright].velocity = 0;
  EndDrag();
}

bool ScrollView::WantsDrag(const Pointer& pointer) const {
  Vec2 way = pointer.position - pointer.start;
  Direction direction = std::abs(way.x) > std::abs(way.y) ? Across : Upright;
  return Scrolls(direction) && (pages || Along(direction).Excess() > 0);
}

bool ScrollView::WantsPress(const Pointer&) const {
  // While it rolls faster than a quarter of the view a second, it wants the press for itself, and
  // Pressed stops it.
  auto rolls = [&](Direction direction) { return std::abs(axes_[direction].velocity) > Along(direction).viewSize / 4; };
  return !resting_ && !held_ && (rolls(Across) || rolls(Upright));
}

bool ScrollView::Wheeled(float notches) {
  if (pages) {
    ShowPage(page + (notches > 0 ? -1 : 1));
    return true;
  }
  Direction direction = vertical ? Upright : Across;
  Span span = Along(direction);
  if (!Scrolls(direction) || span.Excess() <= 0) return false;
  float way = notches * span.viewSize * (direction == Upright ? -.15f : .15f);
  // Notches add up: a second one counts from the goal of the first, not from where the glide has
  // got to.
  span.low = axes_[direction].goal.value_or(span.low) + way;
  axes_[direction].goal = span.Rest(direction);
  resting_ = false;
  return true;
}

void ScrollView::BecameEnabled() {
  resting_ = false;
  if (start_) Place(*start_);
}

void ScrollView::BecameDisabled() {
  held_ = false;
  for (Axis& axis : axes_) axis = {};
}

void ScrollView::Begin() {
  Place(*start_);
  start_.reset();
  if (pages) JumpToPage(page);
}

void ScrollView::Inherit(Look&) {
  if (start_) Begin();
}

// True when nothing moves any more.
bool ScrollView::Step(Direction direction, float seconds) {
  Axis& axis = axes_[direction];
  // A page is a lasting goal: if the content is moved or resized, it returns to the page and not
  // just within its ends.
  if (pages && !axis.goal && direction == PageDirection()) axis.goal = LowFor(page);
  Span span = Along(direction);
  float rest = span.Rest(direction);
  float goal = axis.goal.value_or(rest);
  float over = span.low - goal;
  if (axis.goal || over != 0) {
    if (!elastic && !axis.goal) {
      axis.velocity = 0;
      MoveTo(direction, rest);
      return true;
    }
    // A spring that doesn't swing, exact for any length of a frame.
    float pull = axis.velocity + stiffness * over;
    float fading = std::exp(-stiffness * seconds);
    // From 60 away and at rest, after 1/12 second: pull is 720, so (60 + 60) * .37 leaves about
    // 44.
    over = (over + pull * seconds) * fading;
    axis.velocity = (axis.velocity - pull * stiffness * seconds) * fading;
    bool there = std::abs(over) < span.viewSize * .0005f && std::abs(axis.velocity) < span.viewSize * .01f;
    MoveTo(direction, there ? goal : goal + over);
    // Drops the goal too, or it would go on holding the content there.
    if (there) axis = {};
    return there;
  }
  if (std::abs(axis.velocity) < span.viewSize * .01f) {
    axis.velocity = 0;
    return true;
  }
  float fading = std::exp(-slowing * seconds);
  // The way covered while the speed fades, the same for any frame rate: 600 a second rolls on for
  // 600 / 2 = 300 in all.
  MoveTo(direction, span.low + axis.velocity * (1 - fading) / slowing);
  axis.velocity *= fading;
  return false;
}

void ScrollView::Update() {
  if (start_) Begin();
  Node* inner = Content();
  float seconds = node->world.clock.realDelta;
  if (!inner || seconds <= 0) return;
  if (held_) {
    // Blends over about 40 ms, so that one uneven frame doesn't decide the throw, and a finger
    // that stops before lifting lets the velocity die away.
    float weight = std::min(1.f, seconds * 25);
    for (Axis& axis : axes_) axis.velocity = Mix(axis.velocity, std::exchange(axis.dragged, 0.f) / seconds, weight);
    return;
  }
  // Something else may have moved the content, or changed how large it is.
  if (resting_ && inner->place.position == seenPosition_ && inner->place.size == seenSize_) return;
  // Two statements, because a single && would leave the second axis standing while the first
  // moves.
  bool across = !horizontal || Step(Across, seconds);
  bool upright = !vertical || Step(Upright, seconds);
  resting_ = across && upright;
  // Noted after the steps, which move the content themselves.
  seenPosition_ = inner->place.position;
  seenSize_ = inner->place.size;
}

}  // namespace tumbro
