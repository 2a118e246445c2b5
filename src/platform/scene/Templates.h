// Trees of nodes written as XML under content/, made by name.
//
//   <Node name="pnlRevival" size="600 400">
//     <RevivalOverlay seconds="5" title="txtTitle"/>                 a component and its fields; references are paths
//     <Node name="txtTitle"><Label text="revival.title"/></Node>     from the template's top
//     <Node name="btnClose"><Button clicked="RevivalOverlay.Close txtTitle:Label.Hide"/></Node>
//     <Use template="UIPrefabs/gemCounter" name="gems">              another template, changed in places
//       <At path="icon"><Image colour="#FF6060"/></At>
//     </Use>
//   </Node>
#pragma once
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <pugixml.hpp>
#include <stdexcept>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/scene/World.h"

namespace tumbro {

// Lists every mistake, each with its file, its line and what would be right.
struct BadTemplate : std::runtime_error {
  using runtime_error::runtime_error;
};

struct TemplateFile {
  std::string name;  // as people find it: "templates/UIPrefabs/gemCounter.xml"
  std::string text;
  pugi::xml_document document;

  std::string Place(pugi::xml_node) const;  // "templates/UIPrefabs/gemCounter.xml:12"
};

class Templates {
 public:
  // What <Node> may hold. Each class has a description.
  struct Known {
    const Type* type;
    const std::type_info* exact;
    bool (*is)(Component&);
  };

  std::filesystem::path folder;       // the content's
  std::function<void(Node&)> onMade;  // before `initialise`
  void Init();

  template <class... C>
  void Know() {
    (Learn({TypeOf<C>(), &typeid(C), [](Component& component) { return dynamic_cast<C*>(&component) != nullptr; }}),
     ...);
  }

  // Builds the whole tree, then lets `initialise` change it, then runs the callbacks. Throws BadTemplate before any
  // callback has run. "hud/Tip" is content/templates/hud/Tip.xml, "scenes/Home" is content/scenes/Home.xml.
  Node& Make(std::string_view path, Node& parent, const std::function<void(Node&)>& initialise = {});
  Node& Create(std::string_view path, Node& parent, Vec2 position);
  bool Has(std::string_view path) const;
  std::vector<std::string> All() const;  // every template and scene there is

  // Puts a text in a file's place.
  void Put(std::string_view path, std::string text);

  const TemplateFile& Load(std::string_view path);
  const Known* Find(std::string_view component) const;
  // The node's component of exactly that class, else one that descends from it.
  static Component* FindOn(const Node&, const Known&);
  std::string KnownNames() const;

 private:
  void Learn(Known known) { known_[known.type->name] = known; }

  std::map<std::string, Known, std::less<>> known_;
  std::map<std::string, std::unique_ptr<TemplateFile>, std::less<>> files_;
};

}  // namespace tumbro
