// A feature that needs the trusted time. It is told once that is known, and again whenever another visit begins.
#pragma once
#include "platform/base/DateTime.h"
#include "platform/scene/Component.h"

namespace tumbro {

class TimeRequester : public Component {
 public:
  virtual void SetInternetTime(DateTime enterTime) = 0;
};

}  // namespace tumbro
