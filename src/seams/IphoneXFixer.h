// Knows whether the screen has a notch.
#pragma once
namespace tumbro {

class IphoneXFixer {
 public:
  virtual ~IphoneXFixer() = default;

  virtual bool IsIphoneX() { return false; }
};

}  // namespace tumbro
