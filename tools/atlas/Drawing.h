#pragma once

#include <malloc.h>

#include <cstdlib>

// Before the first SVG is drawn. Filters need large surfaces for a moment: giving each back to the system, or starting
// threads for it, would take longer than drawing.
inline void PrepareToDraw() {
  mallopt(M_MMAP_THRESHOLD, 1 << 30);
  mallopt(M_TRIM_THRESHOLD, 1 << 30);
  setenv("RAYON_NUM_THREADS", "1", true);
}
