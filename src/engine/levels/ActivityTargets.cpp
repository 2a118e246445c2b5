/*
 * Turns an event of the board into the bricks it counts for, with an empty list for other modes,
 * other events and bricks without a record.
 */
#include "engine/levels/ActivityTargets.h"

namespace tumbro {

std::vector<Brick> TargetsClearedBy(const BoardEvent& event, const Board& board) {
  using Kind = BoardEvent::Kind;
  if (!board.IsActivity() || (event.kind != Kind::FeatureRemoved && event.kind != Kind::BrickRemoved)) return {};
  const BrickFeature* record = board.brickFeatures.Find(event.brickId);
  if (!record) return {};
  std::vector<Brick> targets{{BrickLengthOf(event.brickId), record->brickColorId, record->brickType, event.feature,
                              record->skinId, event.brickId}};
  if (event.kind == Kind::FeatureRemoved || event.feature == BrickThemeTypeEnum::Normal) return targets;
  // A stone brick that goes whole counts twice, once as stone and once as plain.
  targets.push_back(targets.front());
  targets.back().featureType = BrickThemeTypeEnum::Normal;
  return targets;
}

}  // namespace tumbro
