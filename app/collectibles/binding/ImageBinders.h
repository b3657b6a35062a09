// Binders that put pictures on a view: chosen by a key, or fetched from an address and given back at the
// clean-up.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/binding/KeyLookup.h"
#include "app/collectibles/binding/PropertyField.h"
#include "engine/base/Latest.h"

namespace Engine {
class Mesh;
}

namespace Corvid {
class TextureFetchAsync;

class ImageSpriteMapPropertyField final : public PropertyField {
  TaskResult Apply(const PropertyValue& value) override;

  Ref<Picture> image;
  Sprite defaultSprite;
  std::vector<KeySpritePair> keyPairs;
  KeyLookup lookup;
};

// Where a texture goes: into a picture, else into one material of a mesh.
struct TexturePropertyFieldSetter {
  Ref<Picture> RawImage;
  Ref<Mesh> MeshRenderer;
  int MaterialIndex = 0;

  void SetTexture(const std::shared_ptr<Texture>& texture) const;
};

// Takes an address, or none. The default stands in for a picture that has failed, until that comes after all.
class TextureFetchPropertyField final : public PropertyField {
 public:
  Task<TaskResult> SetValue(PropertyValue value) override;
  void Cleanup() override;

 private:
  Task<> KeepFetching(std::string url, Latest::Run run);
  void ShowTexture(const std::shared_ptr<Texture>& texture);

  std::shared_ptr<Texture> defaultTexture;
  std::vector<TexturePropertyFieldSetter> textureSetters;
  Latest fetching;
  bool isShowing = false;
};

// Takes an address, or a pair of it and whether the picture may be cached.
class FetchComponentPropertyField : public PropertyField {
 public:
  using CachedAddress = std::pair<std::string, bool>;

  Task<TaskResult> SetValue(PropertyValue value) final;
  void Cleanup() final;

 private:
  // Unset: the one that the fetching component has.
  virtual Ref<Picture> GetImage() const { return {}; }
  // Null at the clean-up.
  virtual void Take(const std::shared_ptr<Texture>& /*texture*/) {}

  Ref<TextureFetchAsync> textureFetchAsync;
  Latest fetching;
};

class TextureFetchAsyncPropertyField final : public FetchComponentPropertyField {
  Ref<Picture> GetImage() const override { return rawImage; }

  Ref<Picture> rawImage;
};

// All cards of a template share its material. So it writes into a copy, and gives that to whatever on its
// object or below is drawn with the material.
class MaterialTextureFetchPropertyField final : public FetchComponentPropertyField {
  void Take(const std::shared_ptr<Texture>& texture) override;
  void MakeOwnMaterial();

  std::shared_ptr<Material> material, own;
  std::string shaderPropertyName;
};

// Takes a key, and gives a mesh the material that goes with it.
class RendererMaterialMapPropertyField final : public PropertyField {
  TaskResult Apply(const PropertyValue& value) override;

  Ref<Mesh> objectRenderer;
  int materialIndex = 0;
  std::string defaultKey;
  std::vector<KeyMaterialPair> keyPairs;
  KeyLookup lookup;
};
}  // namespace Corvid
