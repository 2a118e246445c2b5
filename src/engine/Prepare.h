#pragma once

namespace tumbro {

void PrepareEngine();

}  // namespace tumbro
