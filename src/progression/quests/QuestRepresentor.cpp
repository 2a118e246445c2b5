/*
 * Plays out on the screen what Quests reports. An opened pack puts tags on the string, after the
 * introduction if that is due, and counted events fly to their tags as icons. When the last icon
 * has landed and the pack is done, a star flies to the season's panel, whose answer through the
 * counted callback pulls the string up. The long sequences are routines that wait for a quiet
 * board, and they share the Attention holders with other words on the screen.
 */
#include "progression/quests/QuestRepresentor.h"

#include <algorithm>

#include "analytics/DORevora.h"
#include "hud/display/MakesRoom.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/motion/Tweens.h"
#include "platform/scene/Templates.h"
#include "progression/quests/QuestFTUEManager.h"
#include "progression/quests/Quests.h"
#include "progression/season/BattlePassManager.h"
#include "toolkit/animations/FlyingIcon.h"
#include "toolkit/dialogs/Attention.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

constexpr float shift = 156;  // that the string waits above its place
constexpr float starPanelStays = 7;

// Two words at the same place can't be read.
bool NobodyShouts() {
  return The<Attention>().Holders() == 0;
}

// The words for combos and levels come first, and no dialog covers it.
bool BoardIsQuiet() {
  return The<BoardLock>().MayMove() && NobodyShouts();
}

// A dialog would cut a move short.
bool NobodyMoves() {
  return The<Attention>().BetweenMoves();
}

}  // namespace

Type QuestRepresentor::Describe() {
  using Panel = QuestRepresentor;
  return Described<Panel>("QuestRepresentor",
                          {Field("string", &Panel::string), Field("tags", &Panel::tags), Field("cord", &Panel::cord),
                           Field("tassel", &Panel::tassel), Field("starSlider", &Panel::starSlider),
                           Field("questCompleteMessage", &Panel::questCompleteMessage), Field("star", &Panel::star),
                           Field("newQuests", &Panel::newQuests), Field("InFlyItem", &Panel::InFlyItem)});
}

void QuestRepresentor::Created() {
  Quests& quests = The<Quests>();
  quests.packOpened.Add(*this, [this] { Initialize(); });
  quests.packBrought.Add(*this, [this](Vec2 from) { ShowQuestBrickStarAnim(from); });
  quests.counted.Add(*this, [this](const QuestCounted& counted) { RunFlyingIcon(counted); });
  // Only noted here: icons may still be on their way, and OnFlyItemEnd starts the celebration
  // after the last of them.
  quests.packDone.Add(*this, [this] { questPackSatisfied = true; });
  // This callback is the one place from which the string is hidden. A completed stage also brings
  // up the road.
  starSlider->counted = [this](std::optional<int32_t> completed) {
    HidePanel();
    if (completed) Run(ShowRoad(*completed));
  };
}

void QuestRepresentor::Initialize() {
  Quests& quests = The<Quests>();
  // Set before the string can be seen, and cleared in HidePanel once it has gone. The pack must
  // exist by now, as it is read without a check.
  quests.panelOpen = true;
  questPackSatisfied = false;
  const QuestPack& pack = *quests.Pack();
  tags->Show(pack);
  Hang(pack.items.size());
  Run(Introduce());
}

Routine QuestRepresentor::Introduce() {
  QuestFTUEManager& teacher = The<QuestFTUEManager>();
  // Asked before the waits; players past Start get the panel without them.
  bool first = teacher.MyState() == QuestFTUEManager::State::Start;
  auto mayTeach = [this] { return !announces_ && NobodyMoves(); };
  if (first) co_await Seconds(1.6);  // the words for new quests rise, and their star flies
  if (first) co_await Until(mayTeach);
  // The action may run much later, when the introduction is closed. The panel may be gone by then,
  // and without a first tag there is nothing to hang.
  teacher.OnShowPanelStart([panel = Ref(*this)] {
    if (panel && panel->tags->Tag(0)) panel->ShowPanel();  // they may be done already
  });
}

