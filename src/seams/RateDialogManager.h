// Asks for a rating at a good moment.
#pragma once
namespace tumbro {

class RateDialogManager {
 public:
  virtual ~RateDialogManager() = default;

  virtual void AfterMovement(int /*combo*/) {}
};

}  // namespace tumbro
