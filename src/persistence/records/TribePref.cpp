/*
 * Ties the village's record and its two lists to the names they are stored under.
 */
#include "persistence/records/TribePref.h"

namespace tumbro {

Type TribePref::Describe() {
  return Described<TribePref>("Tribes.TribePref", {Field("StringData", &TribePref::stringData).Array(),
                                                   Field("floatData", &TribePref::floatData).Array()});
}

}  // namespace tumbro
