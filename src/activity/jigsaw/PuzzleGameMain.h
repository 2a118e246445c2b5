// The scene "PuzzleGame": the player puts the pieces that the levels have won into their picture.
#pragma once
#include <optional>

#include "activity/jigsaw/LayerPurse.h"
#include "activity/jigsaw/PuzzleBox.h"
#include "activity/jigsaw/PuzzleHint.h"
#include "activity/jigsaw/PuzzlePicture.h"
#include "activity/jigsaw/PuzzleProcessBar.h"
#include "activity/jigsaw/PuzzleProgress.h"

namespace tumbro {

class PuzzleGameMain final : public Component {
 public:
  static Type Describe();

  Ref<tumbro::PuzzleBox> PuzzleBox;
  Ref<PuzzlePicture> PuzzleContent;
  Ref<PuzzleProcessBar> ProcessBar;
  Ref<Node> PuzzleRewardGroup;  // a layer's reward flies from there
  Ref<LayerPurse> PuzzleRewardEndPos;
  Ref<PuzzleHint> ActivityUITutorial_Puzzle;
  Ref<Node> btnNext;  // only when there is another picture

  Event<PuzzleImage&> OnPuzzleImageMatched;
  Event<int> OnPuzzleLayerCompleted;

  const PuzzleProgress& Progress() const { return *progress_; }

  void BackToHome();
  void NextPicture();
  void ResetAll();  // the picture begins anew

  void Started() override;
  void Update() override { CheckCurrentLayerPuzzleMatch(); }
  void Paused(bool) override;

 private:
  void CheckCurrentLayerPuzzleMatch();
  void Match(PuzzleImage&);
  void UnlockNextLayer(int completed, const std::optional<Reward>&);
  void PlayGetPuzzleRewardAnimation(const Reward&);
  void CheckPuzzleTutorial();
  void CompletePuzzleTutorial(int piece);
  void OnCompleted(bool atOnce);
  void ReportPlaying(const char* action) const;
  void ReportEnd(const char* action) const;

  std::optional<PuzzleProgress> progress_;
};

}  // namespace tumbro
