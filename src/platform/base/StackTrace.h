// Who called whom, for reports of faults: "tumbro(+0x1c9f2)" is a place that addr2line finds in the program's lines.
#pragma once
#include <string>

namespace tumbro {

std::string StackTrace();  // the caller first, all in one line; "UNAVAILABLE" when nobody knows

}  // namespace tumbro
