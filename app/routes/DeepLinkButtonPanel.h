// DeepLinkButtonPanel: a button for each of some links; several of a kind are numbered. Its owner hears of a
// tap, and hands the link to DeepLinkManager with its own source. Templates: links/Rows and links/Tiles.
#pragma once
#include "app/ui/navigation/DeeplinkModel.h"
#include "app/ui/pools/PooledFactory.h"
#include "engine/scene/Component.h"

namespace Engine {
class Grid;
}

namespace Corvid {
class DeepLinkSimpleButton;
class TextLookup;

class DeepLinkButtonPanel final : public Component {
 public:
  Engine::Event<const std::string&, const DeeplinkModel&> DeeplinkClicked;

  // Each Show answers how many buttons there are now.
  // The lookup has texts by host, for buttons without their own.
  int Show(const std::vector<std::string>& links, TextLookup* deepLinkTextLookup = nullptr,
           bool clear = true);
  int Show(const std::vector<DeeplinkDTO>& records, TextLookup* deepLinkTextLookup = nullptr);
  int Show(const std::vector<DeeplinkModel>& models, TextLookup* deepLinkTextLookup = nullptr);
  using Component::Show;

  void OnCreated() override;
  void OnResized() override { UpdateGreedSpacing(); }

 private:
  struct Entry {
    DeeplinkModel Model;
    std::string Host;
    std::string Kind;  // links of the same kind are numbered
  };

  int Build(const std::vector<DeeplinkModel>& models, TextLookup* lookup, bool clear);
  std::vector<Entry> Choose(const std::vector<DeeplinkModel>& models) const;
  bool IsAllowed(const std::string& link) const;
  void SortAsInFilter(std::vector<Entry>& entries) const;
  void AddButtons(const std::vector<Entry>& entries, TextLookup* lookup);
  void RemoveButtons();
  void OnDeeplinkClicked(const DeeplinkModel& model);
  int CountColumns() const;
  void UpdateGreedSpacing();

  Ref<DeepLinkSimpleButton> deepLinkButtonTemplate;
  Ref<SceneObject> container;
  Ref<Engine::Grid> grid;
  bool adjustHorizontalSpacing = true;
  int constraintCount = 1;  // the fewest columns
  int maxButtonCount = 0;   // 0: no limit
  bool applySortingAsInFilter = false;
  std::vector<std::string> deepLinkKeyFilter;  // unless this is empty, only these links are shown
  std::vector<std::string> deepLinkKeyBlackList;

  PooledFactory<DeepLinkSimpleButton> deepLinkButtonPool;
  std::vector<Ref<DeepLinkSimpleButton>> deepLinkButtons;
  int initialConstraintCount = 1;
  double initialHorizontalSpacing = 0;
};
}  // namespace Corvid
