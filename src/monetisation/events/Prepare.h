#pragma once

namespace tumbro {

void PrepareEvents();

}  // namespace tumbro
