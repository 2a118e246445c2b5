#pragma once

namespace tumbro {

void PrepareToolkit();

}  // namespace tumbro
