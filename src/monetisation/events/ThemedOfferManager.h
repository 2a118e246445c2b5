#pragma once
#include <optional>
#include <string>
#include <vector>

#include "platform/base/DateTime.h"
#include "platform/base/Describe.h"

namespace tumbro {

struct ThemedOfferEvent {
  int32_t id = 0;
  std::string name;
  std::string localizationKey;  // of its title
  DateTime startDate, endDate;  // the end is no longer part of it

  static Type Describe();
};

struct ThemedOffer {
  std::string id;
  std::string segment;  // of players, for reports
  std::string defaultCost;
  int32_t gem = 0;
  int32_t booster = 0;               // of each kind
  std::string discountRate;          // as it is shown, or the key of a text
  float minCoEff = 0, maxCoEff = 0;  // for whom: the least, and what is already too much

  static Type Describe();
};

// What an event is dressed in: the pictures of art/offers/theme.py, and a ribbon.
struct ThemedOfferSkin {
  std::vector<int32_t> themedOfferEventIds;
  std::string theme, ribbon;

  std::string Picture(std::string_view part) const { return "offers/" + theme + "/" + std::string(part); }
  static Type Describe();
};

// Events with a basket to look at. Nobody can buy it.
class ThemedOfferManager {
 public:
  void Init();  // reads the tables in TOData, and opens the panel once an event

  std::vector<ThemedOfferEvent> themedOfferEvents;
  std::vector<ThemedOffer> themedOffers;
  std::vector<ThemedOfferSkin> skins;  // the first is for events without one

  const ThemedOfferEvent* GetActiveEventForDate(const DateTime&) const;  // null: none runs
  const ThemedOfferEvent* GetActiveEvent() const;
  bool IsNews() const;                          // one runs whose basket hasn't been seen
  const ThemedOffer* GetEligibleOffer() const;  // null: there is none for this player
  const ThemedOfferSkin& GetThemeSkin(int32_t themedOfferEventId) const;

  void ShowThemedOfferEventPanel(bool isAutoOpened);
};

}  // namespace tumbro
