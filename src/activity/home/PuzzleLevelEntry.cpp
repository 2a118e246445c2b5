/*
 * Shows one picture's progress on the home screen, from a waiting panel to the finished preview.
 * Four files are needed; they come either at once through Load or over later frames through
 * LoadLater, and both ways end in Take, which builds the art when the last one is there.
 * SetEntryUI then fills the panel from the saved progress. If a piece has just been won, it shows
 * the state before that piece, and Update brings the bar and the numbers up to date after the
 * wait.
 */
#include "activity/home/PuzzleLevelEntry.h"

#include <algorithm>
#include <set>

#include "bundles/Bundles.h"
#include "engine/state/GameData.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/scene/Scenes.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type PuzzleLevelEntry::Describe() {
  using P = PuzzleLevelEntry;
  return Described<P>(
      "PuzzleLevelEntry",
      {Field("WaitingPanel", &P::WaitingPanel), Field("LoadedPanel", &P::LoadedPanel), Field("LockMask", &P::LockMask),
       Field("PlayPuzzleGameButton", &P::PlayPuzzleGameButton), Field("frame", &P::frame),
       Field("frameDone", &P::frameDone), Field("PuzzleProcessBar", &P::PuzzleProcessBar),
       Field("PuzzleProcessText", &P::PuzzleProcessText), Field("title", &P::title), Field("pieces", &P::pieces),
       Field("PuzzlePreview", &P::PuzzlePreview), Field("placed", &P::placed),
       Field("PuzzleEnterButtonImage", &P::PuzzleEnterButtonImage), Field("details", &P::details),
       Field("paper", &P::paper), Field("padlock", &P::padlock)});
}

void PuzzleLevelEntry::Init(int32_t stage, bool immediately) {
  puzzleId_ = stage;
  // The first picture is always open; picture 3 opens when picture 2 is completed. This is decided
  // once, here.
  unlocked_ = stage == 0 || The<GameData>().GetPuzzleSaveDataByID(stage - 1).isCompleted;
  if (!IsAvailable()) title->SetText(Texts::Get("txt_PictureComing"));
  WaitingPanel->SetActive(true);
  LoadedPanel->SetActive(false);
  LockMask->SetActive(!unlocked_);
  PlayPuzzleGameButton->SetActive(unlocked_);
  PuzzleProcessBar->node->SetActive(unlocked_);
  if (immediately) Load();
}

void PuzzleLevelEntry::LoadNow() {
  if (!LevelLoaded() && IsAvailable()) Load();
}

// Take may find the art complete before the loop ends, if the slower way had already brought some
// files; it builds nothing twice.
void PuzzleLevelEntry::Load() {
  for (File file : {ArtObject, Levels, Normal, Grayscale}) {
    Take(file, The<AssetBundleManager>().LoadAsset(StageAsset(puzzleId_, names[file])));
  }
}

bool PuzzleLevelEntry::IsAvailable() const {
  return The<AssetBundleManager>().IsBundleAvailable("puzzlestage_" + std::to_string(puzzleId_));
}

void PuzzleLevelEntry::LoadLater() {
  // Tried on every update until the bundle is there; the flag then keeps the four files from being
  // requested again each frame.
  if (_setupAsyncStarted || !IsAvailable()) return;
  _setupAsyncStarted = true;
  for (File file : {ArtObject, Levels, Normal, Grayscale}) {
    The<AssetBundleManager>().LoadAssetAsync(*this, StageAsset(puzzleId_, names[file]),
                                             [this, file](Asset asset) { Take(file, asset); });
  }
}

void PuzzleLevelEntry::Take(File file, const std::shared_ptr<const std::string>& asset) {
  files_[file] = asset;
  if (!asset) title->SetText(Texts::Get("txt_PictureComing"));  // with a better bundle
  // Goes on only with all four files and no art yet. If the art can't be read from them, the
  // waiting panel stays.
  if (art_ || !std::ranges::all_of(files_, [](auto& each) { return bool(each); })) return;
  art_ = ReadPuzzleArt(puzzleId_, *files_[ArtObject], *files_[Levels]);
  if (!art_) return;
  title->SetText(art_->Name());
  // Must come before files_ is emptied, because the preview is taken from there.
  SetEntryUI();
  files_ = {};
  WaitingPanel->SetActive(false);
  LoadedPanel->SetActive(true);
  if (OnLevelLoaded) OnLevelLoaded(*this);
}

void PuzzleLevelEntry::SetEntryUI() {
  PuzzleProgress progress(art_);
  const PuzzleSaveData& saved = progress.SaveData();
  // Free pieces count as won, up to the size of the picture. With 5 unlocked, 3 free and 20 in all
  // this gives 8; after a win the bar starts from 7, at 0.35, and later climbs to 0.4.
  currentPuzzleNum = lastPuzzleNum = std::min(saved.unlockedPieceNum + art_->freePieceNum, art_->PieceNum());
  if (The<GameData>().activity.needPlayPuzzleRewardAnimation) --lastPuzzleNum;
  ShowNumber(lastPuzzleNum);
  PuzzleProcessBar->value = float(lastPuzzleNum) / float(art_->PieceNum());
  pictures_.emplace(puzzleId_);
  PuzzlePreview->sprite = pictures_->Take("Preview", files_[saved.isCompleted ? Normal : Grayscale]);
  if (!saved.isCompleted) ColourPlacedPieces(progress);
  frame->SetActive(!saved.isCompleted);
  frameDone->SetActive(saved.isCompleted);
  // The piece still flying isn't counted yet: if 4 are ready to be placed, 3 are shown until it
  // lands.
  ShowWaiting(progress.ReadyToPlace() - (currentPuzzleNum - lastPuzzleNum));
}

