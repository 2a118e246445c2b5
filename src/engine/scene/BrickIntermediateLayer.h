// Ties a brick of the endless game to the quests: it may hold a new pack of them, shows that its length is asked for,
// and counts when it goes.
#pragma once
#include <string>

#include "engine/levels/NewRows.h"
#include "engine/outside/QuestBrick.h"
#include "platform/scene/Node.h"

namespace tumbro {

class BrickIntermediateLayer final : public Component {
 public:
  void Initialize(bool onLoadSaveGame, const Brick&);
  void AttachQuestPrefab(const std::string& prefab);
  void CheckForlengthIcon(int lengthQuest, bool show);  // a quest for bricks of that length opens or closes
  void GettingDestroyed();

 private:
  void SetQuestIfItHas();
  void CheckForLengthAttachement();
  void CreateLengthAttachement();

  int length_ = 1;
  int colorId_ = 0;
  Ref<QuestBrick> questPart_;
  Ref<Node> lengthIcon_;
};

}  // namespace tumbro
