#pragma once
#include <string>
#include <string_view>

namespace tumbro {

class Node;

// Large words over the board, in the tones of the present background. They pop up and stay until they are taken away.
Node& Announce(const std::string& text, std::string_view look);

}  // namespace tumbro
