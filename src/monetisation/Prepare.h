#pragma once

namespace tumbro {

void PrepareMonetisation();

}  // namespace tumbro
