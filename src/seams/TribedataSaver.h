// Takes over the village's record when another one becomes current.
#pragma once
namespace tumbro {

struct TribePref;

class TribedataSaver {
 public:
  virtual ~TribedataSaver() = default;

  virtual void LoadData(const TribePref&, bool /*fromCloud*/) {}
};

}  // namespace tumbro
