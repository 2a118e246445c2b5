/*
 * Leads a player through the lessons about quests and remembers in the player's record how far
 * they have come. The state decides what is shown: the introduction before the panel, a hint at
 * the first tag, or a hint at the shaman's power. A finished dialog or hint reports to
 * OnCompleteOneStage, which moves the state on. Hints are nodes made from templates, and they end
 * themselves through OnClickActivation.
 */
#include "progression/quests/QuestFTUEManager.h"

#include "engine/GameNews.h"
#include "hud/display/shaman/Shaman.h"
#include "hud/display/shaman/ShamanMeter.h"
#include "persistence/Player.h"
#include "platform/base/Log.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Label.h"
#include "platform/paint/Mirroring.h"
#include "platform/scene/Templates.h"
#include "platform/widgets/Button.h"
#include "progression/quests/QuestTags.h"
#include "progression/quests/Quests.h"
#include "progression/season/BattlePassManager.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/screens/TutorialHand.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

using State = QuestFTUEManager::State;

Type QuestFTUEManager::Describe() {
  return Described<QuestFTUEManager>(
      "QuestFTUEManager", {},
      {Operation("ShowIntroductionManually", &QuestFTUEManager::ShowIntroductionManually),
       Operation("OnShamanPowerGetReady", &QuestFTUEManager::OnShamanPowerGetReady)});
}

// A new season begins with -1.
State QuestFTUEManager::MyState() const {
  // So -1 is read as Start, and a number above 3 as the last state.
  return State(std::clamp(Player().questFTUEData, 0, int32_t(State::ShowShamanPowerIsPassed)));
}

void QuestFTUEManager::SetState(State state) {
  // This compares the stored number, not MyState: -1 differs from Start, so 0 is written and
  // saved.
  if (Player().questFTUEData == int32_t(state)) return;
  Player().questFTUEData = int32_t(state);
  SavePlayer();
}

void QuestFTUEManager::OnShowPanelStart(std::function<void()> showPanel) {
  if (MyState() != State::Start) return showPanel();
  SetState(State::Start);
  auto* introduction = UILoader::Instance().PushDialog<Dialog>("progression/QuestIntroduction"_template);
  // Without the dialog the panel comes at once. The state stays at Start, so the introduction is
  // tried again next time.
  if (!introduction) return showPanel();
  // The panel waits inside this action until the dialog has gone. By then the state has moved on.
  introduction->AddOnHideCompleteAction([this, showPanel = std::move(showPanel)] {
    OnCompleteOneStage();
    showPanel();
  });
}

void QuestFTUEManager::ShowIntroductionManually() {
  // OnShowPanelStart shows the dialog only at Start. Closing it leads to the last state, whatever
  // the state was before.
  SetState(State::Start);
  OnShowPanelStart([] {});
}

void QuestFTUEManager::OnShowQuestPanelComplete(QuestNodeUI& first) {
  if (MyState() == State::ShowIntroductionIsPassed) {
    // The sign turns the horizontal offsets round for mirrored layouts; the vertical ones stay.
    Vec2 side{Mirroring::Sign(*first.node), 1};
    auto& stage = ShowHint("Prefabs/QUEST_FTUE/ShowDescription"_template,
                           first.node->WorldPosition() + Vec2{-.4f, -.5f} * side, Vec2{-2, -2} * side);
    // The button outlives the hint, so the action holds a Ref and does nothing once the hint has
    // gone.
    first.node->Get<Button>()->onClick.push_back([stage = Ref(stage)] {
      if (stage) stage->OnClickActivation();
    });
  } else if (The<ShamanSkillManager>().IsPowerReadyToUse()) {
    OnShamanPowerGetReady();
  }
}

