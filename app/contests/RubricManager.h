// RubricManager: the default scoring rubric, which says what each event of a game is worth. Loaded at the
// start, or as soon as it comes.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "app/net/Owed.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Singleton.h"

namespace Corvid {
struct RubricData {
  std::string Id, Name;
  bool IsDefault = false;
  OrderedMap<std::string, OrderedMap<std::string, float>> Rubric;  // by designation type, then by event
};

class RubricManager : public StartupSingleton<RubricManager>, public IStartupSystemAsync {
 public:
  std::optional<bool> IsEnabled() const override;
  Task<bool> StartupAsync() override;

  static inline Engine::Event<> RubricCame;

  // True when the server has any rubrics.
  Task<bool> GetRubrics();
  bool HasDefaultRubric() const { return defaultScoringRubric.has_value(); }
  // Null while no rubric is loaded, and for a type that the rubric doesn't know.
  const OrderedMap<std::string, float>* GetDefaultRubric(const std::string& designationType) const;

 private:
  Task<bool> FetchRubrics();

  Owed rubrics = Owed::ToEverybody();
  bool hasRubrics = false;  // by the server's latest answer
  std::optional<RubricData> defaultScoringRubric;
};
}  // namespace Corvid
