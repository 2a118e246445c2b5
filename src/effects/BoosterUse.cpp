/*
 * Carries a booster through its use: Refuse when there is nothing to do, otherwise Begin, and
 * later both End and Spend. Begin registers the animation and stops the clock, so each Begin needs
 * its End, or the game would stay on hold. Spend comes after the board has changed, since it saves
 * the board along with the stock.
 */
#include "effects/BoosterUse.h"

#include <algorithm>

#include "engine/boosters/BoosterEvent.h"
#include "engine/boosters/BoosterManager.h"
#include "engine/state/GameStake.h"
#include "engine/turn/AnimManager.h"
#include "engine/turn/GameEngineTimeBased.h"
#include "persistence/AllOrNothing.h"
#include "persistence/IOManager.h"
#include "persistence/PlayerNews.h"
#include "persistence/PlayerRecords.h"
#include "persistence/records/BoosterKinds.h"
#include "platform/base/Services.h"
#include "platform/files/Texts.h"
#include "platform/scene/Templates.h"
#include "toolkit/dialogs/Ask.h"
#include "toolkit/services/SkinManager.h"

namespace tumbro {

Node& SetOut(BoosterName booster) {
  return The<Templates>().Make(The<SkinManager>().GetCurrentSkin().GetBoosterPrefab(booster), The<World>().Scene(),
                               [booster](Node& figure) {
                                 Node* start = figure.world.Find(BoosterKinds::Of(booster).button);
                                 // Without the button in the scene the figure keeps the template's
                                 // place, apart from its depth.
                                 if (start) figure.place.position = start->WorldPosition();
                                 figure.place.z = -5;
                               });
}

void BoosterUse::Refuse() const {
  Tell(Texts::Get(error));
}

Node& BoosterUse::Begin() const {
  Node& figure = SetOut(booster);
  The<AnimTimingManager>().AddBoosterAnimation(EntryOf(booster));
  The<BoosterManager>().UseBooster(booster);
  GameEngineTimeBased::Wait(true);
  return figure;
}

void BoosterUse::Spend() const {
  AllOrNothing whole;
  GameBoosters& boosters = The<PlayerRecords>().gameBoosters;
  // The count never falls below zero: 1 becomes 0, and 0 stays 0. The use is noted and saved even
  // when no stock is found.
  if (Booster* stock = boosters.Find(booster)) stock->count = std::max(0, stock->count - 1);
  The<GameStake>().AddBooster(booster);
  The<IOManager>().SaveGameBooster(boosters, false);
  The<IOManager>().SaveGameProgress();
  The<PlayerNews>().stocksChanged.Raise();
}

void BoosterUse::End() const {
  The<AnimTimingManager>().RemoveBoosterAnimation(EntryOf(booster));
  GameEngineTimeBased::Wait(false);
}

}  // namespace tumbro
