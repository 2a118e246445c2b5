#pragma once

namespace tumbro {

void PreparePublisher();

}  // namespace tumbro
