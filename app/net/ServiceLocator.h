// ServiceLocator: the services that are known by their interface alone. Each is made when it is first asked
// for.
#pragma once
#include "app/core/time/DateTimeProvider.h"
#include "engine/base/Singleton.h"

namespace Corvid {
class IContestsService;

class ServiceLocator : public Singleton<ServiceLocator> {
 public:
  static IDateTimeProvider& GetDateTimeProvider() { return Instance()->dateTimeProvider; }
  static Ref<IContestsService> GetContestsService();

 private:
  DateTimeProvider dateTimeProvider;
};
}  // namespace Corvid
