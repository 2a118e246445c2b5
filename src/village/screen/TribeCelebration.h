// A tribe is complete: sparks all over the village, then its picture of honour, which leads on to the map.
#pragma once
#include "platform/motion/Rig.h"
#include "platform/paint/Image.h"
#include "platform/paint/Label.h"
#include "toolkit/dialogs/VillageDialog.h"

namespace tumbro {

// The cards of the tribe that was completed last, and its picture of honour. Over any scene; from there on the player
// has seen them.
void CelebrateTribe();

class TribeCelebration final : public Component {
 public:
  static Type Describe();

  Ref<Node> parentOfEndParticles;

  void Created() override;

 private:
  Routine ShowEndParticles();
  Routine Congratulate();
};

class DialogTribeComplete final : public VillageDialog {
 public:
  static Type Describe();

  Ref<Label> message;
  Ref<Image> totem;
  std::vector<Ref<Image>> neighbours;
  Ref<Rig> shaman;
  Ref<Node> next;  // the card with the tribe that is open now
  Ref<Image> nextPicture;
  Ref<Label> nextName;
  Ref<Node> gotoareabutton, leave;

  void Initialize(int tribeId);
  void GoToNextTribe();  // over the map, which shows how it opens

  void Show() override;
  void Back() override;

 private:
  void SpringUp(Node&, float delay);

  bool last_ = false;
};

}  // namespace tumbro
