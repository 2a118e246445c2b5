#pragma once

namespace tumbro {

void PrepareActivityLevels();

}  // namespace tumbro
