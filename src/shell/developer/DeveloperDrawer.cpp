/*
 * Turns a list of row functions into a drawer that slides in from the right edge. DeveloperDrawer
 * holds the groups and outlives the panels; each QA_UI_Panel runs all the row functions in
 * Created, so a row added later appears with the next panel. Which groups are unfolded is kept
 * beside them, and a new panel opens the same ones. HighEcpmText is apart from this: it shows a
 * remark and wipes it when its time is up.
 */
#include "shell/developer/DeveloperDrawer.h"

#include <algorithm>

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Groups.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Templates.h"
#include "platform/widgets/Button.h"
#include "platform/widgets/Layout.h"
#include "platform/widgets/ScrollView.h"

namespace tumbro {
namespace {

constexpr float width = 540, smallXoffset = 60, rowHeight = 104;

void Fill(Node& node, Vec2 less = {}) {
  node.place.anchorMin = {0, 0};
  node.place.anchorMax = {1, 1};
  // With the anchors at the parent's corners the size counts as a difference from the parent's, so
  // a negative one makes the node smaller.
  node.place.size = less * -1;
}

Column& AddColumn(Node& node, float spacing) {
  auto& column = node.Add<Column>();
  column.stretch = column.fitHeight = true;
  column.spacing = spacing;
  return column;
}

}  // namespace

void DeveloperDrawer::Add(const std::string& group, std::function<void(Node&)> row) {
  auto known = std::ranges::find(groups, group, &Group::name);
  // A new group goes to the end, so groups stand in the order in which they were first named.
  // insert may move the vector's storage, hence the iterator is taken from its result.
  if (known == groups.end()) known = groups.insert(known, {group, {}});
  known->rows.push_back(std::move(row));
}

Node& AddDeveloperButton(Node& parent, const std::string& label, std::function<void()> clicked) {
  Node& button = The<Templates>().Make("toolkit/Button"_template, parent);
  // The name matters to AddDeveloperChoice, which finds the chosen button by it.
  button.name = label;
  button.place.size = {0, rowHeight};
  Node& words = *button.Child("label");
  words.place.size = {-56, -36};
  words.Get<Label>()->size = 34;
  words.Get<Label>()->SetText(label);
  button.Get<Button>()->onClick.push_back(std::move(clicked));
  return button;
}

void QA_UI_Panel::Created() {
  Place& place = node->place;
  place.anchorMin = {1, 0};
  place.anchorMax = {1, 1};
  // The left edge of the panel lies on the right edge of the screen, so it starts out of sight and
  // a move to the left opens it.
  place.pivot = {0, .5f};
  place.size = {width, -320};
  node->Add<Image>().sprite = "ui/panel-paper"_picture;
  node->Get<Image>()->mode = Image::Mode::Sliced;
  node->Add<Touchable>();

  Node& view = node->Add("view");
  // 540 - (60 + 48) leaves 432 for the view. Shifted by 30, it lies in the middle of the 480 that
  // show when the drawer is open, with 24 free on both sides.
  Fill(view, {smallXoffset + 48, 48});
  view.place.position.x = -smallXoffset / 2;  // the rest stays beyond the edge
  view.Add<ClipBox>();
  Node& list = view.Add("list");
  list.place.anchorMin = {0, 1};
  list.place.anchorMax = {1, 1};
  list.place.pivot = {.5f, 1};
  AddColumn(list, 8);
  view.Add<ScrollView>().content = list;
  for (const auto& group : The<DeveloperDrawer>().groups) AddGroup(list, group);

  Node& handle = AddDeveloperButton(*node, "CloseOpenBtn", [this] { OnClickButton(); });
  handle.place.size = {96, 128};
  handle.place.anchorMin = handle.place.anchorMax = {0, .5f};
  handle.place.position.x = -44;
  handle.Child("label")->SetActive(false);
  CloseOpenBtn = handle.Add("arrow");
  CloseOpenBtn->place.size = {56, 56};
  CloseOpenBtn->Add<Image>().sprite = "icons/back"_picture;
}

void QA_UI_Panel::AddGroup(Node& list, const DeveloperDrawer::Group& group) {
  Node& body = list.Add(group.name);
  // The body is made before its head because the click needs it. Both belong to the same list, so
  // the reference holds while the button can be tapped; the name is copied, as the groups may move
  // in their vector.
  Node& head = AddDeveloperButton(list, group.name, [&body, name = group.name] {
    auto& unfolded = The<DeveloperDrawer>().unfolded;
    bool opens = !body.Active();
    body.SetActive(opens);
    // insert and erase return different types; the casts to void let both stand in one expression.
    opens ? void(unfolded.insert(name)) : void(unfolded.erase(name));
  });
  head.Get<Image>()->sprite = "ui/button-blue"_picture;
  // Taking over the body's place puts the head above it.
  head.SetSiblingIndex(body.SiblingIndex());
  AddColumn(body, 4).bottom = 16;
  for (auto& row : group.rows) row(body);
  body.SetActive(The<DeveloperDrawer>().unfolded.contains(group.name));
}

void QA_UI_Panel::OnClickButton() {
  constexpr float seconds = .3f;
  // A tap during the slide is dropped, so that `state` and the position can't come apart.
  if (The<Tweens>().IsMoving(*node)) return;
  state = !state;
  CloseOpenBtn->place.rotation = state ? 180 : 0;
  // Open means 60 - 540 = -480. The 60 left beyond the edge hide the gap if the easing overshoots
  // by no more than that.
  The<Tweens>().MoveTo(*node, {state ? smallXoffset - width : 0, 0}, seconds).Eased(ease::OutBack);
}

void HighEcpmText::SetText(const std::string& text, bool add) {
  constexpr float stays = 20;
  Label& label = *node->Get<Label>();
  // Text that is added starts the time anew for all of it, including what stood there before.
  label.SetText(add ? label.text + text : text);
  timer = stays;
}

void HighEcpmText::Update() {
  if (timer <= 0) return;
  timer -= node->world.clock.realDelta;
  // Reached once for each text, when the timer crosses zero; after that the test at the top ends
  // the call.
  if (timer <= 0) node->Get<Label>()->SetText("");
}

}  // namespace tumbro
