// Points, gems and presents of cleared bricks, and the high score at the end.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "platform/base/Geometry.h"

namespace tumbro {

struct Reward;

class ScoreManager {
 public:
  // Points rise over a brick that has scored. The score itself is the rules' business.
  void ShowBrickScore(int32_t brickId, int row, int column, int points);
  void PopBrickScore(Vec2 position, const std::string& text, const Colour&);

  void SetEarnedGem(int32_t bonusBrickId);
  void SetEarnedPresentBlock(int32_t presentBlockId);
  void SetEarnedPresentBlockFrom_PanelOrPopup(const Reward&, std::string_view from);
  void ForgetPresent();  // it has been paid
  bool PresentLiesOnBoard() const;

  void SaveScoreOnLevelEnd();
  int32_t GetHighScoreOfTheme() const;
  int32_t GetHighScoreOfMode() const;  // timed games have one of their own
  int32_t GetBestSoFar() const;        // also when the game that runs has just beaten it
};

}  // namespace tumbro
