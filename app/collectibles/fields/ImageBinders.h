// Binders that put pictures on a view: chosen by a key, or fetched from an address and given back at the
// clean-up.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/fields/KeyLookup.h"
#include "app/collectibles/fields/PropertyField.h"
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

// Takes the address of a picture, or none.
// The default stands in for a picture that has failed, until a later try brings it.
class TextureFetchPropertyField final : public PropertyField {
 public:
  Task<TaskResult> SetValue(PropertyValue value) override;
  void Cleanup() override;

 private:
  Task<> FetchLater(std::string url, Latest::Run run);
  void ShowTexture(const std::shared_ptr<Texture>& texture);

  std::shared_ptr<Texture> defaultTexture;
  std::vector<TexturePropertyFieldSetter> textureSetters;
  Latest fetching;
  bool isShowing = false;
};

// Takes the address of a picture, or a pair of the address and whether the picture may be cached.
class FetchComponentPropertyField : public PropertyField {
 public:
  using CachedAddress = std::pair<std::string, bool>;

  void OnCreated() final;
  Task<TaskResult> SetValue(PropertyValue value) final;
  void Cleanup() final;

 private:
  // Where the texture shows. When this is unset, the fetching component shows it in its own picture.
  virtual Ref<Picture> GetImage() const { return {}; }
  // Called with each texture that comes, and with null at the clean-up.
  virtual void Take(const std::shared_ptr<Texture>& /*texture*/) {}

  Ref<TextureFetchAsync> textureFetchAsync;
};

class TextureFetchAsyncPropertyField final : public FetchComponentPropertyField {
  Ref<Picture> GetImage() const override { return rawImage; }

  Ref<Picture> rawImage;
};

// All cards of a template share its material. So this binder writes into a copy of it, and gives that to all
// that is drawn with the material, on its object and below.
class MaterialTextureFetchPropertyField final : public FetchComponentPropertyField {
  void Take(const std::shared_ptr<Texture>& texture) override;
  void MakeOwnMaterial();

  std::shared_ptr<Material> material, own;
  std::string shaderPropertyName;
};

// Takes a key, and gives a mesh the material that belongs to the key.
class RendererMaterialMapPropertyField final : public PropertyField {
  TaskResult Apply(const PropertyValue& value) override;

  Ref<Mesh> objectRenderer;
  int materialIndex = 0;
  std::string defaultKey;
  std::vector<KeyMaterialPair> keyPairs;
  KeyLookup lookup;
};
}  // namespace Corvid
