#pragma once
namespace tumbro {

void PrepareGifts();

}  // namespace tumbro
