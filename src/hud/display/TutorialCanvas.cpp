/*
 * Leads the player through the first lesson as a chain of steps, where a step sets what the
 * continue and back buttons do next. The explanation gives way to the player's own try once the
 * top curtain has parted. After that, either the continue button or the closing message ends the
 * lesson through EndTutorialLogically and destroys the canvas. Handlers capture the canvas, so the
 * back button's override is taken away before the canvas goes. The small classes at the end ask
 * for the canvas in the scene, or lock the board while tips are enabled.
 */
#include "hud/display/TutorialCanvas.h"

#include "analytics/GameLog.h"
#include "engine/state/GameData.h"
#include "engine/turn/GameEngine.h"
#include "engine/turn/LevelManager.h"
#include "engine/turn/TBDragToMoveCustom.h"
#include "hud/flow/BeginGame.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Groups.h"
#include "platform/paint/Label.h"
#include "platform/scene/Templates.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/BackButtonAction.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/services/SkinManager.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

constexpr const char* canvas = "Prefabs/TutorialGameScene/TutorialGameScene"_template;

// The only one that the first move can be made with. All others wait for the tutorial's end.
void FreeFirstBrick() {
  // The lesson relies on the first board having its brick at this cell. When no node or no drag
  // component belongs to the id found there, nothing is freed.
  int32_t id = The<GameData>().board.boardMatrix[1][5];
  Node* brick = The<GameEngine>().FindBrick(id);
  auto* drag = brick ? brick->Get<TBDragToMoveCustom>() : nullptr;
  if (drag) drag->SetEnabled(true);
}

// The demonstration has the board's floor for itself.
void ShowRealBricks(bool shown) {
  constexpr float seconds = .3f;
  The<Tweens>().FadeTo(*The<GameEngine>().bricks, shown ? 1 : 0, seconds);
}

}  // namespace

Type TutorialCanvas::Describe() {
  return Described<TutorialCanvas>(
      "TutorialCanvas",
      {Field("pnlTutorial1", &TutorialCanvas::pnlTutorial1), Field("pnlTutorial2", &TutorialCanvas::pnlTutorial2),
       Field("pnlTutorialExplanation", &TutorialCanvas::pnlTutorialExplanation),
       Field("pnlTutorialAction", &TutorialCanvas::pnlTutorialAction),
       Field("pnlTutorial1TopCurtain", &TutorialCanvas::pnlTutorial1TopCurtain),
       Field("pnlTutorial1BottomCurtain", &TutorialCanvas::pnlTutorial1BottomCurtain),
       Field("pnlTutorial1ImgLogo", &TutorialCanvas::pnlTutorial1ImgLogo),
       Field("pnlTutorial1TxtTutorialTop", &TutorialCanvas::pnlTutorial1TxtTutorialTop),
       Field("btnTutorialModalContinue", &TutorialCanvas::btnTutorialModalContinue),
       Field("pnlTutorialEnd", &TutorialCanvas::pnlTutorialEnd)},
      {Operation("HidePanel", &TutorialCanvas::HidePanel)});
}

TutorialCanvas* TutorialCanvas::Open() {
  World& world = The<World>();
  // Destroyed at once and not later, so that the old canvas is gone before the new one is made and
  // a search can't find both.
  if (auto* older = world.FindComponent<TutorialCanvas>(true)) world.DestroyNow(*older->node);
  if (!The<Templates>().Has(canvas)) {
    LogError("there is a problem in tutorial system in afteraction");
    // Callers have to expect null when the template is missing.
    return nullptr;
  }
  return The<Templates>().Make(canvas, world.Scene()).Get<TutorialCanvas>();
}

void TutorialCanvas::Created() {
  The<Attention>().Hold(*this, Attention::Lessons);
}

void TutorialCanvas::ShowTutorial1stStepModal() {
  constexpr double untilAnywhere = 7;
  // One handler for the button, the back button and, later, the whole panel. ShowTutorial1stStep
  // ignores repeated calls, so it doesn't matter which of them comes first or how often.
  auto tryIt = [this] { ShowTutorial1stStep(); };
  btnTutorialModalContinue->onClick = {tryIt};
  BackButtonAction::SingleInstance().SetOverrideAction(*this, tryIt);
  std::string animation = The<SkinManager>().GetCurrentSkin().GetTutorialAnimation();
  if (The<Templates>().Has(animation)) {
    // Hung beside the bricks and not among them, so that fading the bricks out leaves the
    // demonstration visible. For a skin without an animation the real bricks stay in view and
    // firstMove_ stays empty.
    firstMove_ = The<Templates>().Make(animation, *The<GameEngine>().bricks->Parent());
    ShowRealBricks(false);
  }
  After(untilAnywhere, [this, tryIt] {
    // The player may have gone on within the seven seconds. The button is hidden by then, and
    // there is nothing left to point at.
    if (!pnlTutorialExplanation->Active()) return;
    Node& button = *btnTutorialModalContinue->node;
    The<Tweens>().ScaleTo(button, {1.2f, 1.2f}, .8f).Eased(ease::InBack).BackAndForth();
    if (Node* shine = button.Child("face/btnHighlightImage")) {
      The<Tweens>().MoveTo(*shine, {500, 0}, 3).Eased(ease::OutExpo).Repeated();
    }
    pnlTutorial1->Get<Button>()->onClick = {tryIt};
  });
}

