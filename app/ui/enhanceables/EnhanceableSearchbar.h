// EnhanceableSearchbar: a search bar that opens out of a button, and is emptied when it closes.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class EnhanceablePanel;
class Searchbar;

// What a search bar needs of the panel that offers earlier searches.
class ISearchHistoryPanel {
 public:
  virtual bool HasSearches() const = 0;
  virtual void Open() = 0;
  virtual void Close() = 0;

 protected:
  ~ISearchHistoryPanel() = default;
};

class EnhanceableSearchbar : public Component {
 public:
  void Reset();

  void OnCreated() override;

 private:
  void OnMaximize();
  void OnMinimize();

  Ref<Searchbar> searchbar;
  Ref<EnhanceablePanel> enhanceablePanel;
  Ref<ISearchHistoryPanel> searchHistoryPanel;
};
}  // namespace Corvid
