/*
 * Runs the page on which the player leafs through the pictures and starts either a level or the
 * jigsaw. Entries are made from the bundle manager's stages, and Select is the one place that
 * changes the choice: it clamps and stores the index, then lays out the strip and shows the chosen
 * entry's state. What it shows is also written to CurrentPuzzle and GameData. A freshly won piece
 * is announced by a flag in GameData, which Started reads and the first Update clears.
 */
#include "activity/home/PuzzleActivityHome.h"

#include <algorithm>
#include <utility>

#include "activity/PictureLevels.h"
#include "activity/home/TumbroBundleManager.h"
#include "analytics/DORevora.h"
#include "engine/state/GameData.h"
#include "persistence/Player.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Mirroring.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "platform/widgets/Button.h"
#include "shell/home/ThemeSwitcher.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/services/RewardCoordinator.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type PuzzleActivityHome::Describe() {
  using P = PuzzleActivityHome;
  return Described<P>(
      "PuzzleActivityHome",
      {Field("strip", &P::strip), Field("Mover", &P::Mover), Field("DotGroup", &P::DotGroup),
       Field("LeftArrowButton", &P::LeftArrowButton), Field("RightArrowButton", &P::RightArrowButton),
       Field("PuzzleRewardAnimation", &P::PuzzleRewardAnimation), Field("PlayActivityButton", &P::PlayActivityButton),
       Field("CompletedText", &P::CompletedText), Field("txtLevel", &P::txtLevel), Field("LockMask", &P::LockMask)},
      {Operation("SelectPrevious", &P::SelectPrevious), Operation("SelectNext", &P::SelectNext),
       Operation("PlayLevel", &P::PlayLevel), Operation("PlayPuzzleGame", &P::PlayPuzzleGame)});
}

void PuzzleActivityHome::Started() {
  // Read here because the first Update clears the flag; the entries made below read it too.
  bool won = The<GameData>().activity.needPlayPuzzleRewardAnimation;
  // A lost level wants another try, a won piece its place.
  if (The<GameData>().board.gameMode == GameModeEnum::Activity) RewardCoordinator::KeepNewsAway();
  // Entries must exist before Select, which clamps the saved choice to their number.
  AddEntries();
  Select(Player().currentSelectingPuzzleID);
  if (auto* themes = SingletonManager::Get<ThemeSwitcher>()) {
    // As the glide ends: when it began, this page may not have lived yet.
    themes->OnThemeChanged.Add(*this, [](HomeTheme now) {
      auto art = The<CurrentPuzzle>().art;
      if (now == HomeTheme::Activity && art) The<DORevora>().LogActivityEventStart(art->puzzleArtID, art->PieceNum());
    });
  }
  PuzzleRewardAnimation->SetActive(won && selected_ >= 0);
  strip->touchable = !won;
  if (selected_ < 0) return;
  PuzzleLevelEntryList[selected_]->StartRewardAnimation();
  if (won) LetPieceFly();
}

// With no pictures selected_ is -1, so the first test also keeps the empty list from being read.
const Node* PuzzleActivityHome::FirstPuzzleButton() const {
  if (selected_ != 0 || !PuzzleLevelEntryList[0]->LevelLoaded()) return nullptr;
  return PuzzleLevelEntryList[0]->PlayPuzzleGameButton.Get();
}

void PuzzleActivityHome::LetPieceFly() {
  constexpr float grows = .5f, flies = .6f;
  // The piece sets off at 1.467 - 0.6 = 0.867 seconds, well after its growth of 0.5 has ended, and
  // so lands just when the entry starts to count it.
  constexpr float leaves = float(PuzzleLevelEntry::WaitForPuzzleRewardAnimationTime) - flies;
  Node& piece = *PuzzleRewardAnimation;
  The<Attention>().Hold(piece);
  piece.place.scale = {};
  The<Tweens>().ScaleTo(piece, {1.6f, 1.6f}, grows).Eased(ease::OutBack);
  // Only now the button hangs in its place.
  The<Tweens>().Wait(piece, leaves).OnComplete([this, &piece] {
    // The button is looked up when the flight starts, through the entry chosen at that moment; the
    // strip can't be touched meanwhile.
    Node& button = *PuzzleLevelEntryList[selected_]->PlayPuzzleGameButton;
    The<Tweens>().ScaleTo(piece, {.4f, .4f}, flies).Eased(ease::InQuad);
    The<Tweens>().MoveToWorld(piece, button.WorldPosition(), flies).Eased(ease::InQuad).OnComplete([&piece, &button] {
      The<Attention>().Release(piece);
      piece.SetActive(false);
      The<Tweens>().PunchScale(button, {.14f, .14f}, .35f);
    });
  });
}

// Adds only what is missing, so it may be called again when stages arrive. With two entries and
// three stages, only stages[2] is made.
void PuzzleActivityHome::AddEntries() {
  const auto& stages = The<TumbroBundleManager>().PuzzleStages();
  while (PuzzleLevelEntryList.size() < stages.size()) {
    int32_t stage = stages[PuzzleLevelEntryList.size()];
    Node& made = The<Templates>().Make("activity/PuzzleLevelEntry"_template, *Mover);
    made.name = "entry" + std::to_string(stage);
    PuzzleLevelEntry& entry = *PuzzleLevelEntryList.emplace_back(made.Get<PuzzleLevelEntry>());
    // The chosen picture loads at once, before OnLevelLoaded is set below; the Select that follows
    // every call here shows its state instead.
    entry.Init(stage, stage == Player().currentSelectingPuzzleID);
    entry.PlayPuzzleGameButton->Get<Button>()->onClick.push_back([this] { PlayPuzzleGame(); });
    entry.OnLevelLoaded = [this](PuzzleLevelEntry& loaded) {
      // Stages run from 0 without gaps, so a stage's number equals its index in the list.
      if (loaded.PuzzleID() == selected_) ShowChosen();
    };
  }
}

