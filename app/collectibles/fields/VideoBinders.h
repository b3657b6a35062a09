// Binders that put a film on a card. They load it; when it plays is the view's business.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/fields/KeyLookup.h"
#include "app/collectibles/fields/PropertyField.h"

namespace Corvid {
class VideoPanel;

class VideoPanelPropertyField : public PropertyField {
 public:
  const Ref<VideoPanel>& GetVideoPanel() const { return videoPanel; }
  void Cleanup() override;

 private:
  Ref<VideoPanel> videoPanel;
};

// Pairs a key with the path of a film below content/.
using KeyVideoClipPair = KeyPair<std::string>;

// Takes a key, and shows the one of the app's own films that belongs to it.
class VideoClipMapPropertyField final : public VideoPanelPropertyField {
 private:
  TaskResult Apply(const PropertyValue& value) override;

  std::vector<KeyVideoClipPair> keyPairs;
  KeyLookup lookup;
};

// Takes the address of a film on the asset host.
class VideoUrlPropertyField final : public VideoPanelPropertyField {
 public:
  Task<TaskResult> SetValue(PropertyValue value) override;
};
}  // namespace Corvid
