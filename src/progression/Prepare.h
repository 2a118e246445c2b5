#pragma once

namespace tumbro {

void PrepareProgression();

}  // namespace tumbro
