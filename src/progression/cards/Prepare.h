#pragma once
namespace tumbro {

void PrepareCards();

}  // namespace tumbro
