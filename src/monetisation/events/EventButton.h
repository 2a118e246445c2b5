#pragma once
#include <functional>
#include <optional>

#include "toolkit/screens/Countdown.h"

namespace tumbro {

// Shows a home button exactly while its event runs, with the time that is left. `until` is asked each second.
void ShowWhileItRuns(Component& button, Countdown& time, std::function<std::optional<DateTime>()> until);

}  // namespace tumbro
