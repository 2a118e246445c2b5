/*
 * Opens the world map as a dialog. The public operations differ in what they check or do
 * beforehand and in the source they name; Open() does the rest and logs the entry under that
 * source.
 */
#include "village/map/MapButton.h"

#include "analytics/GameLog.h"
#include "engine/turn/LevelManager.h"
#include "persistence/Player.h"
#include "persistence/ShamoManager.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "toolkit/dialogs/BoardLock.h"
#include "toolkit/dialogs/UILoader.h"
#include "toolkit/sound/SoundTrigger.h"
#include "village/map/Map.h"
#include "village/shamo/WisdomManager.h"

namespace tumbro {

Type MapButton::Describe() {
  using B = MapButton;
  return Described<B>(
      "MapButton", {},
      {Operation("MapButtonClick", &B::MapButtonClick), Operation("MapButtonClick_Ingame", &B::MapButtonClick_Ingame),
       Operation("MapButtonGameOverPanel", &B::MapButtonGameOverPanel),
       Operation("MapButtonClickFromTribe", &B::MapButtonClickFromTribe)});
}

void MapButton::MapButtonClick() {
  Open("Home");
}

void MapButton::MapButtonClick_Ingame() {
  // A tap while the board may not move is dropped, not kept for later.
  if (The<BoardLock>().MayMove()) Open("Ingame");
}

void MapButton::MapButtonGameOverPanel() {
  The<LevelManager>().ResetScene();
  Open("Endgame");
}

void MapButton::MapButtonClickFromTribe() {
  // Names no source, so Open() returns before it logs.
  Open({});
}

void MapButton::Open(const std::string& source) {
  // A map that is already there, even one still sliding in, keeps a second tap from pushing
  // another on top of it.
  if (node->world.FindComponent<Map>()) return;
  The<SoundTrigger>().PlayButtonClick();
  UILoader::Instance().PushDialog("village/Map"_template);
  if (source.empty()) return;
  The<GameLog>().LogMapEntered(The<ShamoManager>().GetShamoAmount(shamo_type::red), Player().gems,
                               The<WisdomManager>().Whole(), source);
}

}  // namespace tumbro
