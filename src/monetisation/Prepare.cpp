/*
 * Runs the preparations of progression, presents, shop and events in that order, then the
 * developers' tools, which do nothing unless TUMBRO_DEVELOPER is defined.
 */
#include "monetisation/Prepare.h"

#include "monetisation/developer/FlightTools.h"
#include "monetisation/developer/RarePanels.h"
#include "monetisation/events/Prepare.h"
#include "monetisation/presents/Prepare.h"
#include "monetisation/shop/Prepare.h"
#include "progression/Prepare.h"

namespace tumbro {

void PrepareMonetisation() {
  PrepareProgression();
  PreparePresents();
  PrepareShop();
  PrepareEvents();
  PrepareRarePanels();
  PrepareFlightTools();
}

}  // namespace tumbro
