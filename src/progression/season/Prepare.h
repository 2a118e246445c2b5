#pragma once

namespace tumbro {

void PrepareSeason();

}  // namespace tumbro
