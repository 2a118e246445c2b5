/*
 * Draws the booster buttons from the player's stock. BlowingTimeCounter owns the timing: it goes
 * through the buttons below its node every two seconds, finds the stock of each and hands it to
 * Draw. News of a changed stock drops the timer, which makes the next Update draw at once. The
 * picture of the CleanColor button takes another path, through ShowCollector, whenever a dominant
 * colour has been found.
 */
#include "hud/display/BlowingTimeCounter.h"

#include <algorithm>
#include <string>

#include "engine/GameNews.h"
#include "engine/boosters/BoosterEvent.h"
#include "engine/boosters/BoosterManager.h"
#include "engine/state/GameData.h"
#include "hud/flow/Shop.h"
#include "persistence/PlayerNews.h"
#include "persistence/PlayerRecords.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/files/Numbers.h"
#include "platform/files/Texts.h"
#include "platform/scene/Templates.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/services/SingletonManager.h"
#include "toolkit/services/SkinManager.h"
#include "toolkit/sound/SoundTrigger.h"

namespace tumbro {

Type BoosterButton::Describe() {
  return Described<BoosterButton>(
      "BoosterButton",
      {Field("booster", &BoosterButton::booster), Field("icon", &BoosterButton::icon),
       Field("halo", &BoosterButton::halo), Field("plus", &BoosterButton::plus), Field("count", &BoosterButton::count),
       Field("spriteBoosterPlus", &BoosterButton::spriteBoosterPlus),
       Field("spriteBoosterFull", &BoosterButton::spriteBoosterFull),
       Field("spriteBoosterLocked", &BoosterButton::spriteBoosterLocked),
       Field("showsRefill", &BoosterButton::showsRefill)},
      {Operation("Use", &BoosterButton::Use), Operation("Buy", &BoosterButton::Buy)});
}

void BoosterButton::Created() {
  icon->type = booster;
  icon->Show(SkinBoosterIconType::NORMAL);
}

void BoosterButton::Use() {
  auto* boosters = SingletonManager::Get<BoosterEvent>();
  // Without a BoosterEvent a press does nothing, not even vibrate.
  if (!boosters) return;
  boosters->Use(booster, false);
  boosters->BoosterButtonClickVibration();
}

void BoosterButton::Buy() {
  // An unlocked booster opens the shop, a locked one only a message.
  if (The<PlayerRecords>().gameBoosters.IsUnlocked(booster)) return The<Shop>().ShowBooster(booster);
  Tell(Texts::Get("txt_BoosterLocked"));
}

void BoosterButton::Draw(const Booster& stock) {
  bool ready = stock.unlocked && stock.count > 0;
  // Ready means no shade. Otherwise the shade is full, unless the booster is unlocked and shows
  // its refill.
  halo->fill = ready ? 0 : showsRefill && stock.unlocked ? float(stock.PercentToRefill()) : 1;
  plus->sprite = ready ? spriteBoosterFull : stock.unlocked ? spriteBoosterPlus : spriteBoosterLocked;
  plus->node->SetActive(!plus->sprite.empty());
  // An unlocked CleanColor is left alone, as ShowCollector has given it a coloured picture that
  // each beat would otherwise overwrite.
  if (booster != BoosterName::CleanColor || !stock.unlocked) {
    icon->Show(stock.unlocked ? SkinBoosterIconType::NORMAL : SkinBoosterIconType::DISABLED);
  }

  // Has to be asked before the next line switches the count on. The effect thus plays when the
  // count appears, as from 0 to 1, and not from 1 to 2.
  bool refilled = ready && !count->node->Active();
  count->node->SetActive(ready);
  if (ready) count->SetText(ShownNumber(stock.count));
  if (!refilled) return;
  The<Templates>().Make("effects/Refill"_template, *count->node);
  The<SoundTrigger>().PlayRefillBoosterClingEffect();
}

// A locked one keeps its own picture.
void BoosterButton::ShowCollector() {
  if (booster != BoosterName::CleanColor || !The<PlayerRecords>().gameBoosters.IsUnlocked(booster)) return;
  int colour = The<GameData>().currentDominantBrickColorId;
  std::string sprite = The<SkinManager>().GetCurrentSkin().GetBoosterSpriteCleanColor(colour);
  // A skin without a picture for this colour leaves the last one in place.
  if (!sprite.empty()) icon->node->Get<Image>()->sprite = sprite;
}

Type BlowingTimeCounter::Describe() {
  return Described<BlowingTimeCounter>("BlowingTimeCounter", {});
}

void BlowingTimeCounter::Created() {
  // Only drops the timer; the drawing waits for Update, so several changes in one frame cost one
  // pass.
  The<PlayerNews>().stocksChanged.Add(*this, [this] { beat_.reset(); });
  The<GameNews>().dominantColourFound.Add(*this, [this] {
    for (BoosterButton* button : node->AllBelow<BoosterButton>()) button->ShowCollector();
  });
}

void BlowingTimeCounter::Update() {
  // A new timer is triggered by hand, so the first pass does not wait two seconds.
  if (!beat_) beat_.emplace(2.f).TriggerNow();
  if (!beat_->IsTriggered()) return;
  const GameBoosters& stocks = The<PlayerRecords>().gameBoosters;
  for (BoosterButton* button : node->AllBelow<BoosterButton>()) {
    const Booster* stock = stocks.Find(button->booster);
    if (!stock) continue;
    // This booster is not left locked: the pass that finds it so unlocks it before drawing its
    // button.
    if (!stock->unlocked && stock->boosterName == BoosterName::BlowingBrick) {
      The<BoosterManager>().UnlockBooster(stock->boosterName);
    }
    button->Draw(*stock);
  }
}

}  // namespace tumbro
