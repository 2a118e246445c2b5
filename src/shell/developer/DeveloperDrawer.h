// What stands in the drawer, and the drawer itself.
#pragma once
#include <functional>
#include <set>
#include <string>
#include <vector>

#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

class DeveloperDrawer {
 public:
  struct Group {
    std::string name;
    std::vector<std::function<void(Node& group)>> rows;  // each adds one
  };
  std::vector<Group> groups;
  std::set<std::string> unfolded;  // also in the next scene

  void Add(const std::string& group, std::function<void(Node& group)> row);
};

Node& AddDeveloperButton(Node& parent, const std::string& label, std::function<void()> clicked);

class QA_UI_Panel final : public Component {
 public:
  void Created() override;
  void OnClickButton();

 private:
  void AddGroup(Node& list, const DeveloperDrawer::Group&);

  bool state = false;  // it is open
  Ref<Node> CloseOpenBtn;
};

// The remarks.
class HighEcpmText final : public Component {
 public:
  void SetText(const std::string&, bool add);
  void Update() override;

 private:
  float timer = 0;
};

}  // namespace tumbro
