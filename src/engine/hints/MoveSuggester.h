#pragma once
#include <optional>

#include "platform/base/Describe.h"
#include "platform/scene/Component.h"

namespace tumbro {

class BlockInSuggestion;

// Points at a slide that fills a row when the player has left a settled board alone for a while. A game has only so
// many hints; after the last one this is disabled.
class MoveSuggester final : public Component {
 public:
  static Type Describe();

  void SetProperties(int numberOfSuggestion, int durationToShowSuggestion);

  void OnEndOfDragging();  // the board has settled and accepts a move
  void OnStartDragging();  // it doesn't any more

  void Started() override;
  void LateUpdate() override;

 private:
  void Show();
  void Hide();

  int maxSuggestion = 5;
  int numberOfCurrentSuggestion = 0;
  Ref<BlockInSuggestion> blockInSuggestion;  // the brick hinted last

  float maxTimeInterval = 20;            // idle seconds before a hint
  std::optional<double> chronometerome;  // when the idle wait began
};

}  // namespace tumbro
