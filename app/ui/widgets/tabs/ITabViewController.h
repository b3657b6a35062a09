// ITabViewController: the view of one tab, as its page sees it. The root of a tab's view template has one.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class TabBaseAsset;

// What a view hands over to its page. Each page has a kind of its own.
class TabBaseTransferOBJ {
 public:
  virtual ~TabBaseTransferOBJ() = default;
};

class ITabViewController {
 public:
  // Tells whether the tab can be opened, and the number behind its title. Until a view has called this, its
  // tab's button stays hidden.
  using StateCallback = Handler<void(int tabIndex, bool interactable, std::optional<int> counter)>;
  using ChangeTabCallback = Handler<void(const std::shared_ptr<TabBaseAsset>&)>;
  using DataCallback = Handler<void(const std::shared_ptr<TabBaseTransferOBJ>&)>;

  virtual void OnSceneFocus() = 0;  // each time the page is shown
  virtual void TabSetUp(const std::shared_ptr<TabBaseAsset>& asset, int tabIndex, StateCallback changeState,
                        ChangeTabCallback changeTab, DataCallback transferData) = 0;
  virtual void HideView() = 0;
  virtual void ShowView() = 0;

 protected:
  ~ITabViewController() = default;
};
}  // namespace Corvid
