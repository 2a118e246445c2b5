// Dialogs in one line. Only a dialog with a life of its own needs a class.
#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "toolkit/dialogs/Dialog.h"

namespace tumbro {

enum class Loses { Something, Nothing };

// "Are you sure?" `action` runs once, if the player taps `yes`. The green button is the one that loses nothing.
Dialog* Ask(const std::string& title, const std::string& text, const std::string& yes, std::function<void()> action,
            Loses = Loses::Something);
Dialog* Tell(const std::string& text);

}  // namespace tumbro
