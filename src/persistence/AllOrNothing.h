// Saves that belong together: something earned, and the board that shows that it has been. What is saved while one of
// these lives reaches the disk as one when the outermost ends: a kill or a power cut leaves all of it or nothing.
#pragma once

namespace tumbro {

class AllOrNothing {
 public:
  AllOrNothing();
  ~AllOrNothing();
  AllOrNothing(const AllOrNothing&) = delete;
};

}  // namespace tumbro
