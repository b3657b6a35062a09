/*
 * Feeds a VideoPanel from a key or an address. A key is looked up and set as a clip with an
 * immediate answer, while an address is loaded in a task that ends with the film's loading. Both
 * pass false for autoPlay.
 */
#include "app/collectibles/fields/VideoBinders.h"

#include "app/collectibles/media/VideoPanel.h"
#include "app/core/log/AppLog.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

RECORD(KeyVideoClipPair, FIELD(Key), FIELD(Value))
COMPONENT(VideoPanelPropertyField, FIELD(videoPanel))
COMPONENT(VideoClipMapPropertyField, FIELD(keyPairs), BASE(VideoPanelPropertyField))
COMPONENT(VideoUrlPropertyField, BASE(VideoPanelPropertyField))

void VideoPanelPropertyField::Cleanup() {
  videoPanel.Try(&VideoPanel::Cleanup);
  PropertyField::Cleanup();
}

TaskResult VideoClipMapPropertyField::Apply(const PropertyValue& value) {
  const std::string key = value.ToText();
  // No key is no error, and the panel keeps the film it has.
  if (key.empty()) return {true};
  const std::string* clip = lookup.Find(keyPairs, key);
  if (!clip) return WarnOfMissingKey(key);
  GetVideoPanel()->SetClip(*clip, false);
  return {true};
}

Task<TaskResult> VideoUrlPropertyField::SetValue(PropertyValue value) {
  if (value.IsNone()) co_return TaskResult{true};
  const std::string url = value.ToText();
  if (url.empty()) {
    const std::string text = FullTypeName(*this) + " could not get URL because value is invalid!";
    AppLog::LogWarning(text);
    co_return TaskResult{false, text};
  }
  // Checked before the panel is touched, so a refused address neither resets the panel nor starts
  // a load.
  if (!IsAssetAddress(url)) co_return Refuse(value, "an https address on the asset host");
  co_return co_await GetVideoPanel()->LoadAsync(url, false);
}
}  // namespace Corvid
