/*
 * Shows or hides an upgrade arrow. A remark asks the `Announcer` once at its start and again at
 * each `remarksChanged`, and keeps no answer of its own. The list of names lets scene templates
 * give a tribe by name where the announcer takes a number.
 */
#include "village/announcer/AnnouncerRemark.h"

#include "platform/base/Services.h"
#include "village/VillageNews.h"
#include "village/announcer/Announcer.h"

namespace tumbro {

// So templates name the tribes.
EnumNames<AnnouncerRemark::TribeNames> Names(AnnouncerRemark::TribeNames*) {
  EnumNames<AnnouncerRemark::TribeNames> names;
  // The ids count up from -1, so the order of the list is the mapping: "overall" is -1, "classic"
  // 0, "cat" 1, and so on to "ToyFactory" at 26. A name put in the middle would shift all that
  // follow.
  int id = int(AnnouncerRemark::TribeNames::overall);
  for (const char* name :
       {"overall",      "classic",         "cat",        "Beach",         "HotPot",         "ChineseVillage",
        "Egypt",        "Mushroom",        "Desert",     "Park",          "BlackSmith",     "FarmVillage",
        "CandyTown",    "Pumpkin",         "Sumarine",   "snowVillage",   "CastleInTheSky", "MechanicalTribe",
        "PirateIsland", "UndergroundMine", "SacredTown", "PenguinIsland", "Bistro",         "UndergroundCity",
        "Circus",       "RainForest",      "BakeryTown", "ToyFactory"}) {
    names.push_back({name, AnnouncerRemark::TribeNames(id++)});
  }
  return names;
}

Type AnnouncerRemark::Describe() {
  return Described<AnnouncerRemark>(
      "AnnouncerRemark", {Field("name", &AnnouncerRemark::name_), Field("newArrow", &AnnouncerRemark::newArrow)});
}

void AnnouncerRemark::Started() {
  The<VillageNews>().remarksChanged.Add(*this, [this] { Show(); });
  // The signal tells of later changes, so the first state has to be fetched here.
  Show();
}

void AnnouncerRemark::Show() {
  Announcer& announcer = The<Announcer>();
  bool anywhere = name_ == TribeNames::overall;
  newArrow->SetActive(anywhere ? announcer.CanUpgradeSomewhere() : announcer.CanUpgradeIn(int(name_)));
}

}  // namespace tumbro
