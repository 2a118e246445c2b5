// The village.
#pragma once
namespace tumbro {

class TribeManager {
 public:
  virtual ~TribeManager() = default;

  int activeTribeId = 0;
  bool OnLoadFromServer = false;  // its record has just come from the cloud
};

}  // namespace tumbro
