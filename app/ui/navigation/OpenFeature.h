// OpenFeature: what a button that leads to a feature does: gate, track, navigate.
#pragma once
#include "app/Corvid.h"
#include "app/ui/navigation/LayoutTemplateData.h"

namespace Corvid {
// False, and nothing happens, unless the feature is on; an empty key always is. The event may be empty too.
bool OpenFeature(std::string_view feature, const std::string& analyticsEvent,
                 const std::vector<std::pair<std::string, std::string>>& metadata, LayoutTemplateData screen,
                 NavigationOptions options = {});
}  // namespace Corvid
