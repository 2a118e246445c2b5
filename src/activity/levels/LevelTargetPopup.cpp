/*
 * Leads from the popup with the goals into the level. Confirming it takes a unit of energy, then
 * ShowTutorialOrEnterGame looks for a special brick in the level whose lesson the player hasn't
 * had. Each lesson, when confirmed, marks itself as played and calls that function again, until
 * none is left and the level starts. Closing the first popup goes home instead.
 */
#include "activity/levels/LevelTargetPopup.h"

#include "activity/levels/ActivityGameReferences.h"
#include "activity/levels/ActivityMainGame.h"
#include "activity/levels/ActivityPopups.h"
#include "analytics/DORevora.h"
#include "engine/outside/GUIManager.h"
#include "engine/state/GameStake.h"
#include "persistence/Player.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/GUIEventListener.h"
#include "toolkit/dialogs/UILoader.h"

namespace tumbro {
namespace {

// Ties a special brick to its lesson. The player's flag is a pointer to a member of UserPref, so
// the same code can read and set it for each lesson.
struct Lesson {
  EnabledSpecialBrick::Flag feature;
  bool UserPref::*played;
  std::string picture;
  const char* text;  // its key
};

// Several new bricks in one level are taught in this order, one popup after the other.
const std::array<Lesson, 4> lessons{{{EnabledSpecialBrick::ICE, &UserPref::activityTutorialPlayed_Ice,
                                      "activity/teach-ice"_picture, "txt_ActivityTeachIce"},
                                     {EnabledSpecialBrick::VINE, &UserPref::activityTutorialPlayed_Vine,
                                      "activity/teach-vine"_picture, "txt_ActivityTeachVine"},
                                     {EnabledSpecialBrick::STONE, &UserPref::activityTutorialPlayed_Stone,
                                      "activity/teach-stone"_picture, "txt_ActivityTeachStone"},
                                     {EnabledSpecialBrick::BIRD, &UserPref::activityTutorialPlayed_Owl,
                                      "activity/teach-bird"_picture, "txt_ActivityTeachBird"}}};

}  // namespace

Type LevelTargetPopup::Describe() {
  using P = LevelTargetPopup;
  return Described<P>("LevelTargetPopup", {Field("Title", &P::Title), Field("QuestUIList", &P::QuestUIList)}, {},
                      TypeOf<ActivityPopup>());
}

void LevelTargetPopup::OnDialogEnabled() {
  ActivityPopup::OnDialogEnabled();
  // ActivityMainGame::Begin must have run by now, else the number and the goals are those of the
  // level before, or of none.
  const ActivityMainGame& level = The<ActivityMainGame>();
  Title->SetText(Texts::Format("txt_Level", level.CurrentLevelConfig().levelID));
  ShowGoals(*QuestUIList, level.Referee(), GoalNumbers::Targets);
}

void LevelTargetPopup::OnConfirmAnimComplete() {
  // The energy is taken only here, so whoever closes the popup keeps it. It is asked for again
  // because none may be left.
  The<GameStake>().UseEnergy() ? ShowTutorialOrEnterGame() : OpenEnergyNotEnoughPopup();
}

void LevelTargetPopup::OnCloseAnimComplete() {
  The<GUIEventListener>().GoHome();
}

Type TutorialActivity::Describe() {
  using T = TutorialActivity;
  return Described<T>("TutorialActivity", {Field("picture", &T::picture), Field("text", &T::text)}, {},
                      TypeOf<ActivityPopup>());
}

// Has to be called before the popup is confirmed, as lesson_ decides which flag is set then.
void TutorialActivity::SetUp(size_t lesson) {
  lesson_ = lesson;
  picture->sprite = lessons[lesson].picture;
  text->SetText(Texts::Get(lessons[lesson].text));
}

void TutorialActivity::OnConfirmAnimComplete() {
  // Set before the call below, which would otherwise find this lesson unplayed and show it again.
  Player().*lessons[lesson_].played = true;
  SavePlayer();
  ShowTutorialOrEnterGame();
}

void ShowTutorialOrEnterGame() {
  The<DORevora>().LogActivityLevelPlaying();
  EnabledSpecialBrick contained = The<ActivityMainGame>().CurrentLevelConfig().GetContainedSpecialBrick();
  for (size_t i = 0; i < lessons.size(); ++i) {
    // With ice and stone in the level and ice already taught, the first two are skipped and stone
    // is shown.
    if (!contained.Has(lessons[i].feature) || Player().*lessons[i].played) continue;
    auto* panel = UILoader::Instance().PushDialog<TutorialActivity>("activity/TutorialActivity"_template);
    // The search ends here and goes on when this lesson is confirmed. If no panel came, the next
    // lesson is tried, and at last the level starts without one.
    if (panel) return panel->SetUp(i);
  }
  // The goals move only if the scene's references are found; the start of the level is shown
  // either way.
  if (auto* scene = The<World>().FindComponent<ActivityGameReferences>()) scene->LetGoalsTakePlace();
  The<GUIManager>().ShowLevelStartModal();
}

}  // namespace tumbro
