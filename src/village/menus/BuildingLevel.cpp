/*
 * Shows one level of a building: the icon goes to the picture and the number to the row of dots.
 */
#include "village/menus/BuildingLevel.h"

namespace tumbro {

Type BuildingLevel::Describe() {
  return Described<BuildingLevel>("BuildingLevel",
                                  {Field("picture", &BuildingLevel::picture), Field("level", &BuildingLevel::level)});
}

void BuildingLevel::Show(const std::string& icon, int number) {
  picture->Show(icon);
  level->InitBar(number);
}

}  // namespace tumbro
