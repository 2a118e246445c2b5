// What paces a turn: commands wait in a queue until nothing that holds the board is still moving.
#pragma once
#include <array>
#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

class Tween;

// A command of the queue. Effects on the board are some too.
class IAnim {
 public:
  virtual ~IAnim() = default;
  virtual void ExecuteAnimation() = 0;
};

enum class AnimTypeEnum : int32_t {
  DestroyRow = 1,  // its end takes the brick away
  FallFreeBricks = 2,
  FingerMove = 3,
  CreateRow = 4,
  BoosterCleanColor = 5,
  BoosterCleanBoard = 6,
  BoosterBlowing = 7,
  BoosterSmashBlocks = 8,
  HighlightRow = 9,
  HelperSpiritDestroyBlocks = 11,
  HelperSpiritLightningDestroy = 12,
  WaitType = 20,
  ShamanDestroy = 30,
  RevivalAnimation = 40,
};
const char* NameOf(AnimTypeEnum);

// An entry of the registry.
struct AnimType {
  int32_t animId = 0;  // the brick's; 0 for what has none
  AnimTypeEnum animTypeEnum = AnimTypeEnum::WaitType;
  float holdSeconds = .1f;  // how long it stays after the movement has ended
};

// Moves one brick and holds the turn until it has arrived. A brick that is gone by then is passed over.
struct Anim final : IAnim {
  Ref<Node> go;
  AnimType animType;
  std::function<Tween&(Node&)> move;

  Anim(Node* brick, AnimType type, std::function<Tween&(Node&)> movement)
      : go(brick), animType(type), move(std::move(movement)) {}
  void ExecuteAnimation() override;
};

// Shows something and holds nothing.
struct EffectCommand final : IAnim {
  std::function<void()> show;

  explicit EffectCommand(std::function<void()> effect) : show(std::move(effect)) {}
  void ExecuteAnimation() override { show(); }
};

class AnimManager {
 public:
  std::deque<std::shared_ptr<IAnim>> AnimQueue;

  void Enqueue(std::shared_ptr<IAnim> command) { AnimQueue.push_back(std::move(command)); }
  void ProcessAnimList();  // all of them at once, if nothing runs
};

// The registry of what runs. The turn waits while it holds anything.
class AnimTimingManager {
 public:
  Ref<Component> host;                           // the game screen: delayed ends are its calls
  std::function<void(int32_t brickId)> removed;  // a brick has been shown leaving

  bool AnimationInProgress();
  void StartAnim(const AnimType&, Node* moving = nullptr);  // leaves by itself when that node is destroyed
  void StopAnim(const AnimType&);                           // a moment later
  int Count(AnimTypeEnum) const;
  void AddBoosterAnimation(AnimTypeEnum);
  void RemoveBoosterAnimation(AnimTypeEnum);  // all of that kind
  void resetAnimList();
  std::string PrintAnimList() const;

 private:
  struct Entry {
    AnimType type;
    bool tied;  // to the node
    Ref<Node> moving;
  };
  void Finish(const AnimType&);

  std::vector<Entry> animTypeList_;
};

}  // namespace tumbro
