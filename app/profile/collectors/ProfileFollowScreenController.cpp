/*
 * Connects a list of collectors to the screen around it: the opening record decides which scene
 * objects are visible and is then passed on to the list. The header isn't set on opening but in
 * the first late frame that finds the canvas enabled, so the profile is kept until then. That
 * moment also clears the list's selected flag, which TransitionOut reads to decide whether to
 * cancel the selection.
 */
#include "app/profile/collectors/ProfileFollowScreenController.h"

#include "app/profile/ProfileManager.h"
#include "app/profile/collectors/ProfileFollowController.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Canvas.h"

namespace Corvid {
RECORD(ProfileFollowScreenController::ListTypeData, FIELD(listType), FIELD(objectsToShow),
       FIELD(objectsToHide))
COMPONENT(ProfileFollowScreenController, FIELD(profileFollowController), FIELD(canvas), FIELD(listTypeMap))

void ProfileFollowScreenController::Initialize(const std::any& initializerData) {
  const auto* data = OpeningRecord<ProfileFollowInitializationData>(initializerData);
  profileViewModel.reset();
  if (!data) return profileFollowController->Show(std::nullopt);
  SwitchObjects(data->DisplayListType);
  profileViewModel = data->Profile;
  profileFollowController->Show(*data);
}

// An object that several types show is shown if the displayed type is among them.
void ProfileFollowScreenController::SwitchObjects(ListType displayed) const {
  for (const ListTypeData& row : listTypeMap) {
    for (const Ref<SceneObject>& object : row.objectsToShow) object.Show(row.listType == displayed);
    for (const Ref<SceneObject>& object : row.objectsToHide) object.Show(row.listType != displayed);
  }
  // Repairs what later rows undid: if the rows for A and B share an object and A is displayed, row
  // A shows it and row B hides it again.
  for (const ListTypeData& row : listTypeMap)
    if (row.listType == displayed)
      for (const Ref<SceneObject>& object : row.objectsToShow) object.Show();
}

void ProfileFollowScreenController::TransitionOut() {
  if (!profileFollowController->IsSelected()) profileFollowController->CancelSelection();
}

void ProfileFollowScreenController::OnLateFrame() {
  // The exchange yields the old state while storing the new one, so the call below comes once per
  // change from hidden to visible, not in each frame.
  const bool wasVisible = std::exchange(canvasVisible, canvas && canvas->IsEnabled());
  if (canvasVisible && !wasVisible) OnCanvasBecameVisible();
}

void ProfileFollowScreenController::OnCanvasBecameVisible() {
  if (profileViewModel && !profileViewModel->Id.empty() && !profileViewModel->IsLocalUser())
    ProfileManager::Instance()->SetProfileHeader(*profileViewModel);
  profileFollowController->SetSelected(false);
}
}  // namespace Corvid
