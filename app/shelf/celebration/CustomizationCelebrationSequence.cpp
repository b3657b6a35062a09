/*
 * Shows unlocked avatars one by one, with their pictures loaded before the first appears. Play
 * opens the stage and starts LoadAvatars, which fills avatarDefinitions and avatarTextures and
 * then calls ShowFirst. Setup dresses the avatar view for one index, or closes the stage when the
 * index is past the end. The avatar component puts a picture on all its meshes and falls back to
 * its default texture.
 */
#include "app/shelf/celebration/CustomizationCelebrationSequence.h"

#include "app/core/config/URLs.h"
#include "app/core/log/AppLog.h"
#include "app/net/pictures/TextureManager.h"
#include "app/profile/customization/CustomizationManager.h"
#include "app/ui/loading/LoadingLease.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/draw/space/Mesh.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(CustomizationCelebrationSequence, BASE(ShowcaseSequence))
COMPONENT(CustomizationCelebrationInfoView, BASE(ShowcaseInfoView))
COMPONENT(CustomizationCelebrationAvatar, FIELD(meshRenderer), FIELD(optionMeshRenderers),
          FIELD(defaultTexture), FIELD(materialIndex))

CustomizationCelebrationData::CustomizationCelebrationData(CustomizationIds unlocks, const std::string& theme)
    : Customizations(std::move(unlocks)) {
  constexpr ShowcaseSequence::Keys KEYS = CustomizationCelebrationSequence::KEYS;
  // Without avatars no group is requested, and Play completes without opening the stage.
  if (HasAvatars()) DirectorySetGroups[KEYS.Group] = CelebrationSequence::StagedGroup(theme, KEYS.GetSets());
}

bool CustomizationCelebrationData::HasAvatars() const {
  const auto avatars = Customizations.find(CustomizationOptions::TYPE_AVATAR);
  // A type that is listed with no ids counts as no avatars.
  return avatars != Customizations.end() && !avatars->second.empty();
}

void CustomizationCelebrationSequence::Init(std::shared_ptr<DirectorSetSequenceData> data,
                                            Handler<void()> completeCb, Handler<void()> iterateCb) {
  Reset();
  // Kept after Reset, which clears it, and before the base Init, which generates from it. Data of
  // another kind becomes null, which Play checks for.
  customizationData = std::dynamic_pointer_cast<CustomizationCelebrationData>(data);
  DirectorSetSequence::Init(customizationData, std::move(completeCb), std::move(iterateCb));
}

void CustomizationCelebrationSequence::Reset() {
  // The routine is stopped before the members it fills are cleared.
  loading.Stop();
  // A stop source can't be rearmed once stopped. A fresh one takes its place, so that the next
  // run's fetches don't start out cancelled.
  std::exchange(fetching, {}).request_stop();
  customizationData = nullptr;
  avatarDefinitions.clear();
  avatarTextures.clear();
  avatar = nullptr;
  ShowcaseSequence::Reset();
}

void CustomizationCelebrationSequence::ViewAdded(const Ref<SceneObject>& view, const std::string& groupKey,
                                                 const std::string& setKey) {
  // A view without the avatar component leaves the one found earlier in place. The base gets every
  // view either way.
  if (const auto found = view->Get<CustomizationCelebrationAvatar>()) avatar = found;
  ShowcaseSequence::ViewAdded(view, groupKey, setKey);
}

void CustomizationCelebrationSequence::Play() {
  // This check also guarantees the avatar entry that LoadAvatars reads with at(), which would
  // throw if it were missing.
  if (!customizationData || !customizationData->HasAvatars()) return Complete();
  state = SequenceState::Init;
  OpenStage(KEYS.Group);
  loading.Start(&CustomizationCelebrationSequence::LoadAvatars);
}

Task<> CustomizationCelebrationSequence::LoadAvatars() {
  LoadingLease lease({.ShowOverlay = false});
  // A copy of its own, so the ids don't depend on customizationData while the routine waits.
  const CustomizationIds unlocks = customizationData->Customizations;
  if (const auto options = co_await CustomizationManager::Instance()->FetchOptionsAsync(unlocks))
    avatarDefinitions =
        options->GetList<AvatarCustomizationDefinition>(unlocks.at(CustomizationOptions::TYPE_AVATAR));
  // Runs over a copy, since the loop body suspends and the member could change in the meantime. If
  // no options came back the list is empty, and no picture is fetched.
  for (const auto& definition : std::vector(avatarDefinitions)) {
    const std::string image = definition->GetImageLarge();
    // Avatars that share a large picture share one fetch: pictures a, b, a need two.
    if (avatarTextures.contains(image)) continue;
    const FetchedTexture fetched = co_await TextureManager::Instance()->FetchTextureAsync(
        URLs::GetProfileAvatarImageUrl(image), fetching.get_token());
    avatarTextures[image] = fetched.Texture;
  }
  // The lease ends before the first avatar is shown, so it covers only the loading.
  lease.Release();
  ShowFirst();
}

void CustomizationCelebrationSequence::Setup(size_t index) {
  // With three avatars, index 3 ends the show; with none, index 0 does. The opening of the
  // background is stopped before its closing plays, and the end of the closing completes the run.
  if (index >= avatarDefinitions.size()) {
    StopDirectors(KEYS.Group, {BG_OPEN_KEY});
    return PlaySet(KEYS.Group, BG_CLOSE_KEY, {this, &CustomizationCelebrationSequence::Complete});
  }
  const auto definition = avatarDefinitions[index];
  // A picture without a texture gives an empty handle, and the default is set. Otherwise the view,
  // which serves all avatars in turn, would keep the picture of the previous one.
  if (const TextureHandle& texture = avatarTextures[definition->GetImageLarge()])
    avatar.Try(&CustomizationCelebrationAvatar::SetTexture, texture);
  else
    avatar.Try(&CustomizationCelebrationAvatar::SetToDefaultTexture);
  onIterate();
  Open(definition->GetName());
}

void CustomizationCelebrationAvatar::SetTexture(const std::shared_ptr<Texture>& texture) {
  if (!texture) AppLog::LogWarning("Texture is null, attempting to set to default");
  // When defaultTexture is unset as well, null is passed on to the meshes.
  ApplyToAll(texture ? texture : defaultTexture);
}

void CustomizationCelebrationAvatar::ApplyToAll(const std::shared_ptr<Texture>& texture) const {
  Apply(meshRenderer, texture);
  for (const Ref<Mesh>& mesh : optionMeshRenderers) Apply(mesh, texture);
}

void CustomizationCelebrationAvatar::Apply(const Ref<Mesh>& mesh,
                                           const std::shared_ptr<Texture>& texture) const {
  // Only this mesh is passed over; ApplyToAll goes on with the others.
  if (!mesh) return AppLog::LogWarning("Attempting to apply a texture on a null mesh!");
  std::shared_ptr<Material> material = mesh->OwnMaterial(materialIndex);
  // An index that yields no material falls back to the mesh's main one. If that is missing too,
  // the mesh stays as it is.
  if (!material) {
    AppLog::LogWarning("Invalid material index, setting main material!");
    material = mesh->OwnMaterial();
  }
  if (material) material->SetMainTexture(texture);
}
}  // namespace Corvid