// What is painted over a placed piece must come again, or it would be hidden.
void PuzzleLevelEntry::ColourPlacedPieces(const PuzzleProgress& progress) {
  std::set<std::string> there;
  for (int piece = 0; piece < art_->PieceNum(); ++piece) {
    if (progress.IsPlaced(piece)) there.insert(progress.NameOf(piece));
  }
  // Sizes and positions below are in the art's own units; the scale fits them to the panel's
  // width.
  placed->place.scale = Vec2{1, 1} * (LoadedPanel->place.size.x / art_->size[0]);
  bool covers = false;
  for (const std::string& name : art_->paint) {
    // From the first placed piece on, everything later in the paint order is added. With A, B, C
    // and only B placed, A is skipped, B comes in colour and C in grey above it.
    bool coloured = there.contains(name);
    covers |= coloured;
    if (!covers) continue;
    Node& piece = placed->Add(name);
    piece.place.size = art_->SizeOf(name);
    piece.place.position = art_->MiddleOf(name);
    // Hidden until its image has come, and for good if that fails; the preview shows through
    // meanwhile.
    piece.SetActive(false);
    Image& image = piece.Add<Image>();
    std::string file = (coloured ? "Pieces/" : "Pieces/grey/") + name;
    The<AssetBundleManager>().LoadAssetAsync(image, StageAsset(puzzleId_, file + ".png"),
                                             [this, &image, file](Asset asset) {
                                               if (!asset) return;
                                               image.sprite = pictures_->Take(file, asset);
                                               image.node->SetActive(true);
                                             });
  }
}

int32_t PuzzleLevelEntry::NextLevel() const {
  // Counts won pieces only, without the free ones: with none won yet the next level is 1.
  return The<GameData>().GetPuzzleSaveDataByID(puzzleId_).unlockedPieceNum + 1;
}

void PuzzleLevelEntry::ShowNumber(int32_t count) {
  PuzzleProcessText->SetText(ShownNumber(count) + "/" + ShownNumber(art_->PieceNum()));
}

void PuzzleLevelEntry::ShowWaiting(int32_t count) {
  pieces->SetText(ShownNumber(count));
  pieces->node->Parent()->SetActive(count > 0);
}

void PuzzleLevelEntry::StartRewardAnimation() {
  bool won = The<GameData>().activity.needPlayPuzzleRewardAnimation;
  // True means nothing is left to animate, so an ordinary visit skips the work in Update.
  processTextUpdated = processUIUpdated = !won;
  PuzzleEnterButtonImage->sprite = won ? "activity/piece-won"_picture : "icons/activity"_picture;
}

// Of the neighbours only the inner edge is seen: there the padlock hangs.
void PuzzleLevelEntry::Present(int place) {
  constexpr float rims = 104, paperHeight = 86;
  bool chosen = place == 0;
  details->SetActive(chosen);
  paper->SetActive(chosen && unlocked_);
  // With the paper the frame is 104 + 86 = 190 higher than the picture and its middle lies at -57;
  // without it, 104 and -14.
  float below = paper->Active() ? paperHeight : 0;
  Vec2 picture = LoadedPanel->place.size;
  for (auto& each : {frame, frameDone}) {
    each->place.size = picture + Vec2{84, rims + below};
    each->place.position.y = -14 - below / 2;
  }
  // A neighbour on the right shows its left edge, so its padlock hangs at -287. The place already
  // takes mirroring into account.
  padlock->place.position = chosen ? Vec2{} : Vec2{place > 0 ? -287.f : 287.f, 185};
  padlock->place.scale = chosen ? Vec2{2.4f, 2.4f} : Vec2{1.4f, 1.4f};
}

void PuzzleLevelEntry::Update() {
  if (LevelLoaded()) return UpdateRewardAnimation();
  LoadLater();
}

void PuzzleLevelEntry::UpdateRewardAnimation() {
  constexpr float speed = 3;
  if (processUIUpdated || The<Scenes>().SinceLoaded() <= WaitForPuzzleRewardAnimationTime) return;
  float target = float(currentPuzzleNum) / float(art_->PieceNum()), t = speed * node->world.clock.realDelta;
  // Each frame closes a share of the gap that is left, 0.06 of it at 0.02 seconds; the cap at 1
  // keeps a long frame from overshooting.
  PuzzleProcessBar->value = Mix(PuzzleProcessBar->value, target, std::min(t, 1.f));
  // Such an approach never quite arrives, so a remainder under 0.001 ends it.
  processUIUpdated = target - PuzzleProcessBar->value < .001f;
  // The bar takes many frames, but the numbers, the sound and the button's picture change once, in
  // the first of them.
  if (processTextUpdated) return;
  processTextUpdated = true;
  ShowNumber(currentPuzzleNum);
  ShowWaiting(PuzzleProgress(art_).ReadyToPlace());
  The<SoundTrigger>().PlayQuestFTUE_Opening();
  PuzzleEnterButtonImage->sprite = "icons/activity"_picture;
}

}  // namespace tumbro
