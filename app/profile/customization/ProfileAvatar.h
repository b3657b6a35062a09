// ProfileAvatar: shows an avatar, wherever the app shows one: its picture, its name if it has a label for
// that, and it tells of a tap.
#pragma once
#include "app/Corvid.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AvatarCustomizationDefinition;
class ProfileCustomization;
class TextureFetchAsync;

class ProfileAvatar : public Component {
 public:
  // Told whether the picture came at once.
  // Isn't called without an avatar, nor when another one has been asked for since.
  using Loaded = Handler<void(bool)>;

  Engine::Event<> OnClick;

  // Without a definition this shows its placeholder, and the override or the default name.
  void Initialize(const std::shared_ptr<AvatarCustomizationDefinition>& definition, Loaded onLoaded = {},
                  bool largeImage = false, const std::optional<std::string>& nameOverride = {});
  void Initialize(const std::shared_ptr<ProfileCustomization>& customization, Loaded onLoaded = {});
  void Cleanup();
  void ShowAvatarImage(bool show);

  void OnCreated() override;

 private:
  Task<> SetImage(std::string imageId, Loaded onLoaded);
  void OnClicked() { OnClick.Raise(); }

  Ref<Picture> image;
  Ref<TextureFetchAsync> textureFetch;
  Ref<Text> nameText;  // may be unset
  Ref<Button> button;  // may be unset
  Latest imageRequest;
};
}  // namespace Corvid
