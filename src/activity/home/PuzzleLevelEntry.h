#pragma once
#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "activity/jigsaw/PuzzleProgress.h"
#include "activity/jigsaw/PuzzleStage.h"
#include "platform/base/Event.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "platform/widgets/Slider.h"

namespace tumbro {

// One picture on the home screen. It waits until its bundle has brought all that it needs.
class PuzzleLevelEntry final : public Component {
 public:
  static Type Describe();
  static constexpr double WaitForPuzzleRewardAnimationTime = 1.467;  // seconds after the home has come

  Ref<Node> WaitingPanel, LoadedPanel, LockMask, PlayPuzzleGameButton, frame, frameDone;
  Ref<Slider> PuzzleProcessBar;
  Ref<Label> PuzzleProcessText, title, pieces;  // the last: how many wait to be placed
  Ref<Image> PuzzlePreview, PuzzleEnterButtonImage;
  Ref<Node> details, paper, padlock;
  Ref<Node> placed;  // over the preview

  std::function<void(PuzzleLevelEntry&)> OnLevelLoaded;

  void Init(int32_t stage, bool immediately);
  void LoadNow();  // if it hasn't and its bundle has come
  void StartRewardAnimation();
  // So many places to the right of the chosen picture.
  void Present(int place);

  int32_t PuzzleID() const { return puzzleId_; }
  bool LevelLoaded() const { return bool(art_); }
  const std::shared_ptr<const PuzzleArt>& Art() const { return art_; }  // null while it loads
  bool LevelIsUnlocked() const { return unlocked_; }
  bool LevelAllCompleted() const { return art_ && currentPuzzleNum >= art_->PieceNum(); }
  int32_t NextLevel() const;  // counted from 1

  void Update() override;

 private:
  enum File { ArtObject, Levels, Normal, Grayscale };
  static constexpr std::array names{"ArtObject.prefab", "LevelConfigList.asset", "Preview_Normal.png",
                                    "Preview_Grayscale.png"};

  void Load();
  bool IsAvailable() const;  // its bundle is on this device
  void LoadLater();
  void Take(File, const std::shared_ptr<const std::string>&);
  void SetEntryUI();
  void ColourPlacedPieces(const PuzzleProgress&);
  void ShowNumber(int32_t);
  void ShowWaiting(int32_t pieces);  // to be placed
  void UpdateRewardAnimation();

  int32_t puzzleId_ = 0;
  bool unlocked_ = false;
  bool _setupAsyncStarted = false;
  std::array<std::shared_ptr<const std::string>, names.size()> files_;
  std::optional<StagePictures> pictures_;
  std::shared_ptr<const PuzzleArt> art_;
  int32_t lastPuzzleNum = 0, currentPuzzleNum = 0;
  bool processTextUpdated = true, processUIUpdated = true;
};

}  // namespace tumbro
