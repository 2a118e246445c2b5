#pragma once
#include "progression/quests/QuestTags.h"
#include "progression/quests/StarPanel.h"

namespace tumbro {

struct QuestCounted;

// The quests in play, on a string at the monster's earring. What has been cleared flies to its tag; once all has landed
// and is done, a star flies to the season's panel and the string goes.
class QuestRepresentor final : public Component {
 public:
  static Type Describe();

  Ref<Node> string;  // turns around its upper end
  Ref<QuestTags> tags;
  Ref<Node> cord, tassel;
  Ref<SliderStartBattlePass> starSlider;
  Ref<Node> questCompleteMessage;  // rays, words and the star that flies away
  Ref<Node> star;
  Ref<Node> newQuests;  // rising words

  // Something covers the earring down to there, a height in the world. Nothing: it is free again.
  void HangBelow(std::optional<float> height);

  void Created() override;

 private:
  void Initialize();
  Routine Introduce();
  void ShowPanel();
  void HidePanel();
  Routine ShowRoad(int32_t completed);
  void Hang(size_t tags);
  void RunFlyingIcon(const QuestCounted&);
  void OnFlyItemEnd(int32_t id, int32_t amount);
  void OnQuestPackSatisfied();
  Routine Celebrate();
  Routine Announce();
  void ShowQuestBrickStarAnim(Vec2 from);

  Vec2 rest_;  // where the string hangs
  int InFlyItem = 0;
  bool questPackSatisfied = false;
  bool announces_ = false;  // the words for new quests are due or on their way
};

}  // namespace tumbro
