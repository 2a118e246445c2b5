#pragma once

namespace tumbro {

void PrepareVillageScreen();

}  // namespace tumbro