void QuestRepresentor::Hang(size_t count) {
  constexpr float below = 84;  // the last disc, with its number
  float last = count == 0 ? 0 : count == 1 ? 144 : 204;
  // No quest gives a cord of 60, one gives 144 + 84 = 228, two give 204 + 84 = 288. The tassel
  // hangs at its lower end.
  cord->place.size.y = last + (count == 0 ? 60 : below);
  tassel->place.position.y = -cord->place.size.y;
}

void QuestRepresentor::ShowPanel() {
  constexpr float seconds = .6f;
  const BattlePassManager& season = The<BattlePassManager>();
  The<DORevora>().LogQuest(season.GetId(), season.GetLevel(), DORevora::QuestState::OPEN, DORevora::QuestResult::NONE);
  string->SetActive(true);
  // Put above its place first, so that the move below is a fall to rest_.
  string->place.position.y = shift;
  Tweens& tweens = The<Tweens>();
  tweens.FadeTo(*string, 1, seconds / 3);
  tweens.MoveTo(*string, rest_, seconds).Eased(ease::OutBounce).OnComplete([this] {
    // The hint points at the first tag, so it waits until the string has come to rest. The tags
    // may have been cleared meanwhile.
    if (QuestNodeUI* first = tags->Tag(0)) The<QuestFTUEManager>().OnShowQuestPanelComplete(*first);
  });
  tweens.PunchRotation(*string, 6, 1).Delayed(seconds / 2);
  The<SoundTrigger>().PlayQuestPanel_Appear();
  starSlider->Open();
  starSlider->CloseAfter(starPanelStays);
}

void QuestRepresentor::HangBelow(std::optional<float> height) {
  constexpr float seconds = .4f;
  Node& earring = *string->Parent();
  // The height is turned into the earring's own coordinates, where 0 is the earring itself. At -90
  // the string hangs 90 lower; at 40 it stays at 0, since it is not lifted above the earring.
  Vec2 free = height ? earring.ToWorld().Inverse() * Vec2{earring.WorldPosition().x, *height} : Vec2{};
  rest_ = {0, std::min(free.y, 0.f)};
  // A hidden string isn't moved; ShowPanel will bring it to the new rest_.
  if (string->Active()) The<Tweens>().MoveTo(*string, rest_, seconds).Eased(ease::OutBack);
}

void QuestRepresentor::HidePanel() {
  constexpr float seconds = .3f;
  The<Tweens>().FadeTo(*string, 0, seconds);
  The<Tweens>().MoveTo(*string, {0, shift}, seconds).Eased(ease::InQuad).OnComplete([this] {
    string->SetActive(false);
    // Only when the string is out of sight does the panel count as closed.
    The<Quests>().panelOpen = false;
  });
  starSlider->CloseAfter(2);
}

Routine QuestRepresentor::ShowRoad(int32_t completed) {
  co_await Until(NobodyMoves);
  The<BattlePassManager>().stageReached.Raise(completed);
}

void QuestRepresentor::RunFlyingIcon(const QuestCounted& counted) {
  QuestNodeUI* tag = tags->Tag(counted.id);
  // Leaving before the increment keeps InFlyItem right, because no flight will end for this one.
  if (!tag) return;
  ++InFlyItem;
  FlyIcon(counted.from, *tag->node, tag->myImage->sprite, tag->MyType() == QuestType::Length,
          [panel = Ref(*this), counted] {
            if (panel) panel->OnFlyItemEnd(counted.id, counted.amount);
          });
}

void QuestRepresentor::OnFlyItemEnd(int32_t id, int32_t amount) {
  --InFlyItem;
  if (QuestNodeUI* tag = tags->Tag(id)) tag->SetCount(amount);
  // Two icons in flight: the first landing leaves 1 and nothing more happens, the second leaves 0
  // and a finished pack is celebrated.
  if (InFlyItem == 0 && questPackSatisfied) OnQuestPackSatisfied();
}

void QuestRepresentor::OnQuestPackSatisfied() {
  // Cleared first, so that a pack is celebrated once.
  questPackSatisfied = false;
  starSlider->Open();
  Run(Celebrate());
}

