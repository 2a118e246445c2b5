/*
 * Registers the components of the timed events with the templates, places their two buttons on the
 * right of the home screen and connects the treasure's events to analytics. The treasure raises
 * its events without knowing who listens; the handlers added here turn each into a log entry with
 * the event's id, the gift index and the active scene.
 */
#include "monetisation/events/Prepare.h"

#include "analytics/DORevora.h"
#include "monetisation/events/ShamanTreasureEvent.h"
#include "monetisation/events/ShamanTreasureHomeButton.h"
#include "monetisation/events/ShamanTreasureManager.h"
#include "monetisation/events/ShamanTreasurePanelManager.h"
#include "monetisation/events/ThemedOfferHomeButton.h"
#include "monetisation/events/ThemedOfferPanelManager.h"
#include "platform/base/Named.h"
#include "platform/base/Services.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Templates.h"
#include "shell/home/HomePlaces.h"

namespace tumbro {
namespace {

void ReportTreasure() {
  ShamanTreasureManager& treasure = The<ShamanTreasureManager>();
  treasure.panelOpened.Add([](const ShamanTreasureEvent& event, bool isAutoOpened) {
    The<DORevora>().LogShamanTreasurePanelOpened(event.id, ShamanTreasureManager::GetCurrentGiftIndex(event),
                                                 The<Scenes>().Active(), isAutoOpened ? "auto" : "click");
  });
  // The manager raises this before it moves the player's progress, so the index read here is still
  // that of the gift just given, not of the next.
  treasure.giftGiven.Add([](const ShamanTreasureEvent& event) {
    The<DORevora>().LogShamanTreasureGiftGiven(event.id, ShamanTreasureManager::GetCurrentGiftIndex(event),
                                               The<Scenes>().Active(), "free", "free");
  });
}

}  // namespace

void PrepareEvents() {
  The<Templates>()
      .Know<ShamanTreasureGiftManager, ShamanTreasureHomeButton, ShamanTreasurePanelManager, ThemedOfferHomeButton,
            ThemedOfferPanelManager, UITranformingButton>();
  The<HomePlaces>().Add(HomePlace::Right, 10, "monetisation/TreasureButton"_template);
  The<HomePlaces>().Add(HomePlace::Right, 20, "monetisation/OfferButton"_template);
  ReportTreasure();
  The<ShamanTreasureSchedule>();
  The<ThemedOfferManager>();
}

}  // namespace tumbro
