/*
 * Runs the scene in which the pieces won are put into their picture. Started makes progress_ from
 * the chosen picture, fills the picture, the bar and the tray from it, and listens to the tray. In
 * each frame, and once more when the finger lets go, the held piece is compared with its place; if
 * it fits, Match records it, shows it, and goes on to the next layer or the finale when the layer
 * is full. Without a chosen picture progress_ stays empty, which is why BackToHome, ResetAll and
 * Paused test it.
 */
#include "activity/jigsaw/PuzzleGameMain.h"

#include <algorithm>

#include "activity/home/TumbroBundleManager.h"
#include "activity/jigsaw/PuzzleFinale.h"
#include "analytics/DORevora.h"
#include "engine/state/GameData.h"
#include "persistence/Player.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "progression/gifts/BasicRewardItem.h"
#include "toolkit/animations/FlyingIcon.h"
#include "toolkit/dialogs/BackButtonAction.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type PuzzleGameMain::Describe() {
  using P = PuzzleGameMain;
  return Described<P>("PuzzleGameMain",
                      {Field("PuzzleBox", &P::PuzzleBox), Field("PuzzleContent", &P::PuzzleContent),
                       Field("ProcessBar", &P::ProcessBar), Field("PuzzleRewardGroup", &P::PuzzleRewardGroup),
                       Field("PuzzleRewardEndPos", &P::PuzzleRewardEndPos), Field("btnNext", &P::btnNext),
                       Field("ActivityUITutorial_Puzzle", &P::ActivityUITutorial_Puzzle)},
                      {Operation("BackToHome", &P::BackToHome), Operation("NextPicture", &P::NextPicture),
                       Operation("ResetAll", &P::ResetAll)});
}

void PuzzleGameMain::Started() {
  BackButtonAction::SingleInstance().SetDefaultAction(*this, [this] { BackToHome(); });
  auto art = The<CurrentPuzzle>().art;
  if (!art) return BackToHome();  // nobody has chosen one
  progress_.emplace(art);
  // Asked before CompleteIfDone can change the answer: a picture that is only now found complete
  // gets the whole finale, one that was complete before appears finished at once.
  bool wasCompleted = progress_->IsCompleted();
  progress_->CompleteIfDone();
  PuzzleContent->CreatePuzzleArt(*progress_);
  ProcessBar->Init(*progress_);
  // The tray calls this while the image stands on the finger's target, so a piece that was thrown
  // quickly can still match.
  PuzzleBox->letGo = [this] { CheckCurrentLayerPuzzleMatch(); };
  if (progress_->IsCompleted()) {
    OnCompleted(wasCompleted);
  } else {
    PuzzleContent->Unlock(*progress_, progress_->CurrentLayer());
    PuzzleBox->UnlockLayerPuzzlePiece(*progress_, progress_->CurrentLayer());
  }
  PuzzleBox->OnPuzzleContainerStartDrag.Add(
      *this, [this](PuzzleContainer&) { ActivityUITutorial_Puzzle->StopPuzzlePieceAnimation(); });
  PuzzleBox->OnPuzzleContainerEndDrag.Add(*this, [this](PuzzleContainer&) { CheckPuzzleTutorial(); });
  CheckPuzzleTutorial();
  ReportPlaying("play_button");
}

// The first two pieces are shown to new players. The tray stands still meanwhile.
void PuzzleGameMain::CheckPuzzleTutorial() {
  using Step = ActivityTutorialStep;
  int32_t done = int32_t(Player().activityTutorialStep);
  // The steps are bits. Piece 0 is shown until its bit is set, then piece 1. If that piece has no
  // slot in the tray or is still locked, nothing is shown and the tray can roll.
  int piece = done & int32_t(Step::GuidePuzzlePiece1) ? 1 : 0;
  PuzzleContainer* slot = PuzzleBox->SlotOf(piece);
  bool shows = Player().activityTutorialStep != Step::All && slot && !slot->IsLocked;
  PuzzleBox->PuzzleScroll->horizontal = !shows;
  if (!shows) return ActivityUITutorial_Puzzle->StopPuzzlePieceAnimation();
  ActivityUITutorial_Puzzle->PlayPuzzlePieceAnimation(*slot->PuzzleImage, *PuzzleContent->At(piece).piece);
}

// Counts what was placed, not what was shown. If piece 1 is placed first, only its bit is set and
// the hint stays with piece 0; with both bits the step becomes All and the hints are over.
void PuzzleGameMain::CompletePuzzleTutorial(int piece) {
  using Step = ActivityTutorialStep;
  constexpr int32_t both = int32_t(Step::GuidePuzzlePiece1) | int32_t(Step::GuidePuzzlePiece2);
  Step& step = Player().activityTutorialStep;
  if (piece > 1 || step == Step::All) return;
  step = Step(int32_t(step) | int32_t(piece == 0 ? Step::GuidePuzzlePiece1 : Step::GuidePuzzlePiece2));
  if ((int32_t(step) & both) == both) step = Step::All;
  SavePlayer();
}

void PuzzleGameMain::CheckCurrentLayerPuzzleMatch() {
  PuzzleContainer* held = PuzzleBox->Dragged();
  if (!held) return;
  PuzzleImage& wanted = PuzzleContent->At(held->puzzleId);
  // The piece is compared only with its own place, so no other one lights up. Within reach the
  // distance is 0 and the piece snaps in, even while the finger is still down.
  float outside = wanted.Outside(PuzzleBox->DraggedAt());
  if (outside > 0) return wanted.LightUp(outside);
  Match(wanted);
}

