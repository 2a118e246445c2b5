#pragma once
namespace tumbro {

struct ActiveTribe {
  int id = 0;  // that the village shows when its scene opens
};

}  // namespace tumbro
