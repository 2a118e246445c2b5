/*
 * Keeps parsed templates by path and component classes by name, and makes trees from them. Load
 * reads a file when it is first asked for and hands it to Put, which parses and stores it; later
 * calls get the stored one. Make lets a TemplateBuild fill and connect a tree under an inactive
 * top, then switches it on. Classes have to be made known before a template that names them is
 * made.
 */
#include "platform/scene/Templates.h"

#include <algorithm>
#include <fstream>
#include <sstream>

#include "platform/base/Services.h"
#include "platform/files/Folders.h"
#include "platform/scene/TemplateBuild.h"

namespace tumbro {
namespace {

constexpr std::string_view scenes = "scenes/";

std::string FileName(std::string_view path) {
  return (path.starts_with(scenes) ? "" : "templates/") + std::string(path) + ".xml";
}

}  // namespace

std::string TemplateFile::Place(pugi::xml_node at) const {
  auto line = 1 + std::count(text.begin(), text.begin() + at.offset_debug(), '\n');
  return name + ':' + std::to_string(line);
}

void Templates::Init() {
  folder = The<Folders>().content;
}

void Templates::Put(std::string_view path, std::string text) {
  auto file = std::make_unique<TemplateFile>();
  file->name = FileName(path);
  file->text = std::move(text);
  auto result = file->document.load_buffer(file->text.data(), file->text.size());
  if (!result) {
    auto line = 1 + std::count(file->text.begin(), file->text.begin() + result.offset, '\n');
    throw BadTemplate(file->name + ':' + std::to_string(line) + ": " + result.description());
  }
  // Stored only after parsing went well, so a broken text leaves an earlier file in place.
  // Replacing one destroys it, and references that Load gave out for it with it.
  files_[std::string(path)] = std::move(file);
}

const TemplateFile& Templates::Load(std::string_view path) {
  auto found = files_.find(path);
  if (found != files_.end()) return *found->second;
  std::ifstream in(folder / FileName(path));
  if (!in) throw BadTemplate("there is no " + (folder / FileName(path)).string());
  std::stringstream text;
  text << in.rdbuf();
  Put(path, text.str());
  // The map holds pointers, so this reference stays good while other templates are loaded.
  return *files_.find(path)->second;
}

bool Templates::Has(std::string_view path) const {
  return files_.contains(path) || std::filesystem::exists(folder / FileName(path));
}

std::vector<std::string> Templates::All() const {
  std::vector<std::string> all;
  for (const char* kind : {"templates", "scenes"}) {
    auto top = folder / kind;
    if (!std::filesystem::exists(top)) continue;
    // Scenes keep their folder in the name and templates lose theirs: "scenes/Home" but "hud/Tip",
    // just as Load takes them.
    auto base = kind == std::string("scenes") ? folder : top;
    for (auto& entry : std::filesystem::recursive_directory_iterator(top)) {
      auto path = entry.path().lexically_relative(base);
      if (path.extension() == ".xml") all.push_back(path.replace_extension().generic_string());
    }
  }
  std::sort(all.begin(), all.end());
  return all;
}

const Templates::Known* Templates::Find(std::string_view component) const {
  auto found = known_.find(component);
  return found == known_.end() ? nullptr : &found->second;
}

Component* Templates::FindOn(const Node& node, const Known& known) {
  // A full round for the exact class comes first, so a descendant attached earlier can't take its
  // place.
  for (auto& component : node.Components()) {
    if (typeid(*component) == *known.exact) return component.get();
  }
  for (auto& component : node.Components()) {
    if (known.is(*component)) return component.get();
  }
  return nullptr;
}

std::string Templates::KnownNames() const {
  std::string names;
  for (auto& [name, known] : known_) names += (names.empty() ? "" : ", ") + name;
  return names;
}

Node& Templates::Make(std::string_view path, Node& parent, const std::function<void(Node&)>& initialise) {
  const TemplateFile& file = Load(path);
  Node& top = parent.Add("");
  top.SetActive(false);  // no callback before everything is in its place
  TemplateBuild build(*this, top);
  build.Fill(file);
  build.Connect();
  if (!build.Mistakes().empty()) {
    // The top was never active, so the half-made tree goes without any of its callbacks having
    // run.
    parent.world.DestroyNow(top);
    throw BadTemplate(build.Mistakes());
  }
  if (onMade) onMade(top);
  if (initialise) initialise(top);
  top.SetActive(build.Active());
  return top;
}

Node& Templates::Create(std::string_view path, Node& parent, Vec2 position) {
  // Set before the top is switched on: callbacks already see this position, which overrides the
  // template's own.
  return Make(path, parent, [&](Node& top) { top.place.position = position; });
}

}  // namespace tumbro
