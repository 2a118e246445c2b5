// For a record that can be read again after another has stood in for it.
#pragma once
#include "platform/base/Describe.h"

namespace tumbro {

// `found` gets all that has changed from `before` to `now`: what was earned since comes on top. False when it was still
// as `before`.
bool AddChanges(Value found, Value before, Value now);

}  // namespace tumbro
