#pragma once

namespace tumbro {

// What the folders before this one tell is reported from now on. Those after it call the reports themselves.
void ReportNews();

}  // namespace tumbro
