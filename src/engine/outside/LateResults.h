// Pays for a game that was killed after its end, and before its results came up.
#pragma once
namespace tumbro {

struct EndedGame;

class LateResults {
 public:
  virtual ~LateResults() = default;

  virtual void Pay(const EndedGame&) {}
};

}  // namespace tumbro
