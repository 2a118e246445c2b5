// The valley: which tribes are complete, which one is shown, and when all of it is saved.
#pragma once
#include "platform/base/Ref.h"
#include "village/tribe/Tribe.h"

namespace tumbro {

class TribeManager {
 public:
  static constexpr int numberOfTribes = 27;

  // From everywhere
  void SetActiveTribeIdFromMap(int tribeId);  // before the scene "Tribe" is loaded
  int ActiveTribeId() const;
  int LastTribeId() const;  // the first that isn't complete; 27 when all are
  int NewestTribe() const;  // that is open
  bool IsTribeOpen(int id) const;
  bool IsTribeComplete(int id) const;
  int GetTribeCompletedUpgradeCount(int id) const;
  int GetTribeTotalUpgradeCount(int id) const;

  // In the village
  Tribe* CurrentTribe() const { return currentTribe.Get(); }
  bool SetActiveTribe(int id);  // false when it isn't open
  bool GotoNext();
  bool GotoPrevious();
  void FadeOutActiveMenuInActiveTribe();  // the finger went elsewhere
  void WelcomeToNewReward();              // the clouds have opened: a tribe gives a booster to who enters it first

  // For the buildings
  void SaveTribesData(bool importance);
  bool SetTribeComplete(int id);  // false when it was before
  void DefineAmplifier();         // a building has risen

  // For the scene
  void Enter(Node& scene);
  void SaveAllData();  // once until the game resumes
  void Resume() { isDataSaved = false; }
  void ForgetTribe();  // the player's record has been replaced: what is shown belongs to the former one

 private:
  Ref<Node> scene;
  Ref<Tribe> currentTribe;
  bool isDataSaved = false;
};

// Stands in the scene "Tribe"; the tribe is built below its node in the scene's first frame, when all who follow
// `VillageNews::tribeShown` are there.
class VillageScene final : public Component {
 public:
  static Type Describe();

  void Started() override;
  void Paused(bool) override;
  void Quitting() override;
  void Destroyed() override;
};

}  // namespace tumbro
