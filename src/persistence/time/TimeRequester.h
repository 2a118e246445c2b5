// A feature that needs the trusted time and is told once it is known.
#pragma once
#include "platform/base/DateTime.h"
#include "platform/scene/Component.h"

namespace tumbro {

class TimeRequester : public Component {
 public:
  virtual void SetInternetTime(DateTime appStartTime) = 0;
};

}  // namespace tumbro
