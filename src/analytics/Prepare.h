#pragma once

namespace tumbro {

void PrepareAnalytics();

}  // namespace tumbro
