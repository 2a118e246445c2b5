#pragma once

namespace tumbro {

void PrepareQuests();

}  // namespace tumbro
