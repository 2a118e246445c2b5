#include "persistence/records/PresentObject.h"

namespace tumbro {

Type PresentObject::Describe() {
  return Described<PresentObject>("PresentObject", {Field("PresentObjectType", &PresentObject::presentObjectType),
                                                    Field("GemAmount", &PresentObject::gemAmount),
                                                    Field("BoosterType", &PresentObject::boosterType)});
}

}  // namespace tumbro
