// In the European Economic Area, the United Kingdom and Switzerland nothing about the player's ways leaves the device
// before he has agreed.
#pragma once
namespace tumbro {

struct ConsentArea {
  bool inside = true;

  void Init();  // by where the device is, not by the player's record: that may come from another one
};

// For what isn't needed to play: reports, and logs.
bool MayReport();

}  // namespace tumbro
