/*
 * Makes the game's components known to the templates, provides its implementations of RunningGame,
 * BoardBehind and BoardAccess, and loads the player's records.
 */
#include "engine/play/PreparePlay.h"

#include "engine/play/BoardAccessOfGame.h"
#include "engine/play/BoosterEvent.h"
#include "engine/play/GameBehind.h"
#include "engine/play/GameEngineTimeBased.h"
#include "engine/play/Main.h"
#include "engine/play/MoveSuggester.h"
#include "engine/play/PlayedGame.h"
#include "persistence/IOManager.h"
#include "platform/scene/Services.h"
#include "platform/scene/Templates.h"

namespace tumbro {

void PreparePlay(Templates& templates) {
  templates.Know<BoosterEvent, GameEngineTimeBased, Main, MoveSuggester>();
  Services& services = Services::Current();
  services.Provide<RunningGame>(std::make_unique<PlayedGame>());
  services.Provide<BoardBehind>(std::make_unique<GameBehind>());
  services.Provide<BoardAccess>(std::make_unique<BoardAccessOfGame>());
  // GameData::Init reads these records to grant unlocks, so it has to come after this call.
  The<IOManager>().LoadPlayerRecords();
}

}  // namespace tumbro
