#pragma once

namespace tumbro {

// Before any screen appears: tells templates and services what this folder and those before it bring.
void PrepareActivity();

}  // namespace tumbro
