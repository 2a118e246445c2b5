/*
 * Tells the player by how much a price exceeds his gems: with 42 gems and a price of 50 it says 8.
 */
#include "monetisation/shop/MissingGems.h"

#include "persistence/Player.h"
#include "platform/files/Texts.h"

namespace tumbro {

std::string MissingGems(int32_t price) {
  int32_t missing = price - Player().gems;
  return missing > 0 ? Texts::Format("txt_MissingGems", missing) : "";
}

}  // namespace tumbro
