/*
 * Prepares monetisation first, then the picture levels, then the home's pictures with the jigsaw.
 */
#include "activity/Prepare.h"

#include "activity/home/Prepare.h"
#include "activity/levels/Prepare.h"
#include "monetisation/Prepare.h"

namespace tumbro {

void PrepareActivity() {
  PrepareMonetisation();
  PrepareActivityLevels();
  PreparePictures();
}

}  // namespace tumbro
