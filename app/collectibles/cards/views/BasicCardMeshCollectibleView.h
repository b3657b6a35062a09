// BasicCardMeshCollectibleView: the card in space. Each face stands on a canvas that is drawn into the
// texture of its mesh, and counts as loaded only when the whole card is.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/cards/views/MainCollectibleView.h"
#include "engine/base/math/Quaternion.h"
#include "engine/motion/Ease.h"

namespace Corvid {
class BasicCardMeshCollectibleView final : public MainCollectibleView {
 public:
  static constexpr Ease::Type FLIP_EASING = Ease::Type::BackOut;

  void Cleanup() override;

 private:
  void BuildFaces(const std::shared_ptr<CollectibleModel>& model,
                  const CollectibleCreationData& data) override;
  Task<CardLoadResult> LoadMainAsync(std::stop_token token) override;
  Task<bool> Activate(CollectibleActionParams parameters, std::stop_token token) override;

  double BeginFlip(const CollectibleActionParams& parameters) override;
  void ShowFlip(bool rotateFront, double step) override;
  void FlipImmediate(bool rotateFront) override;
  void ShowSide(bool isFront);

  Ref<SceneObject> FrontMesh, BackMesh;
  Ref<SceneObject> FrontRect, BackRect;  // the two faces, each with its canvas
  Ref<SceneObject> controlRoot;          // what a flip turns

  std::shared_ptr<Completion<TaskResult>> facesGate;
  Quaternion flipStart;
};
}  // namespace Corvid
