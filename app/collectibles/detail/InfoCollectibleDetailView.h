// InfoCollectibleDetailView: puts a small flat card on the info page of each cell, and has the page filled.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/detail/SubDetailView.h"

namespace Corvid {
struct CollectibleDetailModeData;

class InfoCollectibleDetailView final : public SubDetailView {
 public:
  void Init(const CollectibleDetailModeData& modeData);

 private:
  CollectibleCreationData GetCreationData() const override { return {.AllowRotation = true}; }
  Ref<SceneObject> GetHolder(const Ref<SceneObject>& cell) const override;
  void OnCardCame(const Ref<SceneObject>& cell, const Ref<CollectibleController>& card) override;
  void OnCardGoes(const Ref<SceneObject>& cell, const Ref<CollectibleController>& card) override;

  bool showsSetName = true;
};
}  // namespace Corvid
