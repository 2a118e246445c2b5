#pragma once

namespace tumbro {

void PrepareVillage();

}  // namespace tumbro
