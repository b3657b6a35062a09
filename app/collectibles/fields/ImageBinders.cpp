/*
 * Puts sprites, textures and materials on a view. Two binders choose from a table by a key and
 * finish at once, while the others fetch from an address and may be overtaken by a newer value or
 * a clean-up. TextureFetchPropertyField runs its own fetches and uses a Latest to tell whether a
 * result is still wanted. FetchComponentPropertyField leaves the fetching to a TextureFetchAsync
 * and hands the textures that come to Take, which a subclass may override.
 */
#include "app/collectibles/fields/ImageBinders.h"

#include "app/core/log/AppLog.h"
#include "app/net/pictures/TextureFetchAsync.h"
#include "app/net/pictures/TextureManager.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/draw/space/Mesh.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"

namespace Corvid {

RECORD(TexturePropertyFieldSetter, FIELD(RawImage), FIELD(MeshRenderer), FIELD(MaterialIndex))
COMPONENT(ImageSpriteMapPropertyField, FIELD(image), FIELD(defaultSprite), FIELD(keyPairs))
COMPONENT(TextureFetchPropertyField, FIELD(defaultTexture), FIELD(textureSetters))
COMPONENT(TextureFetchAsyncPropertyField, FIELD(rawImage), FIELD(textureFetchAsync))
COMPONENT(MaterialTextureFetchPropertyField, FIELD(material), FIELD(shaderPropertyName),
          FIELD(textureFetchAsync))
COMPONENT(RendererMaterialMapPropertyField, FIELD(objectRenderer), FIELD(materialIndex), FIELD(defaultKey),
          FIELD(keyPairs))

static bool HasSlot(const Mesh& mesh, int slot) {
  return slot >= 0 && slot < int(mesh.GetMaterials().size());
}

TaskResult ImageSpriteMapPropertyField::Apply(const PropertyValue& value) {
  const std::string key = value.ToText();
  const Sprite* sprite = key.empty() ? nullptr : lookup.Find(keyPairs, key);
  // The default serves both an empty key and one that the table lacks.
  if (!sprite && !defaultSprite.IsEmpty()) sprite = &defaultSprite;
  if (sprite) image->SetSprite(*sprite);
  // An empty text is a valid way to say "no sprite" and passes quietly, leaving the image as it
  // is. None, or a key that was not found, goes on to the warning.
  if (sprite || (key.empty() && !value.IsNone())) return {true};
  const std::string what = GetMeta();
  if (what.empty())
    return Warn(Format("{0} could not find key [{1}] and no default found!", Describe(), key));
  return Warn(
      Format("{0} could not setup {1} property because failed to find key [{2}] and no default found!",
             Describe(), what, key));
}

void TexturePropertyFieldSetter::SetTexture(const std::shared_ptr<Texture>& texture) const {
  // The picture goes first: when it is set, the mesh and its index are not looked at.
  if (RawImage) return RawImage->SetTexture(texture);
  if (!MeshRenderer) return AppLog::LogError("Nothing to set the texture on!");
  const auto material =
      HasSlot(*MeshRenderer, MaterialIndex) ? MeshRenderer->OwnMaterial(MaterialIndex) : nullptr;
  if (!material) return AppLog::LogError("Invalid material index!");
  material->SetMainTexture(texture);
}

Task<TaskResult> TextureFetchPropertyField::SetValue(PropertyValue value) {
  // The previous picture is taken down before the new address is even checked, so a card never
  // waits with the picture of an earlier one.
  Cleanup();
  const std::string url = value.ToText();
  if (IsAssetAddress(url)) {
    const Latest::Run run = fetching.Begin();
    const FetchedTexture fetched = co_await TextureManager::Instance()->FetchTextureAsync(url, run.Token());
    // During the wait another SetValue or Cleanup may have begun, or the object may be gone. The
    // texture is then dropped, and the failure carries no message.
    if (!run.IsCurrent() || IsGone()) co_return TaskResult{false};
    if (fetched.Texture) {
      ShowTexture(fetched.Texture);
      co_return TaskResult{true};
    }
    // This is not awaited: the default goes up below and the caller gets its answer, while the
    // later try may still replace it. It shares this run, so the next Cleanup makes its result
    // stale too.
    if (fetched.MayCome) Forget(FetchLater(url, run));
  }
  if (!defaultTexture)
    co_return TaskResult{false, "Invalid texture URL [" + url + "] and no default specified"};
  ShowTexture(defaultTexture);
  co_return TaskResult{true, "Invalid texture URL [" + url + "], using default texture"};
}

Task<> TextureFetchPropertyField::FetchLater(std::string url, Latest::Run run) {
  const FetchedTexture fetched =
      co_await TextureManager::Instance()->FetchLaterAsync(GetObject(), url, run.Token());
  if (fetched.Texture && run.IsCurrent() && !IsGone()) ShowTexture(fetched.Texture);
}

void TextureFetchPropertyField::Cleanup() {
  fetching.Forget();
  ShowTexture(nullptr);  // a picture that is still shown can't leave the cache
  PropertyField::Cleanup();
}

void TextureFetchPropertyField::ShowTexture(const std::shared_ptr<Texture>& texture) {
  // The exchange records the new state and tests the old one. Null is passed on only if a texture
  // was showing, so the first Cleanup leaves the targets with what they were authored with.
  if (!std::exchange(isShowing, bool(texture)) && !texture) return;
  for (const TexturePropertyFieldSetter& setter : textureSetters) setter.SetTexture(texture);
}

void FetchComponentPropertyField::OnCreated() {
  if (textureFetchAsync) Listen(textureFetchAsync->PictureCame, &FetchComponentPropertyField::Take);
}

Task<TaskResult> FetchComponentPropertyField::SetValue(PropertyValue value) {
  if (value.IsNone()) co_return Refuse(value, "an address");
  // A plain text counts as an address whose picture may be cached.
  const CachedAddress wanted =
      value.Get<CachedAddress>() ? *value.Get<CachedAddress>() : CachedAddress(value.ToText(), true);
  if (!IsAssetAddress(wanted.first)) co_return Refuse(value, "an https address on the asset host");

  // Init has to come first, since FetchAsync is given no address of its own.
  textureFetchAsync->Init(wanted.first, GetImage());
  FetchedTexture fetched = co_await textureFetchAsync->FetchAsync(wanted.second);
  if (fetched.Texture) co_return TaskResult{true};
  if (fetched.Error.empty())
    fetched.Error = "Could not load '" + wanted.first + "' texture because of an unknown error";
  co_return TaskResult{false, Describe() + " error - " + fetched.Error};
}

void FetchComponentPropertyField::Cleanup() {
  if (textureFetchAsync) textureFetchAsync->Cleanup();
  Take(nullptr);
  PropertyField::Cleanup();
}

void MaterialTextureFetchPropertyField::Take(const std::shared_ptr<Texture>& texture) {
  // The copy is made when the first real texture comes, so a clean-up before that costs nothing.
  // Later textures write into the same copy.
  if (!own && material && texture) MakeOwnMaterial();
  if (own) own->SetTexture(shaderPropertyName, texture);
}

void MaterialTextureFetchPropertyField::MakeOwnMaterial() {
  own = material->Copy();
  // Only users of exactly this shared material are switched over. Inactive objects are included,
  // as they would otherwise appear with the shared one once they are switched on.
  for (const Ref<Visual>& visual : GetObject()->GetAllBelow<Visual>(Inactive::Too))
    if (visual->GetMaterial() == material) visual->SetMaterial(own);
  for (const Ref<Mesh>& mesh : GetObject()->GetAllBelow<Mesh>(Inactive::Too))
    for (int slot = 0; HasSlot(*mesh, slot); ++slot)
      if (mesh->GetMaterials()[slot] == material) mesh->SetMaterial(slot, own);
}

TaskResult RendererMaterialMapPropertyField::Apply(const PropertyValue& value) {
  const std::string key = value.ToText();
  const auto* material = key.empty() ? nullptr : lookup.Find(keyPairs, key);
  // The default is itself a key of the same table, so it helps only if a pair with that key
  // exists.
  if (!material && !defaultKey.empty()) material = lookup.Find(keyPairs, defaultKey);
  if (!material) return {false, "Invalid material key and no default found"};
  if (!HasSlot(*objectRenderer, materialIndex)) return {false, "Invalid material index"};
  objectRenderer->SetMaterial(materialIndex, *material);
  return {true};
}
}  // namespace Corvid
