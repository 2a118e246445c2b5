// Tables for tuning how hard new rows are: what batches of rows and sums of weights come out for each target.
#pragma once
#include <cstdint>
#include <iosfwd>
#include <span>

namespace tumbro {

class Random;

// A hundred batches of ten rows, drawn from the shapes of new rows with weights on trial.
void ReportTemplates(std::ostream&, int32_t target, Random&);

// Fifty sums of `numberOfSequence` weights for each target from -305 to 102. Gives the greatest distance from a target.
int32_t ReportCombinations(std::ostream&, std::span<const int32_t> weights, int numberOfSequence, Random&);

}  // namespace tumbro
