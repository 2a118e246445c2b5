// Every folder of src/ has such a function, which calls that of the folder before it. A program calls the last one that
// it needs, then loads the player's records.
#pragma once

namespace tumbro {

void PreparePlatform();  // lets templates use the components of this folder

}  // namespace tumbro
