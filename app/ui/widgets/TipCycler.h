// TipCycler: tips for who waits, one after another and in an order by chance. They are the terms
// "Tips/TIP_0", "Tips/TIP_1" and so on, up to the first that is missing.
#pragma once
#include "app/Corvid.h"
#include "app/ui/widgets/ObjectCycler.h"

namespace Corvid {
struct TextCyclerData : ObjectCyclerData {
  std::string Text;

  static std::vector<TextCyclerData> GenerateData(const std::vector<std::string>& texts);
};

class TextCyclerView : public ObjectCyclerView<TextCyclerData> {
 public:
  void Init(const TextCyclerData& data) override;

 private:
  Ref<Text> label;
};

class TipCycler : public ObjectCycler<TextCyclerView, TextCyclerData> {
 public:
  static constexpr double DISPLAY_TIME = 5, SKIP_DELAY = 1;
  static constexpr bool ALLOW_SKIP = true;
  static constexpr const char* LOC_KEY = "Tips/TIP_";
  static constexpr int MAX_COUNT = 100;

  static std::vector<std::string> FindTips();

  void OnCreated() override;
};
}  // namespace Corvid
