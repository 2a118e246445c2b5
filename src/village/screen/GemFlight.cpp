/*
 * Creators make gems in rings, uncover them in random order and send them one by one to a shared
 * counter. The first and the last gem of a group report to their creator when they arrive, and the
 * last one ends the group. A static count of flying groups ties the groups together: the counter
 * shows what was earned and shuts its panel only when none is left in the air. `SetTotalGemCount`
 * has to come before `ShowAnimation`, since the panel starts from the number it records.
 */
#include "village/screen/GemFlight.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <numbers>

#include "persistence/Player.h"
#include "platform/base/Named.h"
#include "platform/base/RandomHelper.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/motion/Tweens.h"
#include "platform/motion/Whim.h"
#include "platform/paint/Canvas.h"
#include "platform/scene/Templates.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {
namespace {

constexpr size_t largeGroup = 8;  // more than that

}  // namespace

Type GemCounterUI::Describe() {
  using G = GemCounterUI;
  return Described<G>("GemCounterUI",
                      {Field("myText", &G::myText), Field("earned", &G::earned),
                       Field("TextAnimation", &G::TextAnimation), Field("wallet", &G::wallet)},
                      {}, TypeOf<HitReciever>());
}

void GemCounterUI::Created() {
  mySidePanelController = node->Get<UISideMenu>();
}

void GemCounterUI::SetTotalGemCount(int32_t coming) {
  // Only the first call of a run records the total, without the gems that are on their way. With
  // 120 owned and 10 coming it keeps 110; a second group announced before `ShowTextUp` leaves that
  // alone.
  if (std::exchange(counting, true)) return;
  totalGemCount = Player().gems - coming;
}

void GemCounterUI::Open() {
  // Drops a closing that `Rest` may have planned. A panel still open keeps its start and its
  // count, so that a further group counts on from there.
  CancelAllCalls();
  if (mySidePanelController->CheckState(UISideMenu::State::open)) return;
  startValue = totalGemCount;
  counter = 0;
  Write();
  mySidePanelController->OpenImmediately();
}

void GemCounterUI::Write() {
  myText->SetText(ShownNumber(startValue + counter));
}

void GemCounterUI::OnReceive(Vec2 hitPosition) {
  // The bypass saves only the animations: the number goes up for each gem, or it would end too
  // low.
  if (!byPassReceiveAnimation) {
    HitReciever::OnReceive(hitPosition);
    TextAnimation->ShowAnimation();
  }
  ++counter;
  Write();
}

void GemCounterUI::OnFinishAnimation() {
  byPassReceiveAnimation = false;
  ShowParticle(GetDestinationPos());
  After(.3, [this] {
    ShowTextUp();
    The<SoundTrigger>().PlayTribeGem_Received();
  });
}

void GemCounterUI::ShowTextUp() {
  constexpr float rise = 110, seconds = 1.2f;
  counting = false;
  if (wallet) wallet->CountTo(Player().gems);
  earned->Get<Label>()->SetText("+" + ShownNumber(counter));
  earned->place.position.y = -rise - 70;  // it comes from below: the counter is at the screen's upper edge
  earned->SetActive(true);
  // `MoveBy` is relative, from -180 to -70 here, so a rise that still runs has to go first, or
  // both would push the label.
  The<Tweens>().Cancel(*earned);
  The<Tweens>().MoveBy(*earned, {0, rise}, seconds).OnComplete([this] { Rest(); });
}

void GemCounterUI::Rest() {
  earned->SetActive(false);
  // A new group keeps the panel open: `counting` tells of one that is announced, the creators'
  // count of one in flight.
  if (counting || GemCreator::IsThereAnyGemCreator()) return;
  After(.3, [this] { mySidePanelController->CloseImmediately(); });
}

Type GemInTribeReward::Describe() {
  return Described<GemInTribeReward>("GemInTribeReward", {}, {}, TypeOf<HitAnimator>());
}

void GemInTribeReward::Started() {
  The<SoundTrigger>().PlayTribeGem_Appear();
}

