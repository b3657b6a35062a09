// SearchHistoryItem: an earlier search in the panel. SearchHistoryCopyButton: pins the words that find a
// card.
#pragma once
#include <functional>

#include "app/Corvid.h"
#include "app/collectibles/searchhistory/SearchHistory.h"
#include "engine/scene/Component.h"

namespace Corvid {
class SearchHistoryItem final : public Component {
 public:
  struct Callbacks {
    std::function<void()> Select, Pin, Remove;
  };

  void Init(const SearchData& data, Callbacks whenTapped);

 private:
  void OnCreated() override;

  Ref<Text> termText;
  Ref<Button> selectButton, pinButton, removeButton;
  std::vector<Ref<SceneObject>> pinnedObjects, unpinnedObjects;

  Callbacks callbacks;
};

class SearchHistoryCopyButton final : public Component {
 public:
  // Without a term the button is off.
  void SetTerm(std::string term);

 private:
  void OnCreated() override;
  void OnClicked();

  SearchHistory::Source source = SearchHistory::Source::Collection;
  Ref<Button> copyButton;

  std::string displayTerm;
};
}  // namespace Corvid
