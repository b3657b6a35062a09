// What a ThemeCelebrationSequence is told of its theme, and the views that show it.
#pragma once
#include "app/Corvid.h"
#include "app/net/pictures/TextureHandle.h"
#include "engine/scene/Component.h"

namespace Engine {
class Mesh;
}

namespace Corvid {
class TextureFetchAsync;

struct ThemeData {
  static constexpr const char* OUTRO = "Outro";

  std::string Key;

  explicit ThemeData(std::string key) : Key(std::move(key)) {}
  virtual ~ThemeData() = default;
  virtual std::string GetOutroKey() const { return OUTRO; }
};

struct CampaignThemeData final : ThemeData {
  static constexpr const char *COMPLETE = "Complete", *INCREMENT = "Increment";

  std::string ImageURL;
  int Tier;
  bool IsFinal;

  CampaignThemeData(std::string key, std::string imageURL, int tier, bool isFinal)
      : ThemeData(std::move(key)), ImageURL(std::move(imageURL)), Tier(tier), IsFinal(isFinal) {}
  std::string GetOutroKey() const override { return IsFinal ? COMPLETE : INCREMENT; }
};

class ThemeCelebrationView : public Component {
 public:
  // False for data of another theme.
  virtual Task<bool> Init(std::shared_ptr<const ThemeData> data, std::stop_token token);
};

// Each part of this view may be left out.
class CampaignCelebrationView final : public ThemeCelebrationView {
 public:
  Task<bool> Init(std::shared_ptr<const ThemeData> data, std::stop_token token) override;
  void Reset();

  void OnDestroyed() override { Reset(); }

 private:
  Ref<Text> previousTierText, currentTierText;
  Ref<TextureFetchAsync> textureFetch;
  Ref<Mesh> meshRenderer;
  TextureHandle texture;  // the texture that the mesh wears
};
}  // namespace Corvid