void GemInTribeReward::Initialize(GemCounterUI& counter, GemCreator& creator, bool first, bool last) {
  destination = counter;
  caller = creator;
  firstInQueue = first;
  lastInQueue = last;
  withScaleDown = true;
  reverseCurve = creator.node->place.position.x >= 0;
  Node& canvas = *node->GetInParents<Canvas>()->node;
  node->MoveTo(canvas, true);  // the last one may overtake others, and its creator goes with it
  // The gem is the canvas's child by now, so its position and the target are in the same space.
  // The flight's time goes by distance: 540 on a canvas 1080 wide halves `duration`.
  Matrix inner = canvas.ToWorld().Inverse();
  duration *= (inner * counter.GetDestinationPos() - node->place.position).Length() / canvas.Extent().x;
  Move(Pattern::powerIn);
}

void GemInTribeReward::OnEndOffTheAnimation() {
  HitAnimator::OnEndOffTheAnimation();
  if (!caller) return;
  // A lone gem is first and last at once; being last wins, as that ends the group.
  if (lastInQueue) {
    caller->OnFinishAnimation();
  } else if (firstInQueue) {
    caller->OnReceiveFirstGem();
  }
}

Type GemCreator::Describe() {
  return Described<GemCreator>("GemCreator", {Field("counter", &GemCreator::counter)});
}

void GemCreator::ShowAnimation(int32_t gems) {
  if (gems <= 0) return node->world.Destroy(*node);
  flying = true;
  ++totalGamCreatorCount;
  The<SoundTrigger>().PlayLongCling();
  CreateGems(gems);
  Run(ShowGems(.3f));
}

// Half of them in the outer ring, half of the others in the next one, until six or fewer are left.
void GemCreator::CreateGems(int32_t gems) {
  constexpr float spacing = 25, inner = .7f;
  // Ten gems start at ring 3: five go there with spacing 25, the other five into ring 2 with 17.5.
  // A single gem gets ring 0, close to the middle.
  int ring = std::bit_width(uint32_t(gems)) - 1;
  while (gems > 0) {
    bool many = gems > 6;
    int32_t here = many ? (gems + 1) / 2 : gems;
    DrawGemsInCircle(ring--, here, many ? spacing : spacing * inner);
    gems -= here;
  }
}

void GemCreator::DrawGemsInCircle(int ring, int32_t gems, float spacing) {
  constexpr float pi = std::numbers::pi_v<float>;
  Whim& whim = The<Whim>();
  float turned = whim.Range(.3f, .6f) * float(ring) * pi;
  float radius = (float(ring) - whim.Range(0.f, .25f)) * spacing;
  for (int32_t i = 0; i < gems; ++i) {
    float angle = turned + 2 * pi / float(gems) * float(i);
    Node& gem = The<Templates>().Make("village/Gem"_template, *node, [&](Node& made) {
      made.place.position = Vec2{std::sin(angle), std::cos(angle)} * radius;
    });
    gem.SetActive(false);
    gemsMovementList.push_back(gem);
  }
}

Routine GemCreator::ShowGems(float totalDuration) {
  // A copy, since picking empties it while the flight still needs the full list, in which the
  // outer ring comes first. `ShowAnimation` lets no group of zero through, so the division below
  // holds.
  std::vector<Ref<Node>> hidden = gemsMovementList;
  float pause = totalDuration / float(hidden.size());
  while (!hidden.empty()) {
    RandomHelper::TakeOne(hidden, The<Whim>())->SetActive(true);
    co_await Seconds(pause);
  }
  co_await MoveGemsToStartPoint(.5f);
}

Routine GemCreator::MoveGemsToStartPoint(float totalDuration) {
  size_t gems = gemsMovementList.size();
  float pause = totalDuration / float(gems);
  counter->Open();
  co_await Seconds(.2);
  for (size_t i = 0; i < gems; ++i) {
    gemsMovementList[i]->Get<GemInTribeReward>()->Initialize(*counter, *this, i == 0, i + 1 == gems);
    co_await Seconds(pause);
  }
}

void GemCreator::OnReceiveFirstGem() {
  if (gemsMovementList.size() > largeGroup) counter->byPassReceiveAnimation = true;
  if (totalGamCreatorCount == 1) counter->ShowParticle(counter->GetDestinationPos());
}

void GemCreator::OnFinishAnimation() {
  // Comes before the test, or this group would still count itself as flying and the counter would
  // not finish.
  Land();
  if (totalGamCreatorCount == 0) counter->OnFinishAnimation();
  node->world.Destroy(*node);
}

void GemCreator::Land() {
  // `Destroyed` calls this again after `OnFinishAnimation`; the flag makes each group leave the
  // count just once.
  if (std::exchange(flying, false)) --totalGamCreatorCount;
}

}  // namespace tumbro
