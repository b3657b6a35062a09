// CollectionScorePopup: a collection score, and where it stands among those of all collectors.
#pragma once
#include "app/Corvid.h"
#include "app/ui/popups/Popup.h"

namespace Corvid {
class LoadingScreenController;
class Meter;

class CollectionScorePopup final : public Popup {
 public:
  static constexpr double MinimumCollectionScore = 25;

  void Initialize(double collectionScore, int collectibleCount);

 private:
  void OnCreated() override;
  Task<> DisplayMeter(double collectionScore, int collectibleCount);
  void SetPercentile(float pctOfTop);
  void ShowNumber(const Ref<Text>& label, const char* term, int number) const;

  Ref<Button> backButton;
  Ref<Text> score, collectionScoreTooLowText, percentile, cardsInCollection;
  Ref<LoadingScreenController> loadingScreenController;
  Ref<SceneObject> meterRoot, collectionScoreTooLow, failure;
  Ref<Meter> meter;
  bool showOnlyNumbers = false;  // without their sentences
};
}  // namespace Corvid
