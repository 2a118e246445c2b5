#pragma once
#include <deque>
#include <string>

#include "platform/scene/Component.h"

namespace tumbro {

// What the last moves have led to: for whoever has just seen a board that can't be right. There is one of it.
class GamePlayTracker final : public Component {
 public:
  void AddNewText(const std::string& s, bool newMovement);
  std::string GetResult() const;
  const std::deque<std::string>& GamePlayImage() const { return gamePlayImage; }

  void Created() override;

 private:
  std::deque<std::string> gamePlayImage;  // of earlier moves
  std::string currentString;
};

// Shortcuts for looking into reported troubles.
void PrepareReportTools();

}  // namespace tumbro
