// GuideModel: the guided tutorials that the server has for the user. Their steps ship with the app: see
// GuideBlueprintSO.
#pragma once
#include "app/Corvid.h"
#include "engine/base/text/DateTime.h"

namespace Corvid {
// What a guide is about, and what it is found by on screen.
struct GuideTypes {
  static constexpr const char *FTUE = "FTUE", *TRADE = "Trade", *NOTIFICATION = "Notification";
};

struct GuideDefinition {
  int Version = 0;  // of its steps: the app's may be newer, but not older
  std::optional<DateTime> ModifiedAt, CreatedAt;
  std::string GuideType;
  std::string Id;
  std::string App;  // the edition
  bool Active = false;
};

struct GuideData {
  std::vector<Corvid::GuideDefinition> GuideDefinitions;
};

class GuideDefinitionModel {
 public:
  explicit GuideDefinitionModel(Corvid::GuideDefinition definition)
      : GuideDefinition(std::move(definition)), GuideType(GuideDefinition.GuideType) {}

  std::optional<DateTime> CreatedAt() const { return GuideDefinition.CreatedAt; }
  std::optional<DateTime> ModifiedAt() const { return GuideDefinition.ModifiedAt; }
  int Version() const { return GuideDefinition.Version; }
  const std::string& Id() const { return GuideDefinition.Id; }
  const std::string& App() const { return GuideDefinition.App; }
  bool Active() const { return GuideDefinition.Active; }

  Corvid::GuideDefinition GuideDefinition;
  std::string GuideType;
};

struct GuideModel {
  explicit GuideModel(Corvid::GuideData data)
      : GuideData(std::move(data)),
        GuideDefinitions(GuideData.GuideDefinitions.begin(), GuideData.GuideDefinitions.end()) {}

  Corvid::GuideData GuideData;
  std::vector<GuideDefinitionModel> GuideDefinitions;
};
}  // namespace Corvid
