/*
 * Finds out whether the device is where consent is needed, and lets reports go only with consent
 * or outside that area.
 */
#include "persistence/Consent.h"

#include <algorithm>
#include <string_view>

#include "persistence/Player.h"
#include "platform/application/Device.h"
#include "platform/base/Services.h"

namespace tumbro {
namespace {

// With those far away that belong to France or Finland.
constexpr std::string_view asking =
    "AT BE BG CY CZ DE DK EE ES FI FR GR HR HU IE IT LT LU LV MT NL PL PT RO SE SI SK IS LI NO GB CH "
    "AX GF GP MF MQ RE YT";

bool Asks(std::string_view country) {
  // The spaces keep a two-letter code from matching across two neighbours; an empty one counts as
  // found.
  return asking.find(country) != asking.npos;
}

}  // namespace

void ConsentArea::Init() {
  std::vector<std::string> countries = The<Device>().Countries();
  // One match among several countries is enough, and an unknown place counts as inside.
  inside = countries.empty() || std::any_of(countries.begin(), countries.end(), Asks);
}

bool MayReport() {
  return Player().consentGiven == 1 || !The<ConsentArea>().inside;
}

}  // namespace tumbro
