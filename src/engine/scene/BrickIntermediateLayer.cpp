/*
 * Decides when a brick is set up whether it carries a quest pack and whether it shows the icon of
 * a wanted length. When the brick goes, it reports that either to its quest part or as general
 * news. Initialize has to run first, since the other steps rely on the length it stores.
 */
#include "engine/scene/BrickIntermediateLayer.h"

#include "engine/GameNews.h"
#include "engine/outside/QuestManager.h"
#include "engine/outside/RunningSeason.h"
#include "engine/state/GameData.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Random.h"
#include "platform/base/Services.h"
#include "platform/paint/Image.h"
#include "platform/scene/Templates.h"

namespace tumbro {
namespace {

constexpr float chanceOfHavingQuest = .25f;
constexpr int longestQuestBrick = 2;

}  // namespace

void BrickIntermediateLayer::Initialize(bool onLoadSaveGame, const Brick& brick) {
  length_ = brick.brickLength;
  colorId_ = brick.colorId;
  // Only new bricks draw lots; a loaded one would otherwise get another chance with each load.
  if (!onLoadSaveGame) SetQuestIfItHas();
  CheckForLengthAttachement();
}

void BrickIntermediateLayer::SetQuestIfItHas() {
  // Bricks longer than 2 leave before a random number is drawn; about one in four of the others
  // goes on to ask for a quest.
  if (length_ > longestQuestBrick || The<Random>().Unit() >= chanceOfHavingQuest) return;
  // The node's name must be the brick's number, or stoi throws.
  std::string prefab = The<QuestManager>().HasQuestBrick(std::stoi(node->name));
  if (!prefab.empty()) AttachQuestPrefab(prefab);
}

void BrickIntermediateLayer::AttachQuestPrefab(const std::string& prefab) {
  // Without a season nothing is built, and the manager is told that its pack found no place.
  if (!The<RunningSeason>().IsThereAny()) return The<QuestManager>().UnsuccessQuetBrickAttaching();
  Node& overlay = The<Templates>().Make(prefab, *node);
  questPart_ = overlay.Get<QuestBrick>();
  if (Node* front = node->Child("Front")) {
    front->SetActive(false);  // with its face
  } else {
    LogError("there is error in finding the sprite renderer in brick :" + node->name);
  }
  if (questPart_) questPart_->Initialize(length_);
}

void BrickIntermediateLayer::CheckForLengthAttachement() {
  if (The<GameData>().board.IsActivity()) return;
  // One length is asked for at a time, and only bricks of exactly that length match.
  if (The<QuestManager>().IsThereAnyLengthQuest() == length_) CreateLengthAttachement();
}

void BrickIntermediateLayer::CreateLengthAttachement() {
  lengthIcon_ = The<Templates>().Make("Prefabs/QUEST_FTUE/LengthIcon"_template, *node, [this](Node& icon) {
    icon.place.position = {-.358f, .018f};
    // The brick is stretched by its length, so the icon is narrowed to match: at length 3 it gets
    // .2, which shows as .6.
    icon.place.scale = {.6f / float(length_), .6f};
    if (auto* picture = icon.Get<Image>()) picture->sprite = The<RunningSeason>().QuestLengthSymbol();
  });
}

void BrickIntermediateLayer::CheckForlengthIcon(int lengthQuest, bool show) {
  if (lengthQuest != length_) return;
  // Checking for an icon makes repeated calls harmless: no second one is laid over the first.
  if (show && !lengthIcon_) CreateLengthAttachement();
  if (!show && lengthIcon_) node->world.Destroy(*lengthIcon_);
}

void BrickIntermediateLayer::GettingDestroyed() {
  if (The<GameData>().board.IsActivity()) return;    // its goals count other things
  The<GameData>().now.brickIdCounter_LastSave = -1;  // what it counts for is saved when the board rests
  // A brick with a quest part reports through that alone and raises no `brickGone`.
  if (questPart_) return questPart_->OnGettingDestroy();
  Vec2 position = node->WorldPosition();
  // Without an icon, the brick's own position serves for both.
  Vec2 iconPosition = lengthIcon_ ? lengthIcon_->WorldPosition() : position;
  The<GameNews>().brickGone.Raise({length_, colorId_, position, iconPosition});
}

}  // namespace tumbro
