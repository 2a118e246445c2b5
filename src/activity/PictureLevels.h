// What the pictures ask of their levels.
#pragma once
namespace tumbro {

class PictureLevels {
 public:
  virtual ~PictureLevels() = default;

  virtual void PlayActivityMode() {}            // the home's button: the chosen picture's next level
  virtual void OpenPuzzleCollectTipsPopup() {}  // a grey piece in the jigsaw was touched
};

}  // namespace tumbro
