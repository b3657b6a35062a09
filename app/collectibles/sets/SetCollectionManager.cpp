/*
 * Opens the detail screen of a set, fetching the set first when only its id is given.
 * OpenSetDetails either navigates, reports a failed request, or shows a popup when there is no set
 * to open.
 */
#include "app/collectibles/sets/SetCollectionManager.h"

#include "app/collectibles/sets/SetCollectionService.h"
#include "app/core/text/TermLookup.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/errors/ReportFailure.h"

namespace Corvid {
Task<> SetCollectionManager::OpenSetDetails(SetDetailInitializationData data, std::string setId,
                                            bool clearStack) {
  if (!data.Set && !setId.empty()) {
    LoadingLease loading;
    const auto found = co_await SetCollectionService::Instance()->GetSet(setId);
    // Released by hand, so that the loading display is gone before a failure is reported.
    loading.Release();
    if (!found) co_return ReportFailure(found);
    // An empty result is no failure: data.Set stays empty, and the check below shows the same
    // popup as for a call with neither set nor id.
    if (!found.Data->empty()) data.Set = found.Data->front();
  }
  if (!data.Set) co_return ShowInvalidSet();
  NavigateToSetDetails(std::move(data), clearStack);
}

void SetCollectionManager::NavigateToSetDetails(SetDetailInitializationData data, bool clearStack) {
  Navigator::Open(LayoutDefinitions::GetSetDetailScreen(std::move(data)), {.clearStack = clearStack});
}

void SetCollectionManager::ShowInvalidSet() {
  PopupManager::Instance()->Instantiate({.title = TermLookup::Get("Common/Error"),
                                         .message = TermLookup::Get("Sets/SET_NOT_FOUND"),
                                         .confirmText = TermLookup::Get("Common/Ok")});
}
}  // namespace Corvid
