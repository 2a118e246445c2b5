// The tribe on the screen: knows its buildings and passes news between them.
#pragma once
#include <string>
#include <vector>

#include "platform/scene/Component.h"
#include "village/buildings/TribeElements.h"

namespace tumbro {

class Tribe final : public Component {
 public:
  static Type Describe();

  const TribeData* data = nullptr;

  int Id() const { return data->id; }
  std::string Name() const;                                                    // in the player's language
  const std::vector<TribeElements*>& GetElements() const { return elements; }  // in the table's order
  TribeElements* Find(elementsType) const;
  bool IsThesePrerequisiteSatisfied(elementsType, int requiredLevel) const;
  int ReadyToUpgradeCounter() const;                // `VillageNews::elementChanged` tells when to ask again
  std::vector<OverallInfo> GetOverallInfo() const;  // the rows of the list, in their order

  void InitializeTribeElement(std::vector<TribeElements*>);
  void DefineStates();                          // shamo, wisdom or a level has changed
  void SetFocusedTribeElement(TribeElements*);  // the last that was tapped; null: the finger went elsewhere
  bool HasTribeElementFocus(const TribeElements& element) const { return currentFocusedTribeElement == Ref(element); }
  void SendDataForPacking();
  void SendDataToDORevoraLog(bool onEnter, bool isTheLastTribe) const;
  void SetComplete();  // also each time that a finished tribe is shown

 private:
  Routine FinishCompletion(bool first);

  std::vector<TribeElements*> elements;
  Ref<const TribeElements> currentFocusedTribeElement;
};

}  // namespace tumbro
