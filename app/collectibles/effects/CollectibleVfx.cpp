#include "app/collectibles/effects/CollectibleVfx.h"

#include <charconv>

#include "app/core/config/URLs.h"
#include "app/net/pictures/TextureFetchAsync.h"
#include "engine/draw/Material.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"

namespace Corvid {

COMPONENT(CollectibleVfx, FIELD(light), FIELD(maskFetch))

// "#ff8000", or brighter "#ff8000:1.5". White when it can't be read.
static Color ReadColor(std::string_view text) {
  const size_t colon = text.find(':');
  float gain = 1;
  if (colon != std::string_view::npos) std::from_chars(text.begin() + colon + 1, text.end(), gain);
  return Color::Parse(text.substr(0, colon)).value_or(WHITE) * Color{gain, gain, gain, 1};
}

Task<TaskResult> CollectibleVfx::LoadMask(std::string name) {
  if (!name.empty()) {
    maskFetch->Init(URLs::GetCollectibleVfxMaskUrl(name), light);
    const FetchedTexture fetched = co_await maskFetch->FetchAsync();
    if (!fetched.Texture) co_return TaskResult{false, fetched.Error};
  } else {
    maskFetch->EnsureCreated();  // or its placeholder would become the mask
    light->SetTexture(nullptr);
  }
  hasLoaded = true;
  UpdateLight();
  co_return TaskResult();
}

Task<TaskResult> CollectibleVfx::Initialize(int onChannel, const CollectibleVfxDefinitionDTO& definition,
                                            const VfxImage& mask, ICollectibleVfxHandler& handler) {
  channel = onChannel;
  slots.Listen(handler.VfxSetActive, this, &CollectibleVfx::SetActive);
  slots.Listen(handler.VfxCleanup, this, &CollectibleVfx::Cleanup);
  slots.Listen(handler.VfxSetMaterialFloat, this, &CollectibleVfx::SetMaterialFloat);
  slots.Listen(handler.VfxSetMaterialColor, this, &CollectibleVfx::SetMaterialColor);
  slots.Listen(handler.VfxSetGraphicFloat, this, &CollectibleVfx::SetGraphicFloat);
  slots.Listen(handler.VfxSetGraphicColor, this, &CollectibleVfx::SetGraphicColor);

  light->SetMaterial(light->GetMaterial()->Copy());
  light->GetMaterial()->SetNumber("_Intensity", definition.Intensity);
  light->SetColor(ReadColor(definition.Color.Primary));
  return LoadMask(mask.Primary);
}

void CollectibleVfx::SetActive(int ofChannel, bool active) {
  if (ofChannel != channel) return;
  isOn = active;
  UpdateLight();
}

void CollectibleVfx::SetMaterialFloat(int ofChannel, VfxMaterialOptions material, const std::string& name,
                                      float value) {
  if (ofChannel == channel && material == VfxMaterialOptions::LocalMaterial)
    light->GetMaterial()->SetNumber(name, value);
}

void CollectibleVfx::SetMaterialColor(int ofChannel, VfxMaterialOptions material, const std::string& name,
                                      Color value) {
  if (ofChannel == channel && material == VfxMaterialOptions::LocalMaterial)
    light->GetMaterial()->SetColor(name, value);
}

void CollectibleVfx::SetGraphicFloat(int ofChannel, VfxGraphicGroupOptions group, float opacity) {
  SetGraphicColor(ofChannel, group, light->GetColor().WithOpacity(opacity));
}

void CollectibleVfx::SetGraphicColor(int ofChannel, VfxGraphicGroupOptions group, Color value) {
  if (ofChannel == channel && group == VfxGraphicGroupOptions::LocalGraphics) light->SetColor(value);
}

void CollectibleVfx::Cleanup() {
  slots.Clear();
  maskFetch->Cleanup();
  Destroy();
}
}  // namespace Corvid
