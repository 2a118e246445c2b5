/*
 * Draws a pack's quests as tags, one node for each quest. A tag keeps its own copy of the quest,
 * and its number goes down when SetCount is told of a landed icon, not when the pack counts.
 * QuestTags finds a tag by its place in the pack, and gives nothing for a place without one, so
 * callers must check.
 */
#include "progression/quests/QuestTags.h"

#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Canvas.h"
#include "platform/scene/Templates.h"
#include "progression/quests/Quests.h"
#include "progression/season/BattlePassManager.h"
#include "toolkit/dialogs/UIGameMessage.h"
#include "toolkit/services/SkinManager.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

std::string PictureOf(const Quest& quest) {
  switch (quest.type) {
    case QuestType::Color: {
      // A quest for bricks of whatever colour borrows the picture of colour 0.
      int colour = quest.expectedValue.empty() ? 0 : quest.expectedValue[0] - '0';
      return The<SkinManager>().GetCurrentSkin().GetNormalIconByColorID(colour);
    }
    case QuestType::Length:
      return The<BattlePassManager>().Picture("symbol");
    case QuestType::type:
      return "bricks/icon-stone"_picture;
    case QuestType::levelUp:
      return "quests/level"_picture;
    case QuestType::shamoGathering:
      return "icons/shamo-red"_picture;
    case QuestType::shamanPowerUsage:
      return "quests/power"_picture;
    case QuestType::Combo:
      return "quests/combo"_picture;
    case QuestType::Void:
      break;
  }
  // Void ends here, and so would a number outside the enum.
  return "quests/void"_picture;
}

// The key of its text
std::string HintOf(const Quest& quest) {
  const BattlePassScheduleItem* season = The<BattlePassManager>().Season();
  // The season brings its own text for its sign. Without a season, Length gets its key like the
  // other types, from the printed type.
  if (quest.type == QuestType::Length && season) return season->questDefiner->questLengthSymbolDescription;
  return "txt_Quest_" + TypeOf<QuestType>()->Print(&quest.type);
}

}  // namespace

Type QuestNodeUI::Describe() {
  using Tag = QuestNodeUI;
  return Described<Tag>("QuestNodeUI",
                        {Field("myImage", &Tag::myImage), Field("myText", &Tag::myText), Field("plate", &Tag::plate),
                         Field("tick", &Tag::tick), Field("particleOnReceive", &Tag::particleOnReceive)},
                        {Operation("ShowDescription", &Tag::ShowDescription)});
}

void QuestNodeUI::Created() {
  // The pictures of Color quests come from the current skin, so they are looked up again when it
  // changes.
  The<SkinManager>().skinChangedEvent.Add(*this, [this] { SetSprite(); });
}

void QuestNodeUI::Initialize(const Quest& quest) {
  // A copy, because the pack may be ahead of what has landed on the tag.
  quest_ = quest;
  SetSprite();
  Write();
}

void QuestNodeUI::SetSprite() {
  myImage->sprite = PictureOf(quest_);
}

void QuestNodeUI::SetCount(int32_t more) {
  // The argument is added, not set. With a target of 5 and a count of 3, 2 more leave nothing
  // missing, and Write swaps the plate for the tick.
  quest_.count += more;
  Write();
  if (quest_.Missing() <= 0) The<SoundTrigger>().PlayQuestPanel_QuestAchieved();
  particleOnReceive->Play();
  The<Tweens>().PunchRotation(*node, 4, .6f);
}

void QuestNodeUI::Write() {
  bool done = quest_.Missing() <= 0;
  myText->SetText(ShownNumber(quest_.Missing()));
  plate->SetActive(!done);
  tick->SetActive(done);
}

void QuestNodeUI::ShowDescription() {
  constexpr float seconds = 2.5f;
  // Across, the message follows the canvas; its height is the tag's.
  Vec2 place = node->GetInParents<Canvas>()->node->WorldPosition();  // it is wider than what is left beside the tag
  place.y = node->WorldPosition().y;
  UIGameMessage::DisplayMessage(HintOf(quest_), place, seconds);
}

Type QuestTags::Describe() {
  return Described<QuestTags>("QuestTags",
                              {Field("openPack", &QuestTags::openPack), Field("turned", &QuestTags::turned)});
}

void QuestTags::Created() {
  // With openPack the tags fill themselves from the pack in play; otherwise they stay empty until
  // somebody calls Show.
  const QuestPack* pack = openPack ? The<Quests>().Pack() : nullptr;
  if (pack) Show(*pack);
}

void QuestTags::Show(const QuestPack& pack) {
  constexpr float alone = -20, first = -80, next = 120, aside = -1.5f;
  Clear();
  for (const Quest& quest : pack.items) {
    // A single tag hangs at -20. Two hang at -80 and 40, as tags_ holds 0 and then 1 when this is
    // worked out.
    float x = pack.items.size() == 1 ? alone : first + next * float(tags_.size());
    Node& tag = The<Templates>().Make("progression/QuestNode"_template, *node, [&](Node& made) {
      made.place.position = {x, aside};
      made.place.rotation = -turned;
    });
    // Added in the order of the pack, so the index here matches the id that Restart gave the
    // quest.
    tags_.push_back(tag.Get<QuestNodeUI>());
    tags_.back()->Initialize(quest);
  }
}

void QuestTags::Clear() {
  for (auto& tag : tags_) {
    // A tag may have gone already, and its Ref is then empty.
    if (tag) node->world.Destroy(*tag->node);
  }
  tags_.clear();
}

QuestNodeUI* QuestTags::Tag(int32_t id) const {
  return id >= 0 && size_t(id) < tags_.size() ? tags_[size_t(id)].Get() : nullptr;
}

}  // namespace tumbro
