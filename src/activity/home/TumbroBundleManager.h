// Which jigsaw stages there are: whatever the catalogues of bundles hold. New ones may arrive while the game runs.
#pragma once
#include <cstdint>
#include <set>
#include <vector>

#include "bundles/BundleRecords.h"

namespace tumbro {

class TumbroBundleManager {
 public:
  void Init();  // starts the bundles

  // 0, 1, 2 … without gaps: each opens the next one, and its number is its place in the player's record.
  const std::vector<int32_t>& PuzzleStages() const { return stages_; }

  void OnHotfixDownloadStarted(const ResourceInfo&);
  void OnHotfixDownloadFinished();

  // From names like "puzzlestage_7". Others are passed over: the server's catalogue may hold anything.
  static std::vector<int32_t> GetExistPuzzleStage(const std::vector<BundleFileInfo>&);

 private:
  void Add(const std::vector<BundleFileInfo>&);

  std::set<int32_t> found_;
  std::vector<int32_t> stages_;
};

}  // namespace tumbro
