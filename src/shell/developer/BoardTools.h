#pragma once

namespace tumbro {

// Buttons for what the board can do, but no game makes it do.
void PrepareBoardTools();

}  // namespace tumbro
