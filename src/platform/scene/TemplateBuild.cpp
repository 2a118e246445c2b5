/*
 * Turns parsed XML into nodes and components in two passes. The Fill methods walk the elements,
 * add or change what they name and parse plain values at once; references and calls are only
 * queued in links_, because the node they point to may not exist yet. Connect, called once after
 * Fill, looks them up in the finished tree. Mistakes don't stop either pass: they gather in one
 * text, which the caller has to read after Connect before it uses the tree.
 */
#include "platform/scene/TemplateBuild.h"

#include <algorithm>

namespace tumbro {
namespace {

// Ends the recursion when a template contains itself. Each Use and each At on the way down counts
// one; a Use is still filled at depth 32 and refused at 33.
constexpr int deepest = 32;

const Type& PlaceType() {
  // Described under the name "Node", so that messages speak of the element people write and not of
  // Place.
  static const Type type = Described<Place>(
      "Node", {Field("position", &Place::position), Field("scale", &Place::scale), Field("size", &Place::size),
               Field("pivot", &Place::pivot), Field("anchorMin", &Place::anchorMin),
               Field("anchorMax", &Place::anchorMax), Field("z", &Place::z), Field("rotation", &Place::rotation)});
  return type;
}

std::string Quoted(std::string_view text) {
  return '"' + std::string(text) + '"';
}

std::string NoField(const Type& owner, std::string_view name) {
  return owner.name + " has no field " + Quoted(name) + " (it has " + NamesOf(owner.fields) + ')';
}

// Cuts the next word off; blanks inside parentheses belong to it.
std::string_view NextWord(std::string_view& text) {
  constexpr std::string_view blanks = " \t\r\n";
  // With nothing but blanks left the search gives npos, and min cuts the text to empty. The empty
  // word that follows ends the callers' loops.
  text.remove_prefix(std::min(text.find_first_not_of(blanks), text.size()));
  size_t end = 0;
  // "a(b c) d" gives "a(b c)" first and "d" next. A parenthesis that is never closed takes the
  // rest of the text into the word.
  for (int open = 0; end < text.size() && (open > 0 || blanks.find(text[end]) == blanks.npos); ++end) {
    open += text[end] == '(';
    open -= text[end] == ')';
  }
  auto word = text.substr(0, end);
  text.remove_prefix(end);
  return word;
}

bool IsLink(const Type& type) {
  return type.kind == Type::Reference || type.kind == Type::Call;
}

}  // namespace

void TemplateBuild::Mistake(const TemplateFile& file, pugi::xml_node at, const std::string& what) {
  if (!mistakes_.empty()) mistakes_ += '\n';
  mistakes_ += file.Place(at) + ": " + what;
}

void TemplateBuild::Fill(const TemplateFile& file, Node& top) {
  auto root = file.document.document_element();
  // Each template gets an Origin of its own, so references in it count from its own top wherever
  // it is used. A root that is itself a Use fills this same node, without a level in between.
  Origin origin{file, top};
  if (std::string_view(root.name()) == "Use") return FillUse(origin, root, top);
  FillNode(origin, root, top);
}

// The same element makes and overrides: what is there is changed, what isn't is added.
void TemplateBuild::FillNode(const Origin& origin, pugi::xml_node from, Node& node) {
  for (auto attribute : from.attributes()) {
    std::string_view name = attribute.name();
    if (name == "name") {
      node.name = attribute.value();
    } else if (name == "tag") {
      node.tag = attribute.value();
    } else if (name == "layer") {
      node.layer = attribute.as_int();
    } else if (name == "active") {
      // The top must stay inactive until Make has finished, so its wish is only noted. An outer
      // Use writes later than the template it uses, so its word wins.
      if (&node == &top_) {
        active_ = attribute.as_bool();
      } else {
        node.SetActive(attribute.as_bool());
      }
    } else if (name != "template" && name != "path" && name != "pictures") {
      // Whatever is left must be a field of Place. The three names let through above are read
      // elsewhere: by FillUse, FillAt and Scenes.
      auto* field = PlaceType().FindField(name);
      if (!field) {
        Mistake(origin.file, from, NoField(PlaceType(), name) + " besides name, tag, layer and active");
      } else if (!field->type()->Parse(field->In(&node.place), attribute.value())) {
        Mistake(origin.file, from,
                std::string(name) + " takes " + field->type()->takes + ", not " + Quoted(attribute.value()));
      }
    }
  }
  for (auto child : from.children()) {
    // Comments and plain text have an empty name in pugixml and fall through all the branches
    // below.
    std::string_view name = child.name();
    if (name == "Node") {
      // Under a Use this adds a further child, even beside one of the same name; At is the way to
      // change a child that is there.
      FillNode(origin, child, node.Add(""));
    } else if (name == "Use") {
      FillUse(origin, child, node.Add(""));
    } else if (name == "At") {
      FillAt(origin, child, node);
    } else if (!name.empty()) {
      FillComponent(origin, child, node);
    }
  }
}

void TemplateBuild::FillAt(const Origin& origin, pugi::xml_node from, Node& node) {
  std::string_view path = from.attribute("path").value();
  // The path counts from the enclosing node, but the origin stays: references written inside the
  // At still count from the top of the template they are written in.
  Node* inner = node.Child(path);
  if (!inner) return Mistake(origin.file, from, Quoted(node.name) + " has no child " + Quoted(path));
  ++depth_;
  FillNode(origin, from, *inner);
  --depth_;
}

void TemplateBuild::FillUse(const Origin& origin, pugi::xml_node from, Node& node) {
  std::string_view path = from.attribute("template").value();
  if (depth_ > deepest) return Mistake(origin.file, from, Quoted(path) + " uses itself");
  const TemplateFile* used = nullptr;
  try {
    used = &templates_.Load(path);
  } catch (const BadTemplate& error) {
    // Caught here so that the message names the line of this Use and the rest of the tree is still
    // looked through.
    return Mistake(origin.file, from, error.what());
  }
  ++depth_;
  // The used template comes first and this element second, so what stands here overrides it: a
  // size of "80 40" there and "100 40" here ends as "100 40".
  Fill(*used, node);
  FillNode(origin, from, node);
  --depth_;
}

void TemplateBuild::FillComponent(const Origin& origin, pugi::xml_node from, Node& node) {
  auto* known = templates_.Find(from.name());
  if (!known) {
    return Mistake(origin.file, from,
                   "no component is called " + Quoted(from.name()) + " (there are " + templates_.KnownNames() + ')');
  }
  // A component already on the node is changed, not doubled; that is how an At or a Use overrides
  // its fields.
  Component* component = Templates::FindOn(node, *known);
  if (!component) {
    if (!known->type->make) return Mistake(origin.file, from, Quoted(from.name()) + " can't stand alone");
    std::unique_ptr<Component> made(static_cast<Component*>(known->type->make()));
    component = made.get();
    node.Attach(std::move(made));
  }
  FillRecord(origin, from, {*component, *known->type, ""}, {known->type, static_cast<Object*>(component)});
}

void TemplateBuild::FillRecord(const Origin& origin, pugi::xml_node from, const Target& target, Value record) {
  auto inside = [&](const Field& field) {
    // Builds the path Connect will follow from the component: "prizes" at first, then "prizes.2",
    // then "prizes.2.picture". An empty path stands for the component itself.
    auto path = target.path.empty() ? std::string(field.name) : target.path + '.' + std::string(field.name);
    return Target{target.component, target.type, std::move(path)};
  };
  for (auto attribute : from.attributes()) {
    std::string_view name = attribute.name();
    auto* field = record.type->FindField(name);
    if (field) {
      SetText(origin, from, inside(*field), {field->type(), field->In(record.at)}, attribute.value());
    } else if (name == "enabled" && target.path.empty()) {
      // Reached only if the class describes no field called "enabled", and only on the component's
      // own element. The "key" let through below is read by FillValue.
      target.component.SetEnabled(attribute.as_bool());
    } else if (name != "key") {
      Mistake(origin.file, from, NoField(*record.type, name));
    }
  }
  for (auto child : from.children()) {
    if (child.type() != pugi::node_element) continue;
    auto* field = record.type->FindField(child.name());
    if (field) {
      FillValue(origin, child, inside(*field), {field->type(), field->In(record.at)});
    } else {
      Mistake(origin.file, child, NoField(*record.type, child.name()));
    }
  }
}

// An element that stands for a field: repeated ones are the items of a list.
void TemplateBuild::FillValue(const Origin& origin, pugi::xml_node from, const Target& target, Value value) {
  const Type& type = *value.type;
  if (type.kind == Type::List) {
    // The first element of its name empties the list, so an override replaces the template's items
    // instead of adding to them. Three prizes elements thus get the paths "prizes.0", "prizes.1"
    // and "prizes.2"; the size is read before the item is appended.
    if (!from.previous_sibling(from.name())) type.clear(value.at);
    Target item{target.component, target.type, target.path + '.' + std::to_string(type.size(value.at))};
    FillValue(origin, from, item, {type.element(), type.append(value.at)});
  } else if (type.kind == Type::Optional) {
    FillValue(origin, from, target, {type.element(), type.append(value.at)});
  } else if (type.kind == Type::Record) {
    FillRecord(origin, from, target, value);
  } else if (type.kind == Type::Dictionary) {
    std::string_view key = from.attribute("key").value();
    // Nothing is cleared here, unlike with a list. The key is parsed into the dictionary's own key
    // type, and a key that can't be read ends in the mistake below.
    void* inner = type.insert(value.at, [&](void* at) { return type.key()->IsText() && type.key()->Parse(at, key); });
    Target item{target.component, target.type, target.path + '.' + std::string(key)};
    if (!inner) return Mistake(origin.file, from, std::string(from.name()) + " needs a key=\"\"");
    FillValue(origin, from, item, {type.element(), inner});
  } else {
    SetText(origin, from, target, value, from.text().get());
  }
}

void TemplateBuild::SetText(const Origin& origin, pugi::xml_node from, const Target& target, Value value,
                            std::string_view text) {
  const Type& type = *value.type;
  if (type.IsText()) {
    if (type.Parse(value.at, text)) return;
    return Mistake(origin.file, from,
                   target.type.name + '.' + target.path + " takes " + type.takes + ", not " + Quoted(text));
  }
  if (type.kind == Type::Optional) return SetText(origin, from, target, {type.element(), type.append(value.at)}, text);
  // A list of plain values is split into words now. A list of links is kept whole under one path,
  // so that a later text can replace all of it.
  if (type.kind == Type::List && !IsLink(*type.element())) return FillItems(origin, from, target, value, text);
  if (IsLink(type) || type.kind == Type::List) return Postpone(origin, from, target, text);
  Mistake(origin.file, from, target.type.name + '.' + target.path + " is written as elements");
}

void TemplateBuild::FillItems(const Origin& origin, pugi::xml_node from, const Target& target, Value list,
                              std::string_view text) {
  // "1 2 3" makes three items and an empty text leaves an empty list. Texts with blanks in them
  // have to be written as elements instead.
  list.type->clear(list.at);
  for (auto word = NextWord(text); !word.empty(); word = NextWord(text)) {
    SetText(origin, from, target, {list.type->element(), list.type->append(list.at)}, word);
  }
}

// A later text takes an earlier one's place: overrides replace what the template had connected.
void TemplateBuild::Postpone(const Origin& origin, pugi::xml_node from, const Target& target, std::string_view text) {
  std::erase_if(links_,
                [&](const Link& link) { return link.component == &target.component && link.path == target.path; });
  // The text and the XML node point into the file's document, so that file must not be replaced
  // through Put before Connect has run.
  links_.push_back({&origin.file, &origin.top, from, &target.component, &target.type, target.path, text});
}

void TemplateBuild::Connect() {
  for (const Link& link : links_) {
    // The place is looked up by path and not kept as a pointer, because a list that grows may move
    // its items. If a template wrote three items and an override only one, the links for ".1" and
    // ".2" find nothing here.
    Value value = Value{link.type, static_cast<Object*>(link.component)}.Find(link.path);
    if (!value) continue;  // its list was written anew
    const Type* type = value.type;
    bool list = type->kind == Type::List;
    if (list) type->clear(value.at);
    std::string_view text = link.text;
    // An empty text runs no round: a list stays cleared, and a single field stays as it was. An
    // override can disconnect a button this way.
    for (auto word = NextWord(text); !word.empty(); word = NextWord(text)) {
      Value one = list ? Value{type->element(), type->append(value.at)} : value;
      if (one.type->kind == Type::Reference) {
        Refer(link, one, word);
      } else {
        Wire(link, one, word);
      }
    }
  }
}

void TemplateBuild::Refer(const Link& link, Value reference, std::string_view path) {
  Node* node = path == "." ? link.top : link.top->Child(path);
  if (!node) {
    return Mistake(*link.file, link.at, link.path + ": " + Quoted(link.top->name) + " has no child " + Quoted(path));
  }
  // The node itself is tried first, then its components in order; the first one of a fitting type
  // is taken.
  if (reference.type->point(reference.at, node)) return;
  for (auto& component : node->Components()) {
    if (reference.type->point(reference.at, component.get())) return;
  }
  Mistake(*link.file, link.at, link.path + ": " + Quoted(path) + " has no component of that type");
}

// "Panel/list:ScrollView.MoveTo(0)"; without a path, the component is on the template's top.
void TemplateBuild::Wire(const Link& link, Value action, std::string_view text) {
  auto complain = [&](const std::string& what) { Mistake(*link.file, link.at, link.path + ": " + what); };
  std::string_view argument;
  // In "Panel/list:ScrollView.MoveTo(0)" the parenthesis is at 28 of 31 characters, so the
  // argument is 31 - 28 - 2 = 1 long: "0". It is cut off first, so a colon or dot inside it can't
  // be mistaken for a separator. The path goes next, which leaves "ScrollView.MoveTo" to be split
  // at its dot.
  size_t open = text.find('(');
  std::string_view call = text.substr(0, open);
  if (open != text.npos && text.ends_with(')')) argument = text.substr(open + 1, text.size() - open - 2);
  size_t colon = call.find(':');
  std::string_view path = colon == call.npos ? "." : call.substr(0, colon);
  if (colon != call.npos) call.remove_prefix(colon + 1);
  size_t dot = call.find('.');
  if (dot == call.npos) return complain(Quoted(text) + " should be path:Component.Operation");

  Node* node = path == "." ? link.top : link.top->Child(path);
  if (!node) return complain(Quoted(link.top->name) + " has no child " + Quoted(path));
  auto* known = templates_.Find(call.substr(0, dot));
  // An unknown class and a class missing from this node end in the same complaint.
  Component* component = known ? Templates::FindOn(*node, *known) : nullptr;
  if (!component) return complain(Quoted(node->name) + " has no component " + Quoted(call.substr(0, dot)));
  auto* operation = known->type->FindOperation(call.substr(dot + 1));
  if (!operation) {
    return complain(known->type->name + " has no operation " + Quoted(call.substr(dot + 1)) + " (it has " +
                    NamesOf(known->type->operations) + ')');
  }
  // Only a string may be left out, since an empty one is a value too.
  if (operation->argument && argument.empty() && operation->argument() != TypeOf<std::string>()) {
    return complain(std::string(operation->name) + " takes " + operation->argument()->takes + " in parentheses");
  }
  *static_cast<Action*>(action.at) = {Ref<Object>(component), *operation, std::string(argument)};
}

}  // namespace tumbro
