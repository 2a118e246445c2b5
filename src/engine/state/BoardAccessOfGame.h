/*
 * Lets the platform's BoardAccess show, load and locate bricks on this game's board.
 */
#pragma once
#include "platform/application/BoardAccess.h"

namespace tumbro {

class BoardAccessOfGame final : public BoardAccess {
 public:
  nlohmann::ordered_json Show() const override;
  void Load(const nlohmann::ordered_json&) override;
  Vec2 Grip(int brick) const override;
};

}  // namespace tumbro
