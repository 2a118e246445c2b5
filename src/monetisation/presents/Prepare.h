#pragma once

namespace tumbro {

void PreparePresents();

}  // namespace tumbro
