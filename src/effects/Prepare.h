#pragma once

namespace tumbro {

void PrepareEffects();

}  // namespace tumbro
