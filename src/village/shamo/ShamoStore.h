#pragma once
#include <array>
#include <string>

#include "persistence/ShamoManager.h"

namespace tumbro {

// Keeps the shamo in the player's record, which also the cloud gets. While a game can be gone on with, its file has the
// same amounts: they count when it goes on and when it ends.
class ShamoStore final : public ShamoManager {
 public:
  void Load();  // also when another record has become current

  bool IsInitialized() const override { return loaded_; }
  int32_t GetShamoAmount(shamo_type) override;
  void AddShamo(int32_t amount, shamo_type, bool byPassTotalShamo, std::string_view source, bool immediately) override;
  void UseShamo(int32_t amount, shamo_type) override;
  bool SaveShamoAmount(bool forceToSaveInUserPref) override;

  void LoadShamoDuringGameAndSpent() override;
  int32_t GetTotalShamoDuringGame() override;
  int32_t GetFinalShamoWithMutiplier() override;
  float Amplifier() override;
  bool PlayerKnowsItsUse() override;

 private:
  void Read();
  std::string Written() const;

  std::array<int32_t, size_t(shamo_type::length)> amounts_{};
  bool loaded_ = false;
};

}  // namespace tumbro