void PuzzleActivityHome::Select(int index) {
  int count = int(PuzzleLevelEntryList.size());
  // With three pictures an index of 5 becomes 2 and one of -1 becomes 0. With none the result is
  // -1, which the rest of the page takes as no choice.
  int before = std::exchange(selected_, std::min(std::max(index, 0), count - 1));
  Player().currentSelectingPuzzleID = selected_;
  LeftArrowButton->SetActive(selected_ > 0);
  RightArrowButton->SetActive(selected_ < count - 1);
  if (selected_ < 0) return;
  DotGroup->Show(selected_, count);
  // Glides only from one picture to another. The first choice, or the same one after new entries
  // were added, is set in place directly.
  Place(before >= 0 && before != selected_);
  ShowChosen();
}

// The neighbours peek in from both sides, smaller.
void PuzzleActivityHome::Place(bool gliding) {
  constexpr float apart = 716, middle = 180, small = .8f, higher = 32, seconds = .26f;
  int forward = int(Mirroring::Sign(*Mover));
  for (int i = 0; i < int(PuzzleLevelEntryList.size()); ++i) {
    PuzzleLevelEntry& entry = *PuzzleLevelEntryList[i];
    Node& picture = *entry.node;
    bool chosen = i == selected_;
    // If picture 2 is chosen, picture 3 has place 1 and stands at x 716; in a mirrored layout it
    // has place -1 and stands at -716.
    int place = forward * (i - selected_);
    entry.Present(place);
    // Every entry's button plays the chosen picture, so only the chosen one may take touches.
    picture.Get<FadeGroup>()->touchable = chosen;
    Vec2 position{apart * float(place), chosen ? middle : middle + higher};
    Vec2 scale = chosen ? Vec2{1, 1} : Vec2{small, small};
    // A glide still under way from the last choice would otherwise pull against the new position.
    The<Tweens>().Cancel(picture);
    if (gliding) {
      The<Tweens>().MoveTo(picture, position, seconds).Eased(ease::OutCubic);
      The<Tweens>().ScaleTo(picture, scale, seconds).Eased(ease::OutCubic);
    } else {
      picture.place.position = position;
      picture.place.scale = scale;
    }
  }
  PuzzleLevelEntryList[selected_]->node->BringToFront();
}

// Called on every choice and again when the chosen picture has loaded, since until then its art is
// null and it can't count as completed.
void PuzzleActivityHome::ShowChosen() {
  const PuzzleLevelEntry& entry = *PuzzleLevelEntryList[selected_];
  The<CurrentPuzzle>().art = entry.Art();
  The<GameData>().activity.currentPuzzleArtId = entry.PuzzleID();
  PlayActivityButton->SetActive(entry.LevelIsUnlocked() && !entry.LevelAllCompleted());
  LockMask->SetActive(!entry.LevelIsUnlocked());
  CompletedText->SetActive(entry.LevelAllCompleted());
  txtLevel->SetText(Texts::Format("btn_ActivityLevel", entry.NextLevel()));
}

// Whoever taps before the picture has loaded needn't tap again.
bool PuzzleActivityHome::ChosenIsReady() {
  if (selected_ < 0 || !PuzzleLevelEntryList[selected_]->LevelIsUnlocked()) return false;
  // Loads in this very call rather than over later frames; the picture is still not ready if its
  // bundle is absent or can't be read.
  PuzzleLevelEntryList[selected_]->LoadNow();
  return PuzzleLevelEntryList[selected_]->LevelLoaded();
}

void PuzzleActivityHome::PlayLevel() {
  if (ChosenIsReady()) The<PictureLevels>().PlayActivityMode();
}

void PuzzleActivityHome::PlayPuzzleGame() {
  if (!ChosenIsReady()) return;
  GameData& game = The<GameData>();
  // The command and the mode are set before the scene is asked for, and a challenge left over from
  // before is dropped.
  game.next.currentSceneCommand = SceneCommand{SceneCommandEnum::LoadPuzzleGame};
  game.next.currentChallengeData.reset();
  game.board.gameMode = GameModeEnum::Puzzle;
  The<Scenes>().Load("LevelLoader");
  The<DORevora>().SetPlayButtonLocation(DORevora::PlayButtonLocation::HOME);
  The<DORevora>().LogActivityEventEnd(DORevora::EventEndAction::Puzzle);
  // Only the first visit to the jigsaw changes this flag, so only that one saves the player here.
  if (std::exchange(Player().activityThemeUsed, true)) return;
  SavePlayer();
}

void PuzzleActivityHome::Update() {
  // Clearing the flag as it is read makes the sound play once.
  if (std::exchange(The<GameData>().activity.needPlayPuzzleRewardAnimation, false)) {
    The<SoundTrigger>().PlayQuestPanel_Appear();
  }
  if (The<TumbroBundleManager>().PuzzleStages().size() > PuzzleLevelEntryList.size()) {
    AddEntries();
    // Selecting the same picture again places the new neighbours and renews the dots and the right
    // arrow.
    Select(Player().currentSelectingPuzzleID);
  }
  bool arrived = The<Scenes>().SinceLoaded() > PuzzleLevelEntry::WaitForPuzzleRewardAnimationTime;
  // Touch comes back when the wait for the won piece is over, even if there was no picture for it
  // to fly to.
  if (!strip->touchable && arrived) strip->touchable = true;
}

}  // namespace tumbro
