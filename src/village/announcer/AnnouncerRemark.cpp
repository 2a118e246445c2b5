#include "village/announcer/AnnouncerRemark.h"

#include "platform/base/Services.h"
#include "village/VillageNews.h"
#include "village/announcer/Announcer.h"

namespace tumbro {

Type AnnouncerRemark::Describe() {
  return Described<AnnouncerRemark>(
      "AnnouncerRemark", {Field("name", &AnnouncerRemark::name_), Field("newArrow", &AnnouncerRemark::newArrow)});
}

void AnnouncerRemark::Started() {
  The<VillageNews>().remarksChanged.Add(*this, [this] { Show(); });
  Show();
}

void AnnouncerRemark::Show() {
  Announcer& announcer = The<Announcer>();
  newArrow->SetActive(name_ == overall ? announcer.CanUpgradeSomewhere() : announcer.CanUpgradeIn(name_));
}

}  // namespace tumbro
