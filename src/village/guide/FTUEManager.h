// The village's first guide: at which of its steps a beginner stands. Arrows ask whether they show, after each
// `VillageNews::guideMoved`.
#pragma once
namespace tumbro {

class TribeElements;
class Tribe;
enum class ElementChange;

class FTUEManager {
 public:
  static constexpr int shamoInNeed = 90;  // before the first arrow shows

  // 0 upgrade the shaman's house, 1 wait for it, 2 tap it, 3 upgrade the totem, 4 over
  int GetFTUEstep() const;
  bool IsOver() const;
  bool ShowsArrows(int step) const;
  void CompleteTutorialStep(int step);  // never leads back

  // What the village tells
  void Follow(const Tribe&);
  void Follow(const TribeElements&, ElementChange);
  void FollowTap(const TribeElements&);
};

}  // namespace tumbro
