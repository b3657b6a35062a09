/*
 * Turns an avatar definition into a name on the label and a picture fetched by URL. Both
 * Initialize overloads end in SetImage or in Cleanup, and each of those two makes an earlier
 * request stale, so a late answer can't call back for an avatar that has been replaced.
 */
#include "app/profile/customization/ProfileAvatar.h"

#include "app/core/config/URLs.h"
#include "app/net/pictures/TextureFetchAsync.h"
#include "app/profile/customization/CustomizationDefinition.h"
#include "app/profile/customization/ProfileCustomization.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ProfileAvatar, FIELD(image), FIELD(textureFetch), FIELD(nameText), FIELD(button))

static constexpr char DEFAULT_AVATAR_NAME[] = "Venzo Default";

void ProfileAvatar::OnCreated() {
  if (button) Listen(button->Clicked, &ProfileAvatar::OnClicked);
}

void ProfileAvatar::Initialize(const std::shared_ptr<AvatarCustomizationDefinition>& definition,
                               Loaded onLoaded, bool largeImage,
                               const std::optional<std::string>& nameOverride) {
  if (nameText)
    nameText->SetText(definition ? definition->GetName() : nameOverride.value_or(DEFAULT_AVATAR_NAME));
  if (!definition) return Cleanup();
  Forget(SetImage(largeImage ? definition->GetImageLarge() : definition->GetImage(), std::move(onLoaded)));
}

void ProfileAvatar::Initialize(const std::shared_ptr<ProfileCustomization>& customization, Loaded onLoaded) {
  // The label keeps its text here. A customization whose definition is null goes on to the other
  // overload and gets the default name.
  if (!customization) return Cleanup();
  Initialize(customization->GetAvatarDefinition(), std::move(onLoaded));
}

Task<> ProfileAvatar::SetImage(std::string imageId, Loaded onLoaded) {
  // Begun before the wait, so that a SetImage or Cleanup during the fetch leaves this run no
  // longer current and its onLoaded uncalled.
  const Latest::Run run = imageRequest.Begin();
  textureFetch->Init(URLs::GetProfileAvatarImageUrl(imageId), image);
  const bool hasCome = co_await textureFetch->Fetch() != nullptr;
  if (run.IsCurrent()) onLoaded(hasCome);
}

void ProfileAvatar::Cleanup() {
  imageRequest.Forget();
  if (textureFetch) textureFetch->Cleanup();
}

void ProfileAvatar::ShowAvatarImage(bool show) {
  image.Show(show);
}
}  // namespace Corvid
