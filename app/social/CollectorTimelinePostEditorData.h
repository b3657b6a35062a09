// What the editor of a timeline post is opened with.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct CollectorTimelinePostEditorData {
  bool ShowBack = false;
};
}  // namespace Corvid
