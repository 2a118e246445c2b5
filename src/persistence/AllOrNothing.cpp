/*
 * Opens a group of saves when constructed and closes it when destroyed.
 */
#include "persistence/AllOrNothing.h"

#include "platform/base/Services.h"
#include "platform/files/FileSaver.h"

namespace tumbro {

AllOrNothing::AllOrNothing() {
  The<FileSaver>().BeginWhole();
}

AllOrNothing::~AllOrNothing() {
  The<FileSaver>().EndWhole();
}

}  // namespace tumbro