Routine QuestRepresentor::Celebrate() {
  constexpr float drops = .5f, isAdmired = 1.1f, flies = .6f;
  co_await Seconds(.3);  // the last tick is seen
  co_await Until(BoardIsQuiet);
  Tweens& tweens = The<Tweens>();
  // The star is moved and shrunk below; this is what it gets back for the next pack.
  Place rest = star->place;
  The<Attention>().Hold(*questCompleteMessage);
  questCompleteMessage->SetActive(true);
  tweens.FadeTo(*questCompleteMessage, 1, .2f);
  // The star starts from the tags' place and takes over from them as they are cleared.
  star->SetWorldPosition(tags->node->WorldPosition());
  star->place.scale = {.4f, .4f};
  tags->Clear();
  Hang(0);
  The<SoundTrigger>().PlayQuestStar_Fly();
  tweens.MoveTo(*star, rest.position, drops).Eased(ease::OutBack);
  tweens.ScaleTo(*star, rest.scale, drops).Eased(ease::OutBack);
  co_await Seconds(drops);
  double end = node->world.clock.time + isAdmired;
  auto& words = *questCompleteMessage->Child("words")->Get<MakesRoom>();
  auto makesRoom = [this, end, &words] {
    // This message is itself one holder, so more than 1 means that somebody else has words to
    // show. The star is admired for 1.1 seconds at most.
    return node->world.clock.time >= end || The<Attention>().Holders() > 1 || words.InTheWay();
  };
  co_await Until(makesRoom);  // the next move may bring other words to the same place

  The<SoundTrigger>().PlayQuestStar_Fly();
  tweens.FadeTo(*questCompleteMessage->Child("words"), 0, flies / 2);
  tweens.RotateBy(*star, 360, flies);
  tweens.ScaleTo(*star, {.45f, .45f}, flies).Eased(ease::InQuad);
  tweens.MoveToWorld(*star, starSlider->star->WorldPosition(), flies).Eased(ease::InQuad);
  co_await Seconds(flies);
  questCompleteMessage->SetActive(false);
  The<Attention>().Release(*questCompleteMessage);
  star->place = rest;
  // The message is hidden by now, so the words get their opacity back unseen, ready for the next
  // time.
  tweens.FadeTo(*questCompleteMessage->Child("words"), 1, 0);
  starSlider->OnReceiveStar();
}

void QuestRepresentor::ShowQuestBrickStarAnim(Vec2 from) {
  constexpr float seconds = .9f;
  Node& flying = The<Templates>().Make("progression/QuestBrickStar"_template, node->world.Scene(),
                                       [&](Node& made) { made.place.position = from; });
  starSlider->Open();
  Tweens& tweens = The<Tweens>();
  tweens.ScaleTo(flying, {1.8f, 1.8f}, seconds / 2).Eased(ease::OutQuad).BackAndForth(2);
  Fly(flying, {starSlider->star->WorldPosition(), seconds, ease::InQuad}, [this] {
    starSlider->Hop();
    starSlider->CloseAfter(starPanelStays);
  });
  Run(Announce());
}

Routine QuestRepresentor::Announce() {
  constexpr float rises = 1.6f;
  // Set before the first wait, so that Introduce holds the lesson back while these words are still
  // due.
  announces_ = true;
  co_await Seconds(.3);  // the same row may bring a combo or a level
  co_await Until(NobodyShouts);
  The<Attention>().Hold(*newQuests);
  Tweens& tweens = The<Tweens>();
  newQuests->SetActive(true);
  // The last rise left it at 200.
  newQuests->place.position.y = 0;
  tweens.FadeTo(*newQuests, 1, .15f);
  tweens.MoveTo(*newQuests, {0, 200}, rises).Eased(ease::OutQuad);
  // It starts after 1.2 seconds, so the words have faded just as the rise ends.
  tweens.FadeTo(*newQuests, 0, .4f).Delayed(rises - .4f);
  co_await Seconds(rises);
  newQuests->SetActive(false);
  The<Attention>().Release(*newQuests);
  announces_ = false;
}

}  // namespace tumbro
