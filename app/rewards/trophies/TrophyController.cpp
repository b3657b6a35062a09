/*
 * Loads a trophy's picture into its view and passes presses of its button on. Initialize starts
 * the fetch and keeps a task with its outcome, which the view also tells through its flags and
 * event. Each fetch is a run of its own, so one that is overtaken or cleared ends without touching
 * them.
 */
#include "app/rewards/trophies/TrophyController.h"

#include "app/core/config/URLs.h"
#include "app/net/pictures/TextureFetchAsync.h"
#include "app/rewards/trophies/TrophyModel.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
RECORD(TrophyInitializationData, FIELD(TrophySize), FIELD(Interactable))
COMPONENT(TrophyView, FIELD(primaryImage), FIELD(primaryTextureFetch))
COMPONENT(TrophyController, FIELD(viewAttach), FIELD(button))

Task<TextureHandle> TrophyView::SetPrimaryImage(std::string address) {
  const Latest::Run run = fetching.Begin();
  loadingComplete = false;
  primaryTextureFetch->Init(std::move(address), primaryImage);
  const TextureHandle texture = co_await primaryTextureFetch->Fetch();
  // During the wait another fetch or Clear may have taken over; the flags are then no longer this
  // one's to set.
  if (!run.IsCurrent()) co_return nullptr;
  wasImageLoaded = texture != nullptr;
  loadingComplete = true;
  // Raised after both flags are set, so a listener that reads them sees this outcome.
  ImageWasLoaded.Raise(wasImageLoaded);
  co_return texture;
}

void TrophyView::Clear() {
  // Comes before the cleanup, so that a fetch which ends because of it is outdated already and
  // raises nothing.
  fetching.Forget();
  primaryTextureFetch->Cleanup();
  loadingComplete = wasImageLoaded = false;
}

// A fetch that fails counts as one without a picture, so waiting for the result gives false.
static Task<bool> HasPictureCome(Task<TextureHandle> fetch) {
  co_return co_await fetch.Or(nullptr) != nullptr;
}

void TrophyController::OnCreated() {
  if (button) Listen(button->Clicked, &TrophyController::OnButtonClicked);
}

void TrophyController::Initialize(std::shared_ptr<TrophyModel> trophy, Ref<TrophyView> trophyView,
                                  TrophyInitializationData options) {
  model = std::move(trophy);
  view = std::move(trophyView);
  SetInteractable(options.Interactable);
  loading = HasPictureCome(view->SetPrimaryImage(options.TrophySize == TrophySizes::FullSize
                                                     ? URLs::GetFullSizeTrophyImageUrl(model->GetImage())
                                                     : URLs::GetThumbnailTrophyImageUrl(model->GetImage())));
}

void TrophyController::Clear() {
  ButtonPressed.Clear();
  // The field is null before the view is cleared, so from then on this trophy reports no finished
  // loading.
  std::exchange(view, nullptr).Try(&TrophyView::Clear);
  model = nullptr;
}

bool TrophyController::IsInteractable() const {
  return button && button->IsInteractable();
}

// A trophy that can't be tapped lets touches through to what lies behind it.
void TrophyController::SetInteractable(bool interactable) {
  // Hiding alone wouldn't do, as IsInteractable reads the button's own state.
  button.Try(&Button::SetInteractable, interactable);
  button.Show(interactable);
}
}  // namespace Corvid
