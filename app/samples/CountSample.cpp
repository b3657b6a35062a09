// CountSample: fills a count panel with requirements that content lists, one of each kind if it likes.
#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/counts/CollectibleCountPanel.h"
#include "app/collectibles/counts/CountPanelRecords.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
// One requirement as content writes it. Which fields count depends on the kind: the link is read
// for "text" alone, the text for "text" and "craft".
struct CountSampleEntry {
  std::string Kind, Id, Text, Link;
  // An entry that gives no counts has -1, which stays distinct from owning 0, and needs 1.
  int Has = -1, Needs = 1;
};
RECORD(CountSampleEntry, FIELD(Kind, "kind"), FIELD(Id, "id"), FIELD(Text, "text"), FIELD(Link, "link"),
       FIELD(Has, "has"), FIELD(Needs, "needs"))

class CountSample final : public Component {
 public:
  void OnStarted() override {
    CollectibleCountPanel::Records records;
    for (const CountSampleEntry& entry : entries) records.push_back(MakeRecord(entry));
    Forget(GetObject()->Get<CollectibleCountPanel>()->InitAsync(records, true,
                                                                CollectibleManager::DefaultCacheTag));
  }

 private:
  // Fills what the record types have in common. A type without these three members fails to
  // compile here.
  template <class T>
  static std::shared_ptr<T> Make(const CountSampleEntry& entry) {
    auto record = std::make_shared<T>();
    record->ItemId = entry.Id;
    record->CurrentCount = entry.Has;
    record->TotalCount = entry.Needs;
    return record;
  }
  // Any kind not named here, an empty one included, falls through to a collectible card, so a
  // misspelt kind shows up as a card and not as an error.
  static CollectibleCountPanel::Record MakeRecord(const CountSampleEntry& entry) {
    if (entry.Kind == "product") return Make<ProductCountPanelData>(entry);
    if (entry.Kind == "trophy") return Make<TrophyCountPanelData>(entry);
    if (entry.Kind == "avatar") return Make<AvatarCountPanelData>(entry);
    if (entry.Kind == "comment") return Make<CommentCountPanelData>(entry);
    if (entry.Kind == "craft") {
      const auto craft = Make<CraftCountPanelData>(entry);
      craft->Title = entry.Text;
      return craft;
    }
    if (entry.Kind == "text") {
      const auto text = Make<TextCountPanelData>(entry);
      text->TextToDisplay = entry.Text;
      text->Deeplink = entry.Link;
      return text;
    }
    const auto card = Make<CollectibleCountPanelData>(entry);
    // A parallel is found by another field, so the id moves over: with id "p7", ParallelId becomes
    // "p7" and ItemId is left empty.
    if (entry.Kind == "parallel") card->ParallelId = std::exchange(card->ItemId, "");
    return card;
  }

  std::vector<CountSampleEntry> entries;
};
COMPONENT(CountSample, FIELD(entries))
}  // namespace Corvid
