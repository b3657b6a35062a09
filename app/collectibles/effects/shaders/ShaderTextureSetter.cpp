/*
 * Finds the picture that textureOption names, fetches it if it has only an address, and writes it
 * to the targets. Apply writes once the first fetch has answered; if the picture may still come, a
 * second, unawaited fetch writes it later. Both check their run after waiting, because Reset or a
 * newer Apply may have come in between. SetterUpdate serves only the rendered face.
 */
#include "app/collectibles/effects/shaders/ShaderTextureSetter.h"

#include "app/collectibles/cards/views/CollectibleRenderTextureController.h"
#include "app/collectibles/effects/data/VfxDataModel.h"
#include "app/net/pictures/TextureManager.h"
#include "engine/base/text/Format.h"
#include "engine/draw/pictures/TargetTexture.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(ShaderTextureSetter, FIELD(property), FIELD(value), FIELD(textureOption), FIELD(dataKey))

Task<TaskResult> ShaderTextureSetter::Apply(SetterData setterData, VfxGroupData groupData) {
  const std::string effect = groupData->VfxDataModel->GetTemplate();
  if (setterData->LacksMaterials())
    co_return TaskResult{false,
                         Format("Failed to apply texture: materials = {0}, groupData = {1}", "", effect)};
  if (setterData->LacksBlock())
    co_return TaskResult{false,
                         Format("Failed to apply texture: propertyBlock = {0}, groupData = {1}", "", effect)};

  // The run begins after the checks, so an Apply that fails above leaves an earlier fetch under
  // way.
  const Latest::Run run = fetching.Begin();
  const VfxImageData image = FindImage(*groupData);
  // A texture in hand skips the fetch. With neither texture nor address this stays null, and Write
  // turns to the setter's own value.
  FetchedTexture fetched{image.Texture};
  if (!image.Texture && !image.Url.empty())
    fetched = co_await TextureManager::Instance()->FetchTextureAsync(image.Url, run.Token());
  // An outdated result must not be written, or a slow old picture would replace the newer one.
  if (!run.IsCurrent())
    co_return TaskResult{false, Format("Texture fetch cancelled: textureOption = {0}, groupData = {1}",
                                       textureOption, effect)};
  // This comes before the later fetch so that the own value can stand in while the picture is
  // still on its way.
  Write(*setterData, fetched.Texture);
  if (fetched.MayCome) Forget(FetchLater(setterData, image.Url, run));
  co_return TaskResult();
}

// The data and the address are taken by value because this coroutine goes on after Apply has
// returned.
Task<> ShaderTextureSetter::FetchLater(SetterData setterData, std::string url, Latest::Run run) {
  const FetchedTexture fetched =
      co_await TextureManager::Instance()->FetchLaterAsync(GetObject(), std::move(url), run.Token());
  // If nothing came, what Apply wrote stays in place.
  if (fetched.Texture && run.IsCurrent()) Write(*setterData, fetched.Texture);
}

bool ShaderTextureSetter::SetterUpdate(const ShaderSetterData& setterData,
                                       const CollectibleVfxData& groupData) {
  // A card's face is looked up anew on each update, so a texture that appears or changes after
  // Apply is picked up. For the other options the && stops before FindImage.
  return textureOption == TextureOptions::RenderTexture && Write(setterData, FindImage(groupData).Texture);
}

VfxImageData ShaderTextureSetter::FindImage(const CollectibleVfxData& groupData) const {
  const VfxDataModel& data = *groupData.VfxDataModel;
  if (textureOption == TextureOptions::DataMask) return data.TryGetMask(dataKey).value_or(VfxImageData());
  if (textureOption == TextureOptions::DataImageSampler)
    return data.TryGetImageSampler(dataKey).value_or(VfxImageData());
  // None, or a card without a view, gives an empty image, which again leads to the own value.
  if (textureOption != TextureOptions::RenderTexture || !groupData.View) return {};
  const Ref<CollectibleRenderTextureController> face = groupData.View->GetRenderTextureController();
  return {.Texture = face ? face->GetTexture() : nullptr};
}

bool ShaderTextureSetter::Write(const ShaderSetterData& setterData,
                                const std::shared_ptr<Texture>& found) const {
  // The found texture goes before the own one; with neither, false is returned and the targets
  // aren't touched.
  const std::shared_ptr<Texture>& texture = found ? found : value;
  if (!texture) return false;
  for (const std::shared_ptr<ValueBlock>& target : setterData.GetTargets())
    target->SetTexture(property, texture);
  return true;
}
}  // namespace Corvid
