// OpenFeature: what a button that leads to a feature does: gate, track, navigate.
#pragma once
#include "app/Corvid.h"
#include "app/ui/navigation/LayoutTemplateData.h"

namespace Corvid {
// False, and nothing happens, unless the feature is on. An empty `feature` always is. The event may be empty
// too. Its metadata read key, value, key, value…
bool OpenFeature(std::string_view feature, const std::string& analyticsEvent,
                 const std::vector<std::string>& metadata, LayoutTemplateData screen,
                 NavigationOptions options = {});
}  // namespace Corvid
