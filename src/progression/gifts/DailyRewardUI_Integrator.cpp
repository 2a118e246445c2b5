/*
 * Fills the calendar with the stored gifts, brings its days in one after another and pays today's
 * gift when the player takes it. LoadReward comes first: it keeps the time that ShowReward later
 * hands to DailyCalendar::Take, and starts the entrance. The gifts on show are items under today's
 * card, and these same items then fly to the counters.
 */
#include "progression/gifts/DailyRewardUI_Integrator.h"

#include "analytics/DORevora.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/motion/Whim.h"
#include "platform/paint/Mirroring.h"
#include "progression/gifts/RewardFlight.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type RewardDay::Describe() {
  using R = RewardDay;
  return Described<R>("RewardDay", {Field("day", &R::day), Field("frame", &R::frame), Field("light", &R::light),
                                    Field("sparks", &R::sparks), Field("seen", &R::seen), Field("Chest", &R::Chest),
                                    Field("myText", &R::myText), Field("items", &R::items)});
}

void RewardDay::Created() {
  std::string text = Texts::Get("txt_DayNumber");
  // The text is written for day 1, and its first '1' gives way to the number: on day 4, "Day 1"
  // becomes "Day 4". A text without that digit stays as it is.
  if (size_t digit = text.find('1'); digit != text.npos) text.replace(digit, 1, std::to_string(day));
  myText->SetText(text);
}

void RewardDay::SetDeactivate(RewardProvider::Package package) {
  // A gift that is not drawn yet has a negative id: the day lies ahead and keeps its chest and
  // number.
  if (package.id < 0) return;
  ExchangeChestWithReward(package);
  frame->sprite = "ui/frame-wood"_picture;
  seen->SetActive(true);
  items->node->Get<FadeGroup>()->alpha = .55f;
}

void RewardDay::SetAsCurrentReward(RewardProvider::Package package) {
  ExchangeChestWithReward(package);
  frame->sprite = "ui/frame-gold"_picture;
  light->SetActive(true);
  sparks->SetActive(true);
  node->BringToFront();
}

void RewardDay::ExchangeChestWithReward(RewardProvider::Package package) {
  constexpr Vec2 alone{1.15f, 1.15f}, together{1, 1};
  auto rewards = RewardProvider::GetRewardInfo(package);
  Chest->SetActive(false);
  myText->node->SetActive(false);
  items->Show(rewards.size(), [&](Node& item, size_t i) {
    item.place.scale = rewards.size() == 1 ? alone : together;
    item.Get<BasicRewardItem>()->Initialize(rewards[i]);
  });
}

void RewardDay::ShowInitialAnimation() {
  constexpr float seconds = 1.3f;
  node->Get<FadeGroup>()->alpha = 1;
  // The last day of the week starts tilted by -1 to 3, the others by 4 to 8, and the tween swings
  // them back to 0.
  node->place.rotation = (day == DailyCalendar::week ? 1.f : 6.f) + The<Whim>().Range(-2.f, 2.f);
  The<Tweens>().RotateTo(*node, 0, seconds).Eased(ease::OutElastic);
}

std::vector<Ref<BasicRewardItem>> RewardDay::GetCurrentReward() const {
  auto all = items->node->AllBelow<BasicRewardItem>();
  return {all.begin(), all.end()};
}

Type DailyRewardUI_Integrator::Describe() {
  using D = DailyRewardUI_Integrator;
  return Described<D>("DailyRewardUI_Integrator",
                      {Field("daysReward", &D::daysReward), Field("caption", &D::caption), Field("board", &D::board),
                       Field("shaman", &D::shaman)},
                      {Operation("ShowReward", &D::ShowReward)}, TypeOf<Dialog>());
}

void DailyRewardUI_Integrator::LoadReward(DateTime now, bool welcomeBack) {
  now_ = now;
  caption->SetText(Texts::Get(welcomeBack ? "txt_DailyRewardWelcomeBack" : "txt_DailyRewardTitle"));
  DailyCalendar::Packages packages = DailyCalendar::ReadMemory();
  for (size_t i = 0; i < daysReward.size(); ++i) {
    RewardDay& day = *daysReward[i];
    // Hidden until ShowInitialAnimation sets the alpha to 1 when its turn comes.
    day.node->Get<FadeGroup>()->alpha = 0;
    if (int(i) == DailyCalendar::Today()) {
      day.SetAsCurrentReward(packages[i]);
    } else {
      day.SetDeactivate(packages[i]);
    }
  }
  Run(ShowTheDayRewardAnimation());
}

Routine DailyRewardUI_Integrator::ShowTheDayRewardAnimation() {
  Tweens& tweens = The<Tweens>();
  Vec2 above{0, 340}, aside{-300 * Mirroring::Sign(*shaman), 0};
  // The board must land where the scene has put it, so this is read before it is lifted.
  Vec2 rest = board->place.position;
  board->place.position = rest + above;
  shaman->place.position = shaman->place.position + aside;
  tweens.MoveTo(*board, rest, .5f).Eased(ease::OutBack).Delayed(.2f);
  co_await Seconds(.3);
  The<SoundTrigger>().PlayPresentBlockCleared();
  co_await Seconds(.2);
  for (size_t i = 0; i < daysReward.size(); ++i) {
    daysReward[i]->ShowInitialAnimation();
    // The days start after .5 s and follow .1 s apart, so the shaman comes with the sixth, at
    // about 1 s. With fewer than six days he would stay aside.
    if (i == 5) tweens.MoveBy(*shaman, aside * -1, .3f).Eased(ease::OutBack);
    co_await Seconds(.1);
  }
}

void DailyRewardUI_Integrator::ShowReward() {
  constexpr float apart = 1.5f;
  if (isHiding) return;
  // Read before Take, so that the log and the flight mean the day on show even if taking moves the
  // calendar on.
  int today = DailyCalendar::Today();
  if (DailyCalendar::Take(now_).empty()) return Hide();  // another record has come meanwhile
  isRewardShown = true;
  The<DORevora>().LogDailyReward(today);
  // The items must leave the panel before Hide closes it.
  RewardFlight::Begin(daysReward[size_t(today)]->GetCurrentReward(), apart);
  Hide();
}

}  // namespace tumbro
