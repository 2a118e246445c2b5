// The clouds that close over the screen, hold, and part again. They are drawn closed; the game moves them away.
#pragma once
#include <array>
#include <functional>
#include <string>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/paint/Image.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

enum class cloudState { close, wait, open };

class Cloud final : public Component {
 public:
  static Type Describe();
  float way = 0;  // to where it is out of sight, to the right if positive

  void Created() override;
  void Put(float closed, double time);
  void Smile(bool);  // else it sleeps

 private:
  Vec2 rest_;
  Ref<Node> face_;
  std::string asleep_;  // its own look
};

class CloudCurtain final : public Component {
 public:
  static Type Describe();
  Ref<Image> sheet;  // behind the clouds, so that no gap shows

  // At once. `ended` is called when the clouds have met or are gone, never for a state that another one broke off.
  void Play(cloudState, std::function<void()> ended);

  void Created() override;
  void Update() override;

 private:
  void Put();

  std::vector<Cloud*> clouds_;  // from the lowest up
  cloudState state_ = cloudState::open;
  float passed_ = 0;
  std::function<void()> ended_;
};

}  // namespace tumbro
