// The discs that stand for the quests of a pack, each with what is still missing.
#pragma once
#include <string>
#include <vector>

#include "platform/motion/Particles.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/scene/Node.h"
#include "progression/quests/Quest.h"

namespace tumbro {

class QuestNodeUI final : public Component {
 public:
  static Type Describe();

  Ref<Image> myImage;
  Ref<Label> myText;
  Ref<Node> plate;  // under the number
  Ref<Node> tick;
  Ref<Particles> particleOnReceive;

  void Initialize(const Quest&);
  void SetCount(int32_t more);  // an icon has landed
  void ShowDescription();       // the button
  QuestType MyType() const { return quest_.type; }

  void Created() override;

 private:
  void SetSprite();
  void Write();

  Quest quest_;  // as far as it is seen
};

// The discs of a whole pack. On the revival offer it shows the open one by itself.
class QuestTags final : public Component {
 public:
  static Type Describe();

  bool openPack = false;
  float turned = 0;  // the discs stand upright on a node that is turned so far

  void Show(const QuestPack&);
  void Clear();
  QuestNodeUI* Tag(int32_t id) const;  // null when there is none
  void Created() override;

 private:
  std::vector<Ref<QuestNodeUI>> tags_;
};

}  // namespace tumbro
