/*
 * Places a panel by its distance from one side of its parent, at once or through a tween, and
 * keeps the state in step. Both ways end in Place, whose stored distance is where the next slide
 * begins, so a menu turned round halfway goes on from there.
 */
#include "toolkit/screens/UISideMenu.h"

#include "platform/paint/Mirroring.h"
#include "platform/widgets/Insets.h"

namespace tumbro {

Type UISideMenu::Describe() {
  using U = UISideMenu;
  return Described<U>(
      "UISideMenu",
      {Field("direction", &U::direction), Field("left", &U::left), Field("smallXoffset", &U::smallXoffset),
       Field("duration", &U::duration)},
      {Operation("Open", &U::Open), Operation("Close", &U::Close), Operation("OpenImmediately", &U::OpenImmediately),
       Operation("CloseImmediately", &U::CloseImmediately)});
}

void UISideMenu::Started() {
  tween = node->Add<TWEEN>();
  Jump(false);
}

float UISideMenu::InsetFor(bool open) const {
  float width = node->Extent().x;
  // With a width of 200 and a margin of 30, inside opens from -200 to -30, and outside from 0 to
  // -170, where 30 still show.
  if (direction == Direction::inside) return open ? -smallXoffset : -width;
  return open ? smallXoffset - width : 0;
}

void UISideMenu::Place(float inset) {
  Ycopy = inset;
  bool atLeft = left != Mirroring::Concerns(*node);
  SetInset(*node, atLeft ? Side::Left : Side::Right, inset, node->Extent().x);
}

void UISideMenu::Slide(bool open) {
  if (!tween) return Jump(open);
  myState = open ? State::OnOpening : State::Oncloseing;
  // Jump, which Started calls too, leaves the tween off.
  tween->SetEnabled(true);
  tween->Initialize(
      "move panel", {0, Ycopy}, {0, InsetFor(open)}, duration, [this](Vec3 v) { Place(v.y); }, Pattern::backOut, false,
      false, 1, [this, open] { myState = open ? State::open : State::close; });
}

void UISideMenu::Jump(bool open) {
  if (tween) tween->SetEnabled(false);
  Place(InsetFor(open));
  myState = open ? State::open : State::close;
}

}  // namespace tumbro
