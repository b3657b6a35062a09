// CurrencyCelebrationSequence: plays a group of timelines for coins, then one for gems. Ready for coins and
// gems that are celebrated by timelines.
#pragma once
#include "app/Corvid.h"
#include "app/shelf/celebration/CelebrationSequence.h"
#include "engine/motion/Ease.h"

namespace Corvid {
struct CurrencyCelebrationData : DirectorSetSequenceData {
  int Coins, Gems;

  CurrencyCelebrationData(int coins, int gems, const std::string& theme);
};

class CurrencyCelebrationSequence final : public CelebrationSequence {
 public:
  static constexpr const char *DIRECTOR_SET_KEY = "Play", *COIN_GROUP_KEY = "Coin", *GEM_GROUP_KEY = "Gem";

  void Init(std::shared_ptr<DirectorSetSequenceData> data, Handler<void()> completeCb,
            Handler<void()> iterateCb) override;
  void Reset() override;
  void Play() override;
  // Closes the group that plays. While a group closes, this does nothing.
  void Skip() override;

 private:
  static constexpr const char* groupOrder[] = {COIN_GROUP_KEY, GEM_GROUP_KEY};

  void ViewAdded(const Ref<SceneObject>& view, const std::string& groupKey,
                 const std::string& setKey) override;
  void PlayNextGroup();

  std::shared_ptr<CurrencyCelebrationData> currencyData;
  int sequenceIndex = -1;
  bool isOpen = false;
};

struct CurrencyAnimatedData {
  double duration = 1;
  Ease::Type easing = Ease::Type::QuadraticOut;
  int startValue = 0;
};

// Shows an amount, which a timeline may have counted up.
class CurrencyCelebrationView final : public Component {
 public:
  void SetAmount(int amount);
  void AnimateAmount() { counting.Start(&CurrencyCelebrationView::Count); }

 private:
  Task<> Count();
  void ShowAmount(int amount);

  Ref<Text> amountText;
  CurrencyAnimatedData currencyAnimationValues;
  int targetAmount = 0;
  Routine counting{this};
};
}  // namespace Corvid
