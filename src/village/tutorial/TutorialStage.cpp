/*
 * Plays the single steps of the village lessons. The shared base lays a target over the control
 * that is meant, draws the eye back to it after a tap elsewhere, and answers the back key and a
 * timer. The stages add what differs: what must be prepared, which node is meant and what the
 * click does. A click carries out the real action, then EndStage hides the stage and moves the
 * tutorial on.
 */
#include "village/tutorial/TutorialStage.h"

#include "analytics/GameLog.h"
#include "persistence/AllOrNothing.h"
#include "platform/base/Services.h"
#include "platform/input/Pointers.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/World.h"
#include "platform/widgets/Button.h"
#include "shell/tutorial/TutorialManager.h"
#include "toolkit/dialogs/BackButtonAction.h"
#include "toolkit/screens/TutorialHand.h"
#include "village/clouds/CloudTribeController.h"
#include "village/menus/ButtonShowOverallTribeInfo.h"
#include "village/menus/LevelInfoPresentorMenu.h"
#include "village/menus/TribeAllElmentsPanel.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {
namespace {

using Step = GameLog::TribeTutorialStep;

void Report(Step step) {
  The<GameLog>().LogTutorialTribeStep(step);
}

TribeElements* Statue() {
  Tribe* tribe = The<TribeManager>().CurrentTribe();
  return tribe ? tribe->Find(elementsType::statue) : nullptr;
}

}  // namespace

Type TutorialStage::Describe() {
  return Described<TutorialStage>("TutorialStage",
                                  {Field("durationToGetDeactivate", &TutorialStage::durationToGetDeactivate),
                                   Field("target", &TutorialStage::target)},
                                  {Operation("OnClickActivation", &TutorialStage::OnClickActivation)});
}

void TutorialStage::Started() {
  // At -1 the stage waits for the player; from 0 upwards it clicks itself after that time.
  if (durationToGetDeactivate > -1) {
    After(durationToGetDeactivate, [this] { OnClickActivation(); });
  }
  SetPreconditions();
  After(0, [this] { LateStart(); });
}

// By now all else in the scene has claimed the back key.
void TutorialStage::LateStart() {
  BackButtonAction::SingleInstance().SetOverrideAction(*this, [this] { TakeByKey(); });
  if (auto* hand = node->GetBelow<TutorialHand>()) hand->SetMovement();
}

// Whoever taps elsewhere is shown once more where.
void TutorialStage::Update() {
  if (!target || !The<Pointers>().Tapped() || The<Pointers>().Holds(*target->Get<Button>())) return;
  // A punch still running is stopped and the size reset first; otherwise quick taps would start
  // from a swollen target and it could stay that way.
  The<Tweens>().Cancel(*target);
  target->place.scale = {1, 1};
  The<Tweens>().PunchScale(*target, {.4f, .4f}, .5f);
}

void TutorialStage::LateUpdate() {
  Node* meant = Meant();
  // Asked anew each frame, as the meant node may move or appear later, like a button in a menu
  // that opens. Until it is there, the target stays where it is.
  if (meant && target) target->SetWorldPosition(meant->WorldPosition());
}

void TutorialStage::TakeByKey() {
  // A stage without a target ignores the key, and so does one that is already hidden.
  if (target && node->Active()) OnClickActivation();
}

void TutorialStage::EndStage() {
  // Hidden before the manager goes on, so that two stages don't show at once.
  node->SetActive(false);
  The<TutorialManager>().GoToNextLevel();
}

Type TutorialStage1::Describe() {
  // Naming the base type brings in its fields and its click operation, which is why the lists here
  // are empty.
  return Described<TutorialStage1>("TutorialStage1", {}, {}, TypeOf<TutorialStage>());
}

void TutorialStage1::SetPreconditions() {
  constexpr int32_t statueAndMore = 60;
  The<TutorialManager>().SetShamo(statueAndMore);
  Report(Step::STEP_0);
}

Node* TutorialStage1::Meant() const {
  TribeElements* statue = Statue();
  return statue ? statue->node : nullptr;
}

void TutorialStage1::OnClickActivation() {
  Report(Step::STEP_1);
  // Does what a tap on the statue itself would do. Without a statue the stage still ends, so the
  // lessons can't get stuck.
  if (TribeElements* statue = Statue()) statue->OnBeingClicked();
  EndStage();
}

Type TutorialStage2::Describe() {
  return Described<TutorialStage2>("TutorialStage2", {}, {}, TypeOf<TutorialStage>());
}

Node* TutorialStage2::Meant() const {
  auto* menu = The<World>().FindComponent<LevelInfoPresentorMenu>();
  return menu ? menu->upgrade->button->node : nullptr;
}

// Paid, begun and remembered at once: who is killed now doesn't build it again.
void TutorialStage2::OnClickActivation() {
  AllOrNothing whole;
  Report(Step::STEP_2);
  // Must come before the shamo is set to 0, since the upgrade is paid from it.
  if (auto* menu = The<World>().FindComponent<LevelInfoPresentorMenu>()) menu->OnClickUpgrade();
  The<TutorialManager>().SetShamo(0);  // all of it goes into the statue: the list that follows offers nothing
  EndStage();
}

Type TutorialStage3::Describe() {
  return Described<TutorialStage3>("TutorialStage3", {}, {}, TypeOf<TutorialStage>());
}

Type TutorialStage4::Describe() {
  return Described<TutorialStage4>("TutorialStage4", {}, {}, TypeOf<TutorialStage>());
}

void TutorialStage4::SetPreconditions() {
  // The search is told to find switched-off nodes as well, for the button may still be hidden.
  // Meant and the click search without that and rely on it being on by then.
  if (auto* list = The<World>().FindComponent<ButtonShowOverallTribeInfo>(true)) list->node->SetActive(true);
}

Node* TutorialStage4::Meant() const {
  auto* list = The<World>().FindComponent<ButtonShowOverallTribeInfo>();
  return list ? list->node : nullptr;
}

void TutorialStage4::OnClickActivation() {
  Report(Step::STEP_3);
  if (auto* list = The<World>().FindComponent<ButtonShowOverallTribeInfo>()) list->ShowInfo();
  EndStage();
}

Type TutorialStage5::Describe() {
  return Described<TutorialStage5>("TutorialStage5", {}, {}, TypeOf<TutorialStage>());
}

void TutorialStage5::SetPreconditions() {
  // Repeated here because the lessons can resume at this stage from the saved number, without
  // passing stage 2.
  The<TutorialManager>().SetShamo(0);
}

Node* TutorialStage5::Meant() const {
  // Found by its name alone: if the node is renamed, the target no longer follows it.
  return The<World>().Find("btnClose");
}

void TutorialStage5::OnClickActivation() {
  Report(Step::STEP_4);
  if (auto* list = The<World>().FindComponent<TribeAllElmentsPanel>()) list->HideAndCleanUp();
  EndStage();
}

Type TutorialStage6::Describe() {
  return Described<TutorialStage6>("TutorialStage6", {}, {}, TypeOf<TutorialStage>());
}

// Through clouds, as always.
void TutorialStage6::OnClickActivation() {
  auto& clouds = CloudTribeController::Instance();
  // A tap while the clouds already cover the land is dropped, so the step isn't reported or ended
  // twice.
  if (clouds.Covers()) return;
  Report(Step::STEP_5);
  clouds.GotoState(cloudState::close, [this] {
    // Set before EndStage, so whatever the next step starts already finds it. Both wait until the
    // clouds have closed.
    The<CloudPassage>().MapToGamePart = true;
    EndStage();
  });
}

}  // namespace tumbro
