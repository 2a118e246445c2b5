// One tree being made from a template: fills nodes and components, then connects what refers to each other.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "platform/scene/Templates.h"

namespace tumbro {

class TemplateBuild {
 public:
  TemplateBuild(Templates& templates, Node& top) : templates_(templates), top_(top) {}

  void Fill(const TemplateFile& file) { Fill(file, top_); }
  void Connect();
  const std::string& Mistakes() const { return mistakes_; }
  bool Active() const { return active_; }  // what the top shall be once everything is in its place

 private:
  // Where a piece of XML stands, and the node from which its paths count.
  struct Origin {
    const TemplateFile& file;
    Node& top;
  };
  // A component's field, or one inside its records: "prizes.2.picture".
  struct Target {
    Component& component;
    const Type& type;
    std::string path;
  };
  struct Link {
    const TemplateFile* file;
    Node* top;
    pugi::xml_node at;
    Component* component;
    const Type* type;
    std::string path;
    std::string_view text;
  };

  void Fill(const TemplateFile&, Node& top);
  void FillNode(const Origin&, pugi::xml_node from, Node&);
  void FillUse(const Origin&, pugi::xml_node from, Node&);
  void FillAt(const Origin&, pugi::xml_node from, Node&);
  void FillComponent(const Origin&, pugi::xml_node from, Node&);
  void FillRecord(const Origin&, pugi::xml_node from, const Target&, Value record);
  void FillValue(const Origin&, pugi::xml_node from, const Target&, Value value);
  void FillItems(const Origin&, pugi::xml_node from, const Target&, Value list, std::string_view text);
  void SetText(const Origin&, pugi::xml_node from, const Target&, Value value, std::string_view text);
  void Postpone(const Origin&, pugi::xml_node from, const Target&, std::string_view text);

  void Refer(const Link&, Value reference, std::string_view path);
  void Wire(const Link&, Value action, std::string_view text);
  void Mistake(const TemplateFile&, pugi::xml_node at, const std::string& what);

  Templates& templates_;
  Node& top_;
  bool active_ = true;
  std::vector<Link> links_;
  std::string mistakes_;
  int depth_ = 0;
};

}  // namespace tumbro
