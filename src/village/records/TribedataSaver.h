// The village's record by the names of its slots. All works on the record in memory until `SaveData`.
#pragma once
#include <string>

namespace tumbro {

enum class StringDataTypes {
  TotalShamo,  // always empty
  T_E_Product,
  T_E_Upgrade,
  T_E_CurrentLevel,
  T_E_Reward,
  AnnouncerData,
  LastTime,  // when the village was saved
  RewardConditions,
  TribeState,
  DefaultRewardStartTime,
  length
};

enum class FloatDataTypes { ShamoAmplifier, TotalWisdom, FTUEstepKey, length };

class TribedataSaver {
 public:
  const std::string& GetString(StringDataTypes) const;
  void SetString(StringDataTypes, std::string);
  float GetFloat(FloatDataTypes) const;
  void SetFloat(FloatDataTypes, float);

  void SaveData(bool importance);
};

}  // namespace tumbro
