/*
 * Loads a template on first use and keeps it. In records the reference is just its path, as plain
 * text.
 */
#include "app/collectibles/cards/CorvidAssetReference.h"

#include "app/core/log/AppLog.h"
#include "engine/base/records/Codec.h"
#include "engine/base/text/Format.h"
#include "engine/scene/Content.h"

namespace Corvid {

bool TemplateReference::Load() {
  // Only a success is remembered: after a failure the next call tries again, and logs again.
  if (loaded || Path.empty()) return bool(loaded);
  loaded = Content::Template(Path);
  if (!loaded)
    AppLog::LogError(Format("CorvidAssetReference.Load() Unable to load asset bundleRef={0}", Path));
  return bool(loaded);
}

void ReadValue(TemplateReference& value, const Json& json, Reading& reading) {
  ReadText(value.Path, json, reading);
}

void WriteValue(const TemplateReference& value, Json& json) {
  json = value.Path;
}
}  // namespace Corvid
