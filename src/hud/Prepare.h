#pragma once

namespace tumbro {

void PrepareHud();

}  // namespace tumbro