void TutorialCanvas::ShowTutorial1stStepModalAfterAction() {
  auto goOn = [this] {
    // The override has to go before the canvas does, because its handler captures this.
    BackButtonAction::SingleInstance().DeleteOverrideAction(*this);
    The<LevelManager>().EndTutorialLogically();
    node->world.Destroy(*node);
  };
  Node& button = *btnTutorialModalContinue->node;
  button.Child("label")->Get<Label>()->SetText(Texts::Get("btn_TutorialContinue"));
  btnTutorialModalContinue->onClick = {goOn};
  BackButtonAction::SingleInstance().SetOverrideAction(*this, goOn);
  The<Tweens>().ScaleTo(button, {1.1f, 1.1f}, 1).Eased(ease::InCirc).BackAndForth();
  // Takes back at once the 300 by which ShowTutorial1stStep moved the curtain, so it belongs after
  // that movement has finished.
  pnlTutorial1TopCurtain->place.position.y -= 300;
}

// To the board. The buttons behind the leaves stay out of reach.
void TutorialCanvas::LetTouchesThrough() {
  pnlTutorial1->Get<Button>()->SetEnabled(false);
}

void TutorialCanvas::PartCurtain(Node& curtain, float way, float seconds, std::function<void()> then) {
  The<Tweens>().MoveBy(curtain, {0, way}, seconds).OnComplete(std::move(then));
}

void TutorialCanvas::ShowTutorial1stStep() {
  if (!pnlTutorialExplanation->Active()) return;  // a second tap
  FreeFirstBrick();
  The<SoundTrigger>().PlayButtonClick();
  // Ends the pulsing that starts when the player hesitates for seven seconds.
  The<Tweens>().Cancel(*btnTutorialModalContinue->node);
  btnTutorialModalContinue->node->SetActive(false);
  pnlTutorialExplanation->SetActive(false);
  if (firstMove_) node->world.Destroy(*firstMove_);
  ShowRealBricks(true);
  // The game begins when the curtain has parted, one second later. Until then the back button
  // keeps its override, which runs into the check at the top and does nothing.
  PartCurtain(*pnlTutorial1TopCurtain, 300, 1, [this] {
    BackButtonAction::SingleInstance().DeleteOverrideAction(*this);
    BeginGame();
    pnlTutorialAction->SetActive(true);
    LetTouchesThrough();
    The<GameLog>().LogTutorialAnimationAcknowledged();
  });
}

void TutorialCanvas::ShowTutorialEndWithCurtainAnimation() {
  constexpr float seconds = .5f;
  pnlTutorialAction->SetActive(false);
  pnlTutorial1ImgLogo->SetActive(false);
  pnlTutorial1TxtTutorialTop->SetActive(false);
  PartCurtain(*pnlTutorial1BottomCurtain, -300, seconds);
  // Both curtains take the same half second, so waiting for one of them is enough before the
  // message appears.
  PartCurtain(*pnlTutorial1TopCurtain, 1200, seconds, [this] {
    The<GameLog>().LogTutorialFirstActionComplete();
    ShowTutorialLastMessage();
  });
}

void TutorialCanvas::ShowTutorialLastMessage() {
  BackButtonAction::SingleInstance().SetOverrideAction(*this, [this] { HidePanel(); });
  pnlTutorial2->SetActive(true);
  Node& night = *pnlTutorialEnd->Parent();
  // The starting values for the two tweens: the background comes in from transparent, the panel
  // grows from 80 percent to its full size.
  night.Get<FadeGroup>()->alpha = 0;
  The<Tweens>().FadeTo(night, 1, .12f);
  pnlTutorialEnd->place.scale = {.8f, .8f};
  The<Tweens>().ScaleTo(*pnlTutorialEnd, {1, 1}, .3f).Eased(ease::OutBack);
}

void TutorialCanvas::HidePanel() {
  constexpr std::string_view leaving = "leaving";
  // The name tells the closing movement from the opening one. A tap while the panel still opens
  // closes it, but a second tap while it closes is ignored, so the tutorial isn't ended twice.
  if (The<Tweens>().IsMoving(*pnlTutorialEnd, leaving)) return;
  BackButtonAction::SingleInstance().DeleteOverrideAction(*this);
  // The opening tweens may still run, and would pull scale and alpha against the closing ones.
  The<Tweens>().Cancel(*pnlTutorialEnd);
  The<Tweens>().Cancel(*pnlTutorialEnd->Parent());
  The<Tweens>().FadeTo(*pnlTutorialEnd->Parent(), 0, .3f);
  The<Tweens>().ScaleTo(*pnlTutorialEnd, {0, 0}, .3f).Eased(ease::OutQuad).Named(leaving).OnComplete([this] {
    // The tutorial counts as over when the panel has shrunk away, .3 seconds after the tap.
    The<LevelManager>().EndTutorialLogically();
    node->world.Destroy(*node);
  });
}

bool TutorialInScene::IsShown() const {
  return SingletonManager::Get<TutorialCanvas>() != nullptr;
}

void TutorialInScene::StopContinueButton() {
  if (auto* canvas = SingletonManager::Get<TutorialCanvas>()) {
    // Stops the button's movement but leaves its handler, so it can still be pressed.
    The<Tweens>().Cancel(*canvas->btnTutorialModalContinue->node);
  }
}

void TutorialTips::BecameEnabled() {
  // The lock is held in this component's name, and BecameDisabled has to release it under the same
  // one.
  The<BoardLock>().Hold(*this);
}

void TutorialTips::BecameDisabled() {
  The<BoardLock>().Release(*this);
}

}  // namespace tumbro
