// ContentReading: what the fields of authored components may name: objects, listeners, assets, the theme.
#pragma once
#include "engine/base/records/Reading.h"
#include "engine/scene/ContentFile.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
class ContentReading final : public Reading {
 public:
  // `node` holds what is read, and is null for data assets. `keys` lead to the value within the file.
  ContentReading(const ContentFile& file, std::vector<std::string> keys, SceneObject* node)
      : file(file), keys(std::move(keys)), node(node) {}

  Object* FindObject(std::string_view path, bool (*fits)(Object&), std::string_view type) override;
  AuthoredListener FindListener(std::string_view text) override;
  std::shared_ptr<void> FindAsset(std::string_view path, const AssetKind& kind) override;
  const Json* FindInTheme(std::string_view kind, std::string_view name) override;
  void Report(std::string mistake) override { file.Report(keys, mistake); }
  bool IsHeard() const override { return true; }
  void Enter(std::string_view field) override { keys.emplace_back(field); }
  void Leave() override { keys.pop_back(); }

 private:
  SceneObject* FindNode(std::string_view path);

  const ContentFile& file;
  std::vector<std::string> keys;
  SceneObject* node;
};
}  // namespace Engine
