// CustomizationCelebrationSequence: shows the avatars that a grant has unlocked, one after another. Ready for
// avatars that are celebrated by timelines.
#pragma once
#include <map>

#include "app/Corvid.h"
#include "app/net/pictures/TextureHandle.h"
#include "app/profile/customization/CustomizationData.h"
#include "app/shelf/celebration/ShowcaseSequence.h"

namespace Engine {
class Mesh;
}

namespace Corvid {
class AvatarCustomizationDefinition;

// The group it requests uses the keys of CustomizationCelebrationSequence, so what is generated
// matches what that sequence plays.
struct CustomizationCelebrationData : DirectorSetSequenceData {
  // Ids by type of customization. Other types may be present, but only the avatars are presented.
  CustomizationIds Customizations;

  CustomizationCelebrationData(CustomizationIds unlocks, const std::string& theme);
  bool HasAvatars() const;
};

// Puts an avatar's picture on its meshes.
class CustomizationCelebrationAvatar final : public Component {
 public:
  // Null is allowed: it logs a warning and sets the default texture.
  void SetTexture(const std::shared_ptr<Texture>& texture);
  void SetToDefaultTexture() { ApplyToAll(defaultTexture); }

 private:
  void ApplyToAll(const std::shared_ptr<Texture>& texture) const;
  void Apply(const Ref<Mesh>& mesh, const std::shared_ptr<Texture>& texture) const;

  Ref<Mesh> meshRenderer;
  std::vector<Ref<Mesh>> optionMeshRenderers;
  std::shared_ptr<Texture> defaultTexture;
  // Which material of each mesh gets the picture; the same index serves all of them.
  int materialIndex = 0;
};

class CustomizationCelebrationInfoView final : public ShowcaseInfoView {};

class CustomizationCelebrationSequence final : public ShowcaseSequence {
 public:
  // Used by the constructor for the base and by the data for its request, so both sides agree on
  // one group and its sets.
  static constexpr Keys KEYS{"Avatar", "CustomizationShow", "CustomizationHide", "CustomizationShown"};

  CustomizationCelebrationSequence() : ShowcaseSequence(KEYS) {}

  void Init(std::shared_ptr<DirectorSetSequenceData> data, Handler<void()> completeCb,
            Handler<void()> iterateCb) override;
  void Reset() override;
  void Play() override;

 private:
  void ViewAdded(const Ref<SceneObject>& view, const std::string& groupKey,
                 const std::string& setKey) override;
  Task<> LoadAvatars();
  void Setup(size_t index) override;

  // Null before Init, after Reset, and when Init was given another kind of data.
  std::shared_ptr<CustomizationCelebrationData> customizationData;
  // In the order of presentation; Setup's index points into it.
  std::vector<std::shared_ptr<AvatarCustomizationDefinition>> avatarDefinitions;
  std::map<std::string, TextureHandle> avatarTextures;  // by the name of the large picture
  // Found by ViewAdded while the sets are generated. If several views carry the component, the
  // last one counts.
  Ref<CustomizationCelebrationAvatar> avatar;
  // Its token goes to every picture fetch of a run. Reset stops it and puts a new one in its
  // place.
  std::stop_source fetching;
  Routine loading{this};
};
}  // namespace Corvid
