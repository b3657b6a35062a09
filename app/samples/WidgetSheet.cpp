// WidgetSheet: fills the widgets of samples/WidgetSheet as a screen's code would, so that they can be looked
// at.
#include "app/ui/formatting/RichTextExtensions.h"
#include "app/ui/widgets/Searchbar.h"
#include "app/ui/widgets/figures/ComplexMeter.h"
#include "app/ui/widgets/figures/DynamicGraph.h"
#include "app/ui/widgets/figures/RatingStars.h"
#include "app/ui/widgets/figures/TimerView.h"
#include "app/ui/widgets/tabs/BaseTabItem.h"
#include "app/ui/widgets/tabs/TabBarController.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"

namespace Corvid {
// Gives each widget fixed values once at the start; after that only the search bar has an effect
// here, through Highlight. The widgets are fields that the scene must fill in, as they are used
// without a test.
class WidgetSheet : public Component {
 public:
  void OnStarted() override {
    AddTabs();
    // Listens before the value is set, so that a change reported by SetValue already reaches
    // Highlight.
    Listen(searchbar->OnValueChanged, &WidgetSheet::Highlight);
    searchbar->SetValue("mar");
    // 31 of 50 makes 62 percent.
    meter->SetProgress(31, 50, "", "Sets/PERCENT_COMPLETE");
    // 53 hours are 2 days and 5 hours, so the time left is longer than a day.
    timer->StartTimer(TimeSpan::FromHours(53), "Ends in");
    stars->SetRatingCount(3.5, 128);
    // Eight bars with positive and negative values and a zero, so that bars on both sides of the
    // base line can be looked at.
    graph->Generate({14, 9, -4, 0, 22, 6, -8, 11});
    graph->SelectBar(0);
  }

 private:
  void AddTabs() {
    const std::vector<std::string> names{"Trades", "Feed", "Trade list", "Wish list", "Comments"};
    for (int i = 0; i < int(names.size()); ++i) {
      tabs->AddButton(names[i], {tabs, &TabBarController::HighlightTab});
      // i is the index of the button just added, so the order of names decides the tab. Only "Wish
      // list", at index 3, can't be used.
      tabs->SetInteractivityOfTab(i, names[i] != "Wish list");
    }
    // Index 1 is "Feed", which gets the counter 3.
    tabs->SetCounterOfTab(1, 3);
    tabs->HighlightTab(0);
  }

  // Reads the plain text from name and writes the marked one to highlight. As name is never
  // changed here, each search starts from the unmarked text.
  void Highlight(const std::string& words) {
    RichTextExtensions::SetTextWithHighlights(highlight, name->GetText(), words, Theme::GetColor("found"));
  }

  Ref<TabBarController> tabs;
  Ref<Searchbar> searchbar;
  Ref<Text> name, highlight;
  Ref<ComplexMeter> meter;
  Ref<TimerView> timer;
  Ref<RatingStars> stars;
  Ref<DynamicGraph> graph;
};

COMPONENT(WidgetSheet, FIELD(tabs), FIELD(searchbar), FIELD(name), FIELD(highlight), FIELD(meter),
          FIELD(timer), FIELD(stars), FIELD(graph))
}  // namespace Corvid
