// How a widget gives way under the finger: down within 60 ms, back with a bounce of 160 ms.
#pragma once
#include <string>

#include "platform/scene/Look.h"

namespace tumbro {

// Never touches the node's place, so tweens of the widget stay undisturbed. Costs nothing while it rests.
class PressLook {
 public:
  // Shows the picture NAME-pressed instead of NAME, if there is one.
  void Press(Node&);
  void Release(Node&);
  void Rest(Node&);  // at once
  void Apply(const Node&, Look&);
  bool Pressed() const { return pressed_; }

 private:
  void Turn(Node&, bool pressed);
  float Depth(double now) const;

  bool pressed_ = false;
  bool moving_ = false;
  double since_ = 0;
  float from_ = 0;
  bool lowers_ = false;  // the pressed picture has its face lower: so must stand what lies on it
  std::string before_;   // the picture's name while another one is shown
};

}  // namespace tumbro
