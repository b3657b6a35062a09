// AwardModel: what completing a variant of a set is rewarded with, and how far the user has come with it.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct AwardData {
  std::string Id;
  std::string InstanceId;  // once the user has earned it
  std::string Title, DetailedText;
  std::string DefinitionStatus, InstanceStatus;
};

enum class AwardStatus { Available, Expired, Claimable, Claimed };

class AwardModel {
 public:
  explicit AwardModel(AwardData data) : data(std::move(data)) {}

  const std::string& GetDefinitionId() const { return data.Id; }
  const std::string& GetInstanceId() const { return data.InstanceId; }
  const std::string& GetTitle() const { return data.Title; }
  const std::string& GetDetailedText() const { return data.DetailedText; }
  AwardStatus GetStatus() const;

 private:
  AwardData data;
};
}  // namespace Corvid
