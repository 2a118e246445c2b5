// Tells the player when nothing can be saved any more, and when that is over.
#pragma once
namespace tumbro {

class SaveAlarm {
 public:
  void Init();

 private:
  void Look();

  bool told_ = false;  // that saving fails
  double retry_ = 0;
};

}  // namespace tumbro
