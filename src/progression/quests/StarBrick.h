#pragma once
#include "engine/outside/QuestBrick.h"
#include "platform/paint/Image.h"

namespace tumbro {

// Covers the whole brick that brings quests, in the player's skin.
class StarBrick final : public QuestBrick {
 public:
  static Type Describe();

  Ref<Image> picture;

  void Initialize(int length) override;
  void OnGettingDestroy() override;
};

}  // namespace tumbro