void QuestFTUEManager::OnShamanPowerGetReady() {
  const QuestPack* pack = The<Quests>().Pack();
  bool waits = pack && pack->HasUnsatisfied(QuestType::shamanPowerUsage);
  auto* meter = The<World>().FindComponent<ShamanMeter>();
  // A quest for the shaman's power must still be open, or the hint would point at something nobody
  // asks for.
  if (MyState() != State::ShowDescriptionIsPassed || !waits || !meter) return;
  auto& stage = ShowHint("Prefabs/QUEST_FTUE/ShamanPowerQuestFTUE"_template,
                         meter->powerBtn->WorldPosition() + Vec2{0, -.5f}, {-2.5f, -2.5f});
  // The action holds a plain reference, so it relies on the subscription, made in the stage's
  // name, not outliving the stage.
  The<GameNews>().shamanPowerUsed.Add(stage, [&stage] { stage.OnClickActivation(); });
}

QuestFTUECommonStage& QuestFTUEManager::ShowHint(const char* name, Vec2 target, Vec2 from) {
  auto& stage = *The<Templates>().Make(name, The<World>().Scene()).Get<QuestFTUECommonStage>();
  stage.PointAt(target, from);
  return stage;
}

void QuestFTUEManager::OnCompleteOneStage() {
  // From 1 the state goes to 2, where the shaman's hint can follow. From Start it goes straight to
  // 3, so new players see the introduction alone.
  SetState(MyState() == State::ShowIntroductionIsPassed ? State::ShowDescriptionIsPassed
                                                        : State::ShowShamanPowerIsPassed);
}

Type QuestFTUEIntroduction::Describe() {
  return Described<QuestFTUEIntroduction>("QuestFTUEIntroduction", {});
}

void QuestFTUEIntroduction::Created() {
  const BattlePassManager& season = The<BattlePassManager>();
  Node& ribbon = *node->Child("panel/head/ribbon");
  ribbon.Get<Image>()->sprite = season.Picture("header");
  // Between seasons the title keeps the template's text.
  if (season.Season()) ribbon.Child("title")->Get<Label>()->SetText(Texts::Get("txt_Season_" + season.Season()->theme));
  Run(PlaySounds());
}

// The template lets its steps pop up at the same moments.
Routine QuestFTUEIntroduction::PlaySounds() {
  // The waits add up: sounds come after 0.5, 1.1 and 2.3 seconds.
  co_await Seconds(.5);
  The<SoundTrigger>().PlayQuestFTUE_Opening();
  co_await Seconds(.6);
  The<SoundTrigger>().PlayQuestFTUE_Item();
  co_await Seconds(1.2);
  The<SoundTrigger>().PlayQuestFTUE_Item();
}

Type QuestFTUECommonStage::Describe() {
  using Stage = QuestFTUECommonStage;
  return Described<Stage>(
      "QuestFTUECommonStage",
      {Field("durationToGetDeactivate", &Stage::durationToGetDeactivate), Field("startPos", &Stage::startPos),
       Field("endPos", &Stage::endPos), Field("noInputAllowed", &Stage::noInputAllowed)},
      {Operation("OnClickActivation", &Stage::OnClickActivation)});
}

void QuestFTUECommonStage::PointAt(Vec2 place, Vec2 from) {
  endPos->SetWorldPosition(place);
  // The second argument is an offset from the place, not a position of its own.
  startPos->SetWorldPosition(place + from);
}

void QuestFTUECommonStage::Started() {
  if (noInputAllowed) The<BoardLock>().Hold(*this);
  // 0 or more sets the timer; a negative duration leaves the hint until something else ends it.
  if (durationToGetDeactivate >= 0) After(durationToGetDeactivate, [this] { OnClickActivation(); });
  After(0, [this] {
    if (auto* hand = node->GetBelow<TutorialHand>()) hand->SetMovement();
  });
}

void QuestFTUECommonStage::OnClickActivation() {
  // A tap, the timer and the used power can all get here. Without this check a second call would
  // move the state on twice, from 1 past 2 to 3, and the shaman's hint would be lost.
  if (node->Doomed()) return;
  node->world.Destroy(*node);
  The<QuestFTUEManager>().OnCompleteOneStage();
}

}  // namespace tumbro
