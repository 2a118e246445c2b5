#pragma once

namespace tumbro {

void PrepareShop();

}  // namespace tumbro
