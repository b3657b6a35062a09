// CollectiblesSelectionView: the bar of a picker: how many copies are chosen, and the buttons. It keeps no
// selection, and leaves it to the picker what a button does. Its content is "picker/Bar".
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
// Where there is a preview, the choice is accepted there.
// While editing, the buttons lead to the preview, or back.
BOOST_DEFINE_ENUM_CLASS(CollectiblesSelectionMode, NO_PREVIEW, EDITING, PREVIEW)

class CollectiblesSelectionView final : public Component {
 public:
  using Mode = CollectiblesSelectionMode;

  Engine::Event<> AutoSelectSelected, CancelSelected, AcceptSelected;
  Engine::Event<Mode> ModeSelected;

  using Component::Show;
  // The bar begins with nothing chosen and nothing to accept.
  void Show(Mode mode, bool allowAutoSelect, bool showEditingCount);
  void Hide() { Show(false); }
  void SwitchMode(Mode mode);

  void SetSelection(int count, std::optional<int> maxCount);
  void SetAcceptEnabled(bool enabled);
  void SetAutoSelectEnabled(bool enabled);

  void OnCreated() override;

 private:
  void OnAutoSelect() { AutoSelectSelected.Raise(); }
  void OnCancel() { CancelSelected.Raise(); }
  void OnAccept() { AcceptSelected.Raise(); }
  void OnPreview() { ModeSelected.Raise(Mode::PREVIEW); }
  void OnEdit() { ModeSelected.Raise(Mode::EDITING); }

  Ref<Text> selectionText, selectedCountText, autoSelectText;
  Ref<Button> autoSelectButton, cancelButton, acceptButton, backButton, previewButton, editButton;
  std::string editingSelectionText = "Cards/COLLECTIBLES_COUNT_SELECTED";
  std::string previewSelectionText = "Cards/COLLECTIBLES_COUNT_SELECTED_PREVIEW";
  std::vector<Ref<SceneObject>> objectsToHideOnPreview;

  bool allowAutoSelection = false, showEditingSelectionCounter = true;
};
}  // namespace Corvid
