/*
 * Leads from a completed tribe to its picture of honour. `Congratulate` waits for flying gems and
 * a free screen, then the earned cards play, and their end opens the dialog. `honourIsDue` holds
 * all this together: it is cleared only when the dialog has been hidden, so a tribe shown before
 * that starts the congratulation again.
 */
#include "village/screen/TribeCelebration.h"

#include "persistence/CardSystemManager.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/motion/Tweens.h"
#include "platform/paint/Pictures.h"
#include "platform/scene/World.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/sound/SoundTrigger.h"
#include "village/VillageNews.h"
#include "village/map/Map.h"
#include "village/map/MapButton.h"
#include "village/screen/GemFlight.h"
#include "village/screen/VillageShaman.h"
#include "village/tribe/TribeManager.h"

namespace tumbro {
namespace {

constexpr const char* nextTribe = "Prefabs/PnlTribeComplete"_template;
constexpr const char* lastTribe = "UIPrefabs/pnlTribeComplete"_template;

void HonourIsSeen() {
  // The flag is cleared and kept before the map goes on, so that the map finds the honour done.
  The<MapUnlock>().honourIsDue = false;
  The<MapUnlock>().Keep();
  if (auto* map = The<World>().FindComponent<Map>()) map->GoOn();
}

void ShowPictureOfHonour() {
  // Who has gone on to another tribe meanwhile was congratulated there, too.
  if (!The<MapUnlock>().honourIsDue || The<World>().FindComponent<DialogTribeComplete>()) return;
  // The tribe completed is the one before the last: with `LastTribeId()` at 4 the picture shows
  // tribe 3, counted from 0.
  int tribeId = The<TribeManager>().LastTribeId() - 1;
  bool last = tribeId + 1 >= TribeManager::numberOfTribes;
  auto* dialog = UILoader::Instance().PushDialog<DialogTribeComplete>(last ? lastTribe : nextTribe);
  // Counts as seen when no dialog comes, or the flag would stay set and a waiting map would not go
  // on.
  if (!dialog) return HonourIsSeen();
  dialog->Initialize(tribeId);
  dialog->AddOnHideCompleteAction(HonourIsSeen);
  The<SoundTrigger>().PlayPresentBlockCleared();
}

}  // namespace

void CelebrateTribe() {
  The<CardSystemManager>().StartEarnedCardsAnimation(ShowPictureOfHonour);
}

Type TribeCelebration::Describe() {
  return Described<TribeCelebration>("TribeCelebration",
                                     {Field("parentOfEndParticles", &TribeCelebration::parentOfEndParticles)});
}

void TribeCelebration::Created() {
  The<VillageNews>().tribeCompleted.Add(*this, [this](int tribeId) {
    bool last = tribeId + 1 >= TribeManager::numberOfTribes;
    // The last tribe gets no sparks here, only the congratulation.
    if (!last) Run(ShowEndParticles());
    Run(Congratulate());
  });
  The<VillageNews>().tribeShown.Add(*this, [this](Tribe&) {
    // Catches up on an honour that was not seen yet. Should both listeners have started one,
    // `ShowPictureOfHonour` turns the second away.
    if (The<MapUnlock>().honourIsDue) Run(Congratulate());
  });
}

Routine TribeCelebration::ShowEndParticles() {
  parentOfEndParticles->SetActive(true);
  // The children light up .1 seconds apart. They are asked for anew in each round, as the list may
  // change during a pause.
  for (size_t i = 0; i < parentOfEndParticles->Children().size(); ++i) {
    parentOfEndParticles->Children()[i]->SetActive(true);
    co_await Seconds(.1);
  }
}

Routine TribeCelebration::Congratulate() {
  The<Pictures>().LoadInBackground("map");  // the next tribe's island, and soon all of them
  co_await Seconds(.7);
  co_await Until([] { return !GemCreator::IsThereAnyGemCreator(); });  // the totem's own reward
  // An open map does so by itself.
  if (!node->world.FindComponent<Map>()) UILoader::Instance().WhenFree(0, CelebrateTribe);
}

Type DialogTribeComplete::Describe() {
  using D = DialogTribeComplete;
  return Described<D>(
      "DialogTribeComplete",
      {Field("message", &D::message), Field("totem", &D::totem), Field("neighbours", &D::neighbours),
       Field("shaman", &D::shaman), Field("next", &D::next), Field("nextPicture", &D::nextPicture),
       Field("nextName", &D::nextName), Field("gotoareabutton", &D::gotoareabutton), Field("leave", &D::leave)},
      {Operation("GoToNextTribe", &D::GoToNextTribe)}, TypeOf<Dialog>());
}

void DialogTribeComplete::Initialize(int tribeId) {
  const auto& tribes = The<TribesData>().tribes;
  const TribeData& tribe = tribes.at(size_t(tribeId));
  // Ids count from 0, so the last tribe's id is one less than the number of tribes.
  last_ = size_t(tribeId) + 1 == tribes.size();
  size_t neighbour = 0;
  for (const BuildingData& building : tribe.buildings) {
    std::string picture = tribe.Picture(building, lastLevel);
    if (building.kind == elementsType::totemPillar) {
      totem->sprite = picture;
    } else if (neighbour < neighbours.size()) {
      neighbours[neighbour++]->sprite = picture;
    }
  }
  message->SetText(Texts::Get(last_ ? "txt_NewTribeUnlocked_LastTribe" : "txt_NewTribeUnlockedMessage"));
  next->SetActive(!last_);
  gotoareabutton->SetActive(!last_);
  leave->SetActive(last_);
  // Has to return here, since no tribe follows whose picture and name could be read.
  if (last_) return;
  const TribeData& nextTribe = tribes[size_t(tribeId) + 1];
  nextPicture->sprite = nextTribe.IslandPicture();
  nextName->SetText(Texts::Get(nextTribe.NameKey()));
}

void DialogTribeComplete::Show() {
  constexpr float others = .08f;
  VillageDialog::Show();
  SpringUp(*totem->node, 0);
  for (auto& neighbour : neighbours) SpringUp(*neighbour->node, others);
  shaman->Play("cheer");
  shaman->Queue("dance");
  shaman->Queue("cheer");
  shaman->Queue("idle");
  // The village's own shaman hides while the dialog's one dances. He is held by a `Ref` and tested
  // again, as the village may be gone when the dialog closes.
  auto* below = node->world.FindComponent<Shaman_tribe_Animation>();
  if (!below) return;             // on the map
  below->node->SetActive(false);  // there is only one of him
  AddOnHideCompleteAction([below = Ref<Node>(below->node)] {
    if (below) below->SetActive(true);
  });
}

void DialogTribeComplete::SpringUp(Node& building, float delay) {
  // Takes the present scale for the full one, so call it only while the building has its full
  // size. The totem starts after .2 seconds, all its neighbours together after .28.
  Vec2 full = building.place.scale;
  building.place.scale = {full.x * .6f, 0};
  The<Tweens>().ScaleTo(building, full, .45f).Eased(ease::OutBack).Delayed(.2f + delay);
}

void DialogTribeComplete::GoToNextTribe() {
  // A second tap while hiding would add the action again and click the map button twice.
  if (isHiding) return;
  auto* map = node->world.FindComponent<MapButton>();
  AddOnHideCompleteAction([map = Ref(map)] {
    if (map) map->MapButtonClick();  // unless it's there already
  });
  Hide();
}

void DialogTribeComplete::Back() {
  // Going back from any tribe but the last leads on to the map as well, like the button.
  if (last_) {
    Hide();
  } else {
    GoToNextTribe();
  }
}

}  // namespace tumbro
