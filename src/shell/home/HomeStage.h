#pragma once
#include <array>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/paint/Groups.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

// How near one stands to those who wait at home: while a menu covers the lower part, the view moves to whom it is
// about.
class HomeStage final : public Component {
 public:
  enum class View { Whole, Shaman, Monster };
  static Type Describe();

  Ref<Node> valley;
  std::vector<Ref<Node>> monsters;
  Ref<Node> shaman;                    // with his ring
  std::vector<Ref<FadeGroup>> others;  // make room meanwhile
  float raised = 0;                    // this share of a tall screen's additional height lies below them

  void Show(View);
  void Started() override;
  void Update() override;
  void CheerShaman(int times = 1);

 private:
  void Arrange(float seconds);

  View view_ = View::Whole;
  Vec2 extent_;
};
inline auto Names(HomeStage::View*) {
  return std::array{"Whole", "Shaman", "Monster"};
}

}  // namespace tumbro
