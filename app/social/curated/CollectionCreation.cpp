// How a collection comes to be, and how a card comes into one that is there.
#include "app/account/LoginNavigationHandler.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/text/TermLookup.h"
#include "app/services/AnalyticsConstants.h"
#include "app/social/curated/CollectionNamePrompt.h"
#include "app/social/curated/CollectionNames.h"
#include "app/social/curated/CreationFailure.h"
#include "app/social/curated/CuratedCollectionsController.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/popups/Ask.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/draw/text/Markup.h"

namespace Corvid {
using Creation = CuratedCollectionsController::Creation;

constexpr double CONFIRMATION_SECONDS = 2;

// ---- A new one

// Tells what keeps the user from having one more collection, as far as that is known.
static std::optional<CreationFailure> FindLimit(const Creation& creation) {
  // An unset MaxCount isn't equal to 0 and goes on to the next test. A limit of 0 gets words of
  // its own, as no count could satisfy it.
  if (creation.MaxCount == 0)
    return CreationFailure::Of(CreateCollectionResultCode::COLLECTIONS_CREATION_LIMITED);
  // Where limit or count is unknown the user may go on, and the service decides. With a limit of
  // 10, a count of 9 passes and 10 doesn't.
  if (!creation.MaxCount || !creation.CurrentCollectionCount ||
      *creation.CurrentCollectionCount < *creation.MaxCount)
    return std::nullopt;
  return CreationFailure{
      TermLookup::Get("CuratedCollections/TITLE_MAX_CURATED_COLLECTIONS_LIMIT_EXCEEDED"),
      TermLookup::Get("CuratedCollections/MSG_MAX_CURATED_COLLECTIONS_LIMIT_EXCEEDED_TEMPLATE",
                      *creation.MaxCount)};
}

// Asks for a name until one is accepted, the prompt is dismissed or the call fails for another
// reason. The parameter is taken by value because the task outlives CreateCollection, which
// doesn't wait for it.
static Task<> AskAndCreate(Creation creation) {
  using enum CreateCollectionResultCode;
  const CollectionNamePrompt prompt({"CuratedCollections/TITLE_CHOOSE_COLLECTION_NAME",
                                     "CuratedCollections/MSG_CREATE_COLLECTION", "Common/CREATE"});
  while (const std::optional<std::string> name = co_await prompt.AskNext()) {
    const auto result = co_await WhileCovered(
        prompt, creation.Service->CreateCollection(*name, creation.FeaturedCollectibleId,
                                                   creation.CollectibleDefinitionIdList));
    // A code that concerns the name leaves the prompt open with a warning, and the loop asks
    // again.
    if (const char* term = NameWarningOf(result.Code)) {
      prompt.Warn(TermLookup::Get(term));
      continue;
    }
    // Closed only here, since a retry above still needs it.
    prompt.Close();
    // A cancelled call ends like a dismissed prompt, with OnCancel.
    if (result.Code == CANCELLED) break;
    if (result.Code != SUCCESS) {
      const CreationFailure failure = CreationFailure::Of(result.Code);
      const std::string description =
          fmt::format("Failed to create curated collection because of an error: [{}]<#818181> - {}",
                      EnumName(result.Code), result.Message);
      // OnError isn't tested first, unlike OnCreated and OnCancel, so whoever fills in a Creation
      // has to set it.
      co_return creation.OnError(result.Code, failure.Title, description, failure.Message);
    }
    // Provides for a success without a value: the event then carries empty texts, and OnCreated
    // gets null.
    AnalyticsManager::TrackEvent(
        AnalyticsConstants::CURATED_COLLECTIONS_COLLECTIONS_CREATED,
        {AnalyticsConstants::COLLECTION_ID, result.Value ? result.Value->GetId() : "",
         AnalyticsConstants::COLLECTION_NAME, result.Value ? result.Value->GetName() : ""});
    if (creation.OnCreated) creation.OnCreated(result.Value);
    co_return;
  }
  if (creation.OnCancel) creation.OnCancel();
}

void CuratedCollectionsController::CreateCollection(Creation creation) {
  if (const std::optional<CreationFailure> limit = FindLimit(creation))
    return creation.OnError(CreateCollectionResultCode::COLLECTIONS_LIMIT_EXCEEDED, limit->Title, {},
                            limit->Message);
  // When the guest popup shows, the attempt ends here and none of the callbacks is called.
  if (LoginNavigationHandler::ShowGuestPopup(
          AnalyticsConstants::CURATED_COLLECTIONS_COLLECTIONS_CREATE_CLICKED))
    return;
  Forget(AskAndCreate(std::move(creation)));
}

// ---- A card for one that is there

static std::string TellOf(const char* term, const CollectibleModel& card, const ICollectionInfo& collection) {
  return TermLookup::Get(term, EscapeMarkup(card.GetFullName()), TrimCollectionName(collection.GetName()));
}

Task<> CuratedCollectionsController::AddTo(Collection collection) {
  // Kept in the task, as FinishAdding may clear the field while this waits.
  const Card card = collectibleModelToAdd;
  if (!card) co_return;
  const PopupAnswer answer = co_await Ask(
      {.message = TellOf("CuratedCollections/MSG_SURE_TO_ADD_COLLECTIBLE_TO_EXISTING_COLLECTION_TEMPLATE",
                         *card, *collection),
       .confirmText = TermLookup::Get("Common/ADD"),
       .cancelText = TermLookup::Get("Common/Cancel")});
  if (answer != PopupAnswer::Confirmed) co_return;
  const auto details = co_await AddCollectibleToCollection({card->GetId()}, collection);
  if (!details) co_return;
  // Taken out before the call, so that it can't be called twice. A caller that wants the details
  // gets them in place of the confirmation.
  if (const auto tell = std::exchange(onCollectibleAdded, nullptr)) {
    tell(details);
    co_return FinishAdding();
  }
  const auto finish = [self = Ref(this)] { self.Try(&CuratedCollectionsController::FinishAdding); };
  popupManager->ShowPassive(
      TellOf("CuratedCollections/MSG_COLLECTIBLE_ADDED_TO_EXISTING_COLLECTION_TEMPLATE", *card, *collection),
      CONFIRMATION_SECONDS, {}, finish, finish);
}

void CuratedCollectionsController::FinishAdding() {
  onCollectibleAdded = nullptr;
  onSelectCollectionCancelled = nullptr;
  // Clearing the card makes this work once: a second call finds null and doesn't navigate back
  // again.
  if (std::exchange(collectibleModelToAdd, nullptr)) NavigateBack();
}

using Details = std::shared_ptr<ICollectionDetailedInfo>;

// One card that is already there is enough, and then none of the list is added.
static bool HoldsAny(const ICollectionDetailedInfo& collection, const std::vector<std::string>& cardIds) {
  return std::ranges::any_of(cardIds, [&](const std::string& id) {
    return std::ranges::count(collection.GetCollectibleIdList(), id) > 0;
  });
}

Task<Details> CuratedCollectionsController::GetDetails(std::string collectionId,
                                                       std::stop_token cancellationToken) {
  const auto found =
      co_await curatedCollectionsService->GetCollectionsDetailedInfo({collectionId}, cancellationToken);
  const bool isGone = found.Code == GetCollectionsResultCode::NOT_EXISTS;
  const auto refresh = [self = Ref(this)] {
    if (self) Forget(self->list->Refresh());
  };
  const bool isFound = CheckError(found, "load curated collections",
                                  isGone ? "CuratedCollections/MSG_UNKNOWN_COLLECTION" : nullptr, refresh);
  // front needs an element: CuratedCollectionsService reports success only if as many collections
  // came back as ids were given, here one.
  co_return isFound ? found.Value.front() : nullptr;
}

// Adding a card goes on when the screen is left meanwhile.
Task<Details> CuratedCollectionsController::AddCollectibleToCollection(
    std::vector<std::string> collectibleIdList, Collection collection, std::stop_token cancellationToken) {
  using enum UpdateCollectionResultCode;
  if (!collection || collectibleIdList.empty()) co_return nullptr;
  LoadingLease loading;
  // Fetched anew, so that the tests below see the collection as it is now, not as the caller had
  // it.
  const Details details = co_await GetDetails(collection->GetId(), cancellationToken);
  // The last point at which a stop counts: cancellationToken isn't passed on to UpdateCollection,
  // so an update once begun is seen through.
  if (!details || cancellationToken.stop_requested()) co_return nullptr;

  const auto refuse = [&](const char* title, const char* message) {
    // Released first, so that the message isn't shown while loading still lasts.
    loading.Release();
    ShowMessage(UNKNOWN_ERROR, TermLookup::Get(title), {}, TermLookup::Get(message));
  };
  if (HoldsAny(*details, collectibleIdList)) {
    refuse("CuratedCollections/TITLE_HAVE_ALREADY_ADDED_COLLECTIBLE",
           "CuratedCollections/MSG_HAVE_ALREADY_ADDED_COLLECTIBLE");
    co_return nullptr;
  }
  // The first new card becomes the featured one if the collection has none yet.
  const std::string featured = details->GetFeaturedCollectibleId().empty() ? collectibleIdList.front() : "";
  const auto updated = co_await curatedCollectionsService->UpdateCollection(collection->GetId(), {}, featured,
                                                                            collectibleIdList, {});
  if (updated.Code == COLLECTIBLES_LIMIT_EXCEEDED) {
    refuse("CuratedCollections/TITLE_MAX_COLLECTIBLES_LIMIT_EXCEEDED",
           "CuratedCollections/MSG_MAX_COLLECTIBLES_LIMIT_EXCEEDED");
    co_return nullptr;
  }
  loading.Release();
  co_return CheckError(updated, "update curated collections") ? updated.Value : nullptr;
}
}  // namespace Corvid
