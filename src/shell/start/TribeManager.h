// The village.
#pragma once
namespace tumbro {

class TribeManager {
 public:
  virtual ~TribeManager() = default;

  int activeTribeId = 0;
};

}  // namespace tumbro
