/*
 * Reads the content table of refresh times and costs and finds a booster's row in it by the
 * printed name.
 */
#include "persistence/records/BoosterStatic.h"

#include "persistence/FileNames.h"
#include "platform/base/FirstOf.h"
#include "platform/files/ContentTable.h"

namespace tumbro {

Type BoosterStaticItem::Describe() {
  return Described<BoosterStaticItem>("BoosterStaticItem",
                                      {Field("Name", &BoosterStaticItem::name).Attribute(),
                                       Field("RefreshSeconds", &BoosterStaticItem::refreshSeconds).Attribute(),
                                       Field("RefreshCost", &BoosterStaticItem::refreshCost).Attribute()});
}

Type BoosterStatic::Describe() {
  return Described<BoosterStatic>("BoosterStatic",
                                  {Field("BoosterStaticItem", &BoosterStatic::boosterStaticItem).Repeated()});
}

// Rows hold the name as text, so the enum is printed first and the texts are compared: a row has
// to say "CleanBoard", not "Smasher". The result points into this table, so the table must be kept
// for as long as the row is used.
const BoosterStaticItem* BoosterStatic::Find(BoosterName name) const {
  std::string text = TypeOf<BoosterName>()->Print(&name);
  return FirstOf(boosterStaticItem, [&](const BoosterStaticItem& item) { return item.name == text; });
}

BoosterStatic GetBoosterStatic() {
  return ReadContentTable<BoosterStatic>(Constants::FileNames::BoosterStaticFile);
}

}  // namespace tumbro