void PuzzleGameMain::Match(PuzzleImage& piece) {
  // Layer and prize are read before Place, which can fill the layer and move progress on. The old
  // number shows at the end whether that has happened.
  int layer = progress_->CurrentLayer();
  auto prize = progress_->PrizeOf(layer);
  if (!progress_->Place(piece.puzzleId)) return;
  // Has to come before TakeAway, which raises the event that runs CheckPuzzleTutorial: that then
  // sees the new step.
  CompletePuzzleTutorial(piece.puzzleId);
  piece.CompleteThisPuzzlePiece();
  PuzzleContent->LetNeighboursHop(piece.puzzleId);
  PuzzleBox->TakeAway(*piece.piece->node);
  ProcessBar->Increase();
  Node& effect = The<Templates>().Make("activity/PieceLands"_template, *PuzzleContent->node);
  effect.place.position = piece.node->place.position;
  constexpr float drawnFor = 260, most = 2;
  Vec2 size = piece.piece->node->place.size;
  // The effect follows the longer side: a piece of 390 x 200 gets 390 / 260 = 1.5, and from 520 on
  // it stays at 2.
  float scale = std::min(std::max(size.x, size.y) / drawnFor, most);
  effect.place.scale = {scale, scale};
  OnPuzzleImageMatched.Raise(piece);
  if (progress_->CurrentLayer() != layer) UnlockNextLayer(layer, prize);
}

void PuzzleGameMain::UnlockNextLayer(int completed, const std::optional<Reward>& prize) {
  OnPuzzleLayerCompleted.Raise(completed);
  if (prize) PlayGetPuzzleRewardAnimation(*prize);
  The<SoundTrigger>().PlayTribeGem_Received();
  // After the last layer there is nothing to unlock, so the finale takes over, with all its
  // movement.
  if (progress_->IsCompleted()) return OnCompleted(false);
  PuzzleContent->Unlock(*progress_, progress_->CurrentLayer());
  PuzzleBox->UnlockLayerPuzzlePiece(*progress_, progress_->CurrentLayer());
}

// It has been paid already.
void PuzzleGameMain::PlayGetPuzzleRewardAnimation(const Reward& reward) {
  constexpr float grows = .5f, rests = .5f, flies = 2;
  // A reward of nothing gets no icon, and the purse stays closed.
  if (reward.amount <= 0) return;
  Node& icon = The<Templates>().Make("activity/LayerReward"_template, *PuzzleRewardGroup);
  icon.Get<Image>()->sprite = PictureOf(reward.kind);
  icon.Child("number")->Get<Label>()->SetText("+" + ShownNumber(reward.amount));
  icon.place.scale = {};
  PuzzleRewardEndPos->Open(reward.kind, reward.amount);
  The<Tweens>().ScaleTo(icon, {1, 1}, grows).Eased(ease::OutBounce).OnComplete([this, &icon] {
    The<SoundTrigger>().PlayGemsEarned();
    // The purse's place is read when the icon has grown, just before it flies, and not when the
    // purse was opened.
    Vec2 purse = PuzzleRewardEndPos->icon->node->WorldPosition();
    Fly(icon, {purse, flies, ease::Linear, rests, .3f}, [this] { PuzzleRewardEndPos->Receive(); });
  });
}

void PuzzleGameMain::OnCompleted(bool atOnce) {
  if (!atOnce) The<SoundTrigger>().PlayChristmasBells();
  PuzzleContent->ComeAlive(progress_->Art(), atOnce);
  node->Get<PuzzleFinale>()->Show(atOnce);
  int next = progress_->Art().puzzleArtID + 1;
  // The pictures count from 0: with 5 stages, picture 4 gives next = 5 and no button. The button's
  // text shows only if the next picture isn't complete yet.
  bool another = next < int(The<TumbroBundleManager>().PuzzleStages().size());
  btnNext->SetActive(another);
  if (another) btnNext->Child("text")->SetActive(!The<GameData>().GetPuzzleSaveDataByID(next).isCompleted);
}

void PuzzleGameMain::BackToHome() {
  The<GameData>().next.currentSceneCommand = SceneCommand{SceneCommandEnum::LoadHomeScene};
  The<Scenes>().Load("LevelLoader");
  // Started also comes here when no picture was chosen; then there is nothing to save or to
  // report.
  if (!progress_) return;
  SavePlayer();
  ReportEnd("back_button");
}

void PuzzleGameMain::NextPicture() {
  Player().currentSelectingPuzzleID = progress_->Art().puzzleArtID + 1;  // the home finds out whether there is one
  BackToHome();
}

// Clears the record and loads the same scene again, so that Started builds everything from the
// empty record instead of each part being reset here.
void PuzzleGameMain::ResetAll() {
  if (!progress_) return;
  progress_->SaveData().ClearData();
  SavePlayer();
  The<Scenes>().Load(The<Scenes>().Active());
}

// Leaving the app counts as an end and coming back as a new start, so one visit can be reported in
// several stretches. The record is saved on leaving, before the end is reported.
void PuzzleGameMain::Paused(bool paused) {
  if (!progress_) return;
  if (!paused) return ReportPlaying("change_app");
  SavePlayer();
  ReportEnd("change_app");
}

// Needs progress_, as does ReportEnd: both are called only after it has been found or made.
void PuzzleGameMain::ReportPlaying(const char* action) const {
  The<DORevora>().LogActivityPuzzlePlaying(progress_->Art().puzzleArtID, progress_->CompletedPieceNum(),
                                           progress_->ReadyToPlace(), action);
}

void PuzzleGameMain::ReportEnd(const char* action) const {
  The<DORevora>().LogActivityPuzzleEnd(progress_->Art().puzzleArtID, progress_->CompletedPieceNum(),
                                       progress_->ReadyToPlace(), action);
}

}  // namespace tumbro
