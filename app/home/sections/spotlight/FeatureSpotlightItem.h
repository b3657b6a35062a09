// FeatureSpotlightItem: one entry of a home section. Derive from SpotlightItemOf the section's record:
//
//   class StoreSpotlightItem final : public SpotlightItemOf<StoreSpotlightData> {
//     void Fill() override;  // with GetData()
#pragma once
#include "app/home/sections/spotlight/FeatureSpotlightData.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
class FeatureSpotlightItem : public Component {
 public:
  // Shows the entry. A record of another section leaves the entry empty.
  virtual void Init(const SpotlightRecord& record) = 0;
};

template <class Data>
class SpotlightItemOf : public FeatureSpotlightItem {
 public:
  void Init(const SpotlightRecord& record) final {
    data = std::dynamic_pointer_cast<Data>(record);
    GetObject()->SetActive(true);
    if (data) Fill();
  }
  const std::shared_ptr<Data>& GetData() const { return data; }

 protected:
  virtual void Fill() = 0;

 private:
  std::shared_ptr<Data> data;
};
}  // namespace Corvid
