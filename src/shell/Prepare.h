#pragma once

namespace tumbro {

void PrepareShell();

}  // namespace tumbro
