// The first steps in the village. A hand shows what to tap, and nothing else answers; the back key takes the step too.
#pragma once
#include "platform/base/Describe.h"
#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace tumbro {

class TutorialStage : public Component {
 public:
  static Type Describe();

  float durationToGetDeactivate = -1;  // seconds until it ends by itself; -1: it waits for the player
  Ref<Node> target;                    // what the player taps. Lies over what is meant

  virtual void OnClickActivation() { EndStage(); }

  void Started() override;
  void Update() override;
  void LateUpdate() override;

 protected:
  virtual void SetPreconditions() {}
  virtual Node* Meant() const { return nullptr; }  // where the hand points; null: it stays
  void EndStage();

 private:
  void LateStart();
  void TakeByKey();
};

// The statue
class TutorialStage1 final : public TutorialStage {
 public:
  static Type Describe();
  void OnClickActivation() override;

 protected:
  void SetPreconditions() override;
  Node* Meant() const override;
};

// The button in its menu
class TutorialStage2 final : public TutorialStage {
 public:
  static Type Describe();
  void OnClickActivation() override;

 protected:
  Node* Meant() const override;
};

// The statue grows
class TutorialStage3 final : public TutorialStage {
 public:
  static Type Describe();
};

// The list of all buildings
class TutorialStage4 final : public TutorialStage {
 public:
  static Type Describe();
  void OnClickActivation() override;

 protected:
  void SetPreconditions() override;
  Node* Meant() const override;
};

// Its way out
class TutorialStage5 final : public TutorialStage {
 public:
  static Type Describe();
  void OnClickActivation() override;

 protected:
  void SetPreconditions() override;
  Node* Meant() const override;
};

// Off to the first game
class TutorialStage6 final : public TutorialStage {
 public:
  static Type Describe();
  void OnClickActivation() override;
};

}  // namespace tumbro
