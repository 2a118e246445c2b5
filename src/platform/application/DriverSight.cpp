// What the driver sees: values, nodes and their places on the screen.
#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "platform/application/Driver.h"
#include "platform/base/Bounds.h"
#include "platform/input/Pointers.h"
#include "platform/input/Touchable.h"
#include "platform/paint/Camera.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

// Without a camera, the world's coordinates are taken for the screen's.
Box OnScreen(const Node& node, const Box& local) {
  const Camera* camera = Camera::Of(node);
  Matrix toWorld = node.Placed().toWorld;
  return Bounds(camera ? camera->Projection() * toWorld : toWorld, local);
}

}  // namespace

Box BoxOnScreen(const Node& node) {
  Vec2 extent = node.Placed().extent;
  // An image without an extent of its own is measured by its natural size, or its box would be a
  // mere point.
  if (auto* image = node.Get<Image>(); image && extent == Vec2{}) extent = image->NaturalSize();
  return OnScreen(node, Node::LocalBox(extent, node.place.pivot));
}

Box WordsOnScreen(Label& label) {
  return OnScreen(*label.node, label.Written());
}

// The part before the first slash is looked up in the world and the rest among that node's
// children: "Shop/List/Buy" finds "Shop" and asks it for "List/Buy". A hidden node throws just
// like a missing one.
Node& FindShown(const std::string& path) {
  World& world = The<World>();
  size_t slash = path.find('/');
  Node* found = world.Find(path.substr(0, slash));
  if (found && slash != path.npos) found = found->Child(std::string_view(path).substr(slash + 1));
  if (!found || !found->ActiveInTree()) throw std::runtime_error("nothing shown is called \"" + path + '"');
  return *found;
}

// Reads "Manager.field.field" or "Node/Child:Component.field". The dot is searched for after the
// colon, so a dot in a node's name splits nothing. Without a dot the rest is empty and the whole
// owner is asked for.
Value FindValue(const std::string& path) {
  size_t colon = path.find(':');
  size_t dot = path.find('.', colon == path.npos ? 0 : colon);
  std::string owner = path.substr(0, dot);
  std::string_view rest = dot == path.npos ? std::string_view() : std::string_view(path).substr(dot + 1);
  Value top;
  if (colon == path.npos) {
    top = Services::Current().Find(owner);
    // Tried only when the short name finds nothing, so a manager called "Tribes" would win.
    // "Tribes.TribePref.level" looks up "Tribes.TribePref" and leaves "level".
    if (size_t second = path.find('.', dot + 1); !top && dot != path.npos) {  // "Tribes.TribePref" is one name
      top = Services::Current().Find(path.substr(0, second));
      if (top) rest = second == path.npos ? std::string_view() : std::string_view(path).substr(second + 1);
    }
    if (!top) throw std::runtime_error("no manager is called \"" + owner + '"');
  } else {
    Node& node = FindShown(path.substr(0, colon));
    std::string name = owner.substr(colon + 1);
    auto* known = The<Templates>().Find(name);
    // A name without a template and a node without that component end in the same error.
    Component* component = known ? Templates::FindOn(node, *known) : nullptr;
    if (!component) throw std::runtime_error('"' + node.name + "\" has no component \"" + name + '"');
    top = {known->type, static_cast<Object*>(component)};
  }
  if (Value found = top.Find(rest)) return found;
  Value record = top;  // the deepest one that is there knows what was meant
  std::string_view missing = rest;
  // Tries longer and longer beginnings: for "a.b.c" first "a", then "a.b". If "a" is the last
  // record found, the message says that it has no "b.c" and lists the fields it does have.
  for (size_t end = rest.find('.'); end != rest.npos; end = rest.find('.', end + 1)) {
    Value inner = top.Find(rest.substr(0, end));
    if (inner && inner.type->kind == Type::Record) record = inner, missing = rest.substr(end + 1);
  }
  throw std::runtime_error(record.type->name + " has no \"" + std::string(missing) + "\" (it has " +
                           NamesOf(record.type->fields) + ')');
}

nlohmann::ordered_json DescribeTree(const Node& node) {
  nlohmann::ordered_json shown;
  Box box = BoxOnScreen(node);
  // Clamped first, because a huge float wouldn't fit an int.
  auto whole = [](float value) { return int(std::lround(std::clamp(value, -1e6f, 1e6f))); };
  shown["name"] = node.name;
  shown["centre"] = {whole(box.Centre().x), whole(box.Centre().y)};
  if (box.Width() > 0) shown["size"] = {whole(box.Width()), whole(box.Height())};
  if (auto* label = node.Get<Label>()) {
    shown["text"] = label->ShownText();
    if (!label->key.empty()) shown["key"] = label->key;
    Box words = WordsOnScreen(*label);
    // Left, bottom, right, top, unlike the centre and size above.
    shown["words"] = {whole(words.left), whole(words.bottom), whole(words.right), whole(words.top)};
    // Given only for words that had to shrink, to two places: .857 becomes .86.
    if (float scale = label->Layout().shrunk; scale < 1) shown["shrunk"] = std::round(scale * 100) / 100;
  }
  if (auto* touchable = node.Get<Touchable>()) {
    // Asks what a finger at the centre would meet, so a node with another touchable found at that
    // point isn't pressable.
    shown["pressable"] = Pointers::Answers(*touchable) && Pointers::At(box.Centre()) == touchable;
  }
  for (auto& child : node.Children()) {
    // Nodes about to go are left out along with hidden ones. Without children to show there is no
    // "inside" at all.
    if (child->ActiveInTree() && !child->Doomed()) shown["inside"].push_back(DescribeTree(*child));
  }
  return shown;
}

}  // namespace tumbro
