/*
 * Runs queued commands and keeps a registry of the movements that hold the turn. ProcessAnimList
 * starts the whole queue once the registry is empty; each Anim then enters itself, and the end of
 * its tween takes it out after a short hold. Entries whose node is destroyed are swept out when
 * AnimationInProgress is asked. For DestroyRow, both ways out report the brick through removed.
 */
#include "engine/turn/AnimManager.h"

#include <algorithm>

#include "platform/base/Log.h"
#include "platform/base/Services.h"
#include "platform/motion/Tween.h"

namespace tumbro {
namespace {

constexpr float highlightSeconds = .5f;  // a cleared row shines that long before its bricks go

}  // namespace

const char* NameOf(AnimTypeEnum type) {
  switch (type) {
    case AnimTypeEnum::DestroyRow:
      return "DestroyRow";
    case AnimTypeEnum::FallFreeBricks:
      return "FallFreeBricks";
    case AnimTypeEnum::FingerMove:
      return "FingerMove";
    case AnimTypeEnum::CreateRow:
      return "CreateRow";
    case AnimTypeEnum::BoosterCleanColor:
      return "BoosterCleanColor";
    case AnimTypeEnum::BoosterCleanBoard:
      return "BoosterCleanBoard";
    case AnimTypeEnum::BoosterBlowing:
      return "BoosterBlowing";
    case AnimTypeEnum::BoosterSmashBlocks:
      return "BoosterSmashBlocks";
    case AnimTypeEnum::HighlightRow:
      return "HighlightRow";
    case AnimTypeEnum::HelperSpiritDestroyBlocks:
      return "HelperSpiritDestroyBlocks";
    case AnimTypeEnum::HelperSpiritLightningDestroy:
      return "HelperSpiritLightningDestroy";
    case AnimTypeEnum::WaitType:
      return "WaitType";
    case AnimTypeEnum::ShamanDestroy:
      return "ShamanDestroy";
    case AnimTypeEnum::RevivalAnimation:
      return "RevivalAnimation";
  }
  return "";
}

void Anim::ExecuteAnimation() {
  auto& registry = The<AnimTimingManager>();
  Node* node = go.Get();
  registry.StartAnim(animType, node);
  // Without a node there is no tween to report the end, so the entry is ended right here and
  // leaves after its hold.
  if (!node) return registry.StopAnim(animType);
  // The type is captured by value because the queue has let go of this command by the time the
  // tween completes.
  move(*node).OnComplete([type = animType] { The<AnimTimingManager>().StopAnim(type); });
}

void AnimManager::ProcessAnimList() {
  if (The<AnimTimingManager>().AnimationInProgress()) return;
  while (!AnimQueue.empty()) {
    // Taken off the queue before it runs, so a command may add others; they still run in this
    // pass.
    auto command = std::move(AnimQueue.front());
    AnimQueue.pop_front();
    command->ExecuteAnimation();
  }
}

bool AnimTimingManager::AnimationInProgress() {
  std::vector<int32_t> lost;
  std::erase_if(animTypeList_, [&](const Entry& entry) {
    if (!entry.tied || entry.moving) return false;
    if (entry.type.animTypeEnum == AnimTypeEnum::DestroyRow) lost.push_back(entry.type.animId);
    return true;
  });
  // Reported only after the sweep, so that the callback can change the registry. What it starts
  // counts in the answer below.
  for (int32_t brickId : lost) {
    if (removed) removed(brickId);
  }
  return !animTypeList_.empty();
}

void AnimTimingManager::StartAnim(const AnimType& type, Node* moving) {
  // Whether there was a node is noted separately, since an empty reference alone can't tell a
  // destroyed node from one that never was.
  animTypeList_.push_back({type, moving != nullptr, moving});
}

void AnimTimingManager::StopAnim(const AnimType& type) {
  if (!host) return Finish(type);
  host->After(type.holdSeconds, [this, type] { Finish(type); });
}

void AnimTimingManager::Finish(const AnimType& type) {
  auto entry = std::find_if(animTypeList_.begin(), animTypeList_.end(),
                            [&](const Entry& each) { return each.type.animId == type.animId; });
  if (entry == animTypeList_.end()) {  // the brick is gone already, and its id may be another's
    return LogInfo("StopAnim method could not found id: " + std::to_string(type.animId) + " of type " +
                   NameOf(type.animTypeEnum));
  }
  animTypeList_.erase(entry);
  // The entry is gone before the callback runs, so the callback doesn't find this brick still
  // moving.
  if (type.animTypeEnum == AnimTypeEnum::DestroyRow && removed) removed(type.animId);
}

int AnimTimingManager::Count(AnimTypeEnum type) const {
  return int(std::count_if(animTypeList_.begin(), animTypeList_.end(),
                           [&](const Entry& entry) { return entry.type.animTypeEnum == type; }));
}

void AnimTimingManager::AddBoosterAnimation(AnimTypeEnum type) {
  // Has no node, so the sweep passes over it and it holds the turn until it is taken out.
  StartAnim({0, type});
}

void AnimTimingManager::RemoveBoosterAnimation(AnimTypeEnum type) {
  auto remove = [this, type] {
    std::erase_if(animTypeList_, [&](const Entry& entry) { return entry.type.animTypeEnum == type; });
  };
  // A highlighted row keeps holding the turn while it shines; other kinds, or any kind without a
  // host, leave at once.
  if (type != AnimTypeEnum::HighlightRow || !host) return remove();
  host->After(highlightSeconds, remove);
}

void AnimTimingManager::resetAnimList() {
  // Drops the entries without reporting any brick as removed.
  animTypeList_.clear();
}

std::string AnimTimingManager::PrintAnimList() const {
  std::string text = "PrintAnimList:\n";
  for (const Entry& entry : animTypeList_) {
    text += std::to_string(entry.type.animId) + ", " + NameOf(entry.type.animTypeEnum) + '\n';
  }
  return text;
}

}  // namespace tumbro
