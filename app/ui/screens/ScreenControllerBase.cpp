/*
 * Runs a screen by whether its canvas is enabled. OnLateFrame compares the canvas with
 * canvasVisible, and a change leads to BecomeVisible, which may start an update of the data, or to
 * BecomeInvisible, which ends it. The screen holds one error popup at most: ShowPopup chooses its
 * words and buttons, InstantiateErrorPopup puts it in the place of the former, and Answering lets
 * go of it before the user's choice runs. The methods for cards open the detail screen, either
 * with a request or with cards fetched beforehand.
 */
#include "app/ui/screens/ScreenControllerBase.h"

#include <unordered_set>

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/detail/CollectibleDetailInitializationData.h"
#include "app/core/log/AppLog.h"
#include "app/core/log/DebugManager.h"
#include "app/core/text/TermLookup.h"
#include "app/net/Owed.h"
#include "app/profile/ProfileManager.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupPanel.h"
#include "app/ui/popups/errors/FailureInPlace.h"
#include "app/ui/popups/errors/ServerErrors.h"
#include "engine/draw/text/Markup.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"

namespace Corvid {
COMPONENT(ScreenControllerBase, FIELD(updateOnCanvasBecomeVisible), FIELD(canvas))

using ErrorCode = ScreenControllerBase::GeneralResponseErrorCode;

// ---- In view and out of it

void ScreenControllerBase::OnCreated() {
  if (!Check(canvas, "canvas")) canvas = GetObject()->Get<Canvas>();
  canvas.Try(&Canvas::SetEnabled, false);
  popupManager = PopupManager::Instance();
  profileManager = ProfileManager::Instance();
  OnScreenCreated();
}

void ScreenControllerBase::Init(Ref<PopupManager> popups, Ref<ProfileManager> profiles) {
  // Must come first: OnCreated sets both managers to the shared instances and would overwrite the
  // given ones.
  EnsureCreated();
  popupManager = popups;
  profileManager = profiles;
}

void ScreenControllerBase::OnLateFrame() {
  if (errorPopupPanel.WasSet() && !errorPopupPanel) {  // the popup was cleared away, so nobody has answered
    errorPopupPanel = nullptr;
    // An answered popup doesn't get here, because Answering has already unset the reference.
    if (canvasVisible) OnPopupClosed();
  }
  if (!canvas || canvas->IsEnabled() == canvasVisible) return;
  // Turned before the hooks run, so that OnCanvasVisible can already show a popup, which ShowPopup
  // refuses out of view.
  canvasVisible = !canvasVisible;
  if (canvasVisible)
    BecomeVisible();
  else
    BecomeInvisible();
}

void ScreenControllerBase::BecomeVisible() {
  // A popup left from the last time in view goes. The reference is emptied first, or OnLateFrame
  // would take this for a popup that was cleared away and call OnPopupClosed.
  std::exchange(errorPopupPanel, nullptr).Destroy();
  OnCanvasVisible();
  if (!updateOnCanvasBecomeVisible) return;
  ShowDataLoading();
  StartUpdateData();
}

void ScreenControllerBase::BecomeInvisible() {
  EndUpdates();
  collectibleDetails.Forget();
  OnCanvasInvisible();
}

void ScreenControllerBase::OnDestroyed() {
  // From here on ShowPopup does nothing, whatever the steps below set off.
  canvasVisible = false;
  collectibleDetails.Forget();
  EndUpdates();
  errorPopupPanel.Destroy();
  OnScreenDestroyed();
}

Task<bool> ScreenControllerBase::StartUpdateDataAsync() {
  // An update that still runs is given up first, so updateToken belongs to the newest one.
  StopUpdateData();
  updateToken = update.Begin().Token();
  return UpdateDataAsync(updateToken);
}

Task<bool> ScreenControllerBase::UpdateDataAsync(std::stop_token) {
  co_return true;
}

void ScreenControllerBase::StopUpdateData() {
  updateToken = {};
  updateDataTask = {};
  update.Forget();
}

void ScreenControllerBase::NavigateBack(std::string transitionAnimationInName,
                                        std::string transitionAnimationOutName) {
  Navigator::LeaveScreen(canvas, std::move(transitionAnimationInName), std::move(transitionAnimationOutName));
}

// ---- Popups

// An error code may tell less than the call that failed did, and some callers have none.
static PopupData Worded(ErrorCode code, std::string title, std::string message) {
  const auto type = ServerErrorType(code);  // ServerErrorType begins with the same kinds
  // The more severe kind wins: a code of the value 1, NO_INTERNET, gives way to a latest failure
  // of CLOCK_ERROR, 3. The caller's own title and message aren't used here.
  if (code != ErrorCode::UNKNOWN) return WordsFor(std::max(type, GetLatestErrorType()));
  // A caller's own message may have nothing to do with the latest failure, so that is asked only
  // when there is no message.
  PopupData popup = WordsFor(message.empty() ? GetLatestErrorType() : type);
  if (!title.empty()) popup.title = std::move(title);
  if (!message.empty()) popup.message = std::move(message);
  return popup;
}

void ScreenControllerBase::ShowPopup(ErrorCode code, Question question) {
  if (!canvasVisible) return;
  const bool isUnknown = code == ErrorCode::UNKNOWN;
  const bool hasDetails = isUnknown && !question.description.empty();
  // Logged before the silence is checked, so the log has the details even when no popup shows.
  if (hasDetails) AppLog::LogError(question.description);
  if (Owed::IsSilent()) return;  // it would be refused, but take the one that shows away
  if (question.confirmText.empty()) question.confirmText = isUnknown ? "Common/Ok" : "Error/Try Again";

  PopupData popup = Worded(code, question.title, question.message);
  popup.confirmText = TermLookup::Get(question.confirmText);
  popup.confirmCallback = question.onConfirmed;
  // There is one second button, and the caller's own takes it before the details do.
  if (!question.cancelText.empty()) {
    popup.cancelText = TermLookup::Get(question.cancelText);
    popup.cancelCallback = question.onCanceled;
  } else if (hasDetails && DebugManager::IsDebugBuild() && DebugManager::IsDebugMode()) {
    popup.cancelText = "More Details...";
    // Title and question are captured as copies, since this runs long after ShowPopup has
    // returned.
    popup.cancelCallback = [this, title = popup.title, question] { ShowDetails(title, question); };
  }
  InstantiateErrorPopup(std::move(popup));
  // Plain means that the popup offers no more than its standard words, so nothing is lost if
  // something else shows them.
  const bool isPlain = question.message.empty() && !question.onConfirmed && question.cancelText.empty();
  const ServerErrorType type = std::max(ServerErrorType(code), GetLatestErrorType());
  // Only a general error or a missing connection qualifies. This has to follow
  // InstantiateErrorPopup, as it hands over the new popup.
  if (isPlain && type <= ServerErrorType::NO_INTERNET)
    FailureInPlace::Replaces(errorPopupPanel, type);  // a list may say as much where its rows would be
}

void ScreenControllerBase::ShowDetails(const std::string& title, const Question& question) {
  // The description is escaped, so any tags in it show as text. confirmText is still a key here,
  // since ShowPopup translated only the popup's copy. Without a cancel text this popup has a
  // single button.
  InstantiateErrorPopup({.title = title,
                         .message = EscapeMarkup(question.description),
                         .confirmText = TermLookup::Get(question.confirmText),
                         .confirmCallback = question.onConfirmed});
}

// The error popup closes itself after an answer, and what the user chose may open the next.
ScreenControllerBase::Action ScreenControllerBase::Answering(Action chosen) {
  return Handler<void()>(this, [this, chosen = std::move(chosen)] {
    // Unset before the choice runs: if that opens the next popup, InstantiateErrorPopup must not
    // destroy the one that is just closing, and OnLateFrame must not count it as unanswered.
    errorPopupPanel = nullptr;
    if (chosen)
      chosen();
    else
      OnPopupClosed();
  });
}

void ScreenControllerBase::InstantiateErrorPopup(PopupData popupData) {
  // Wrapped even when it is empty, so that a bare Ok still leads to OnPopupClosed.
  popupData.confirmCallback = Answering(std::move(popupData.confirmCallback));
  if (!popupData.cancelText.empty())
    popupData.cancelCallback = Answering(std::move(popupData.cancelCallback));
  errorPopupPanel.Destroy();
  errorPopupPanel = popupManager->Instantiate(std::move(popupData));
}

// ---- Cards in detail

static void OpenDetails(CollectibleDetailInitializationData data) {
  data.OwnerProfileId = ProfileManager::GetCurrentId();
  Navigator::Open(LayoutDefinitions::GetLocalUserCollectibleDetailScreen(std::move(data)));
}

void ScreenControllerBase::ShowCollectibleDetails(const std::vector<std::string>& collectibleIdList,
                                                  int startIndex,
                                                  const CollectibleDetailModeData& collectibleDetailModeData,
                                                  std::string search,
                                                  const OrderedMap<std::string, bool>& sort,
                                                  const OrderedMap<std::string, Json>& filter) {
  CollectibleFindRequest request;
  request.PageCount = 20;
  request.ProfileId = ProfileManager::GetCurrentId();
  request.Mode = "all";
  request.Search = std::move(search);
  request.AddFilter("id", collectibleIdList);
  // Filters without a field name are skipped.
  for (const auto& [field, value] : filter)
    if (!field.empty()) request.FilterFields[field] = value;
  for (const auto& [field, ascending] : sort) request.AddSort(field, ascending);
  // Used only when the caller gives no sort of its own.
  if (sort.empty()) request.AddSort("ordered_ids", true);
  OpenDetails({.Mode = collectibleDetailModeData, .Filter = std::move(request), .startIndex = startIndex});
}

static std::vector<std::string> Distinct(const std::vector<std::string>& ids) {
  std::vector<std::string> distinct;
  // The views point into `ids`, which outlives the set. The first of equal ids stays, so {a, b, a}
  // becomes {a, b}.
  std::unordered_set<std::string_view> seen;
  std::ranges::copy_if(ids, std::back_inserter(distinct),
                       [&](const std::string& id) { return seen.insert(id).second; });
  return distinct;
}

Task<> ScreenControllerBase::ShowCollectibleDetailsAsync(std::vector<std::string> collectibleIdList,
                                                         int startIndex,
                                                         CollectibleDetailModeData collectibleDetailModeData,
                                                         std::string cacheTag, std::string search) {
  // Leaving the view or destroying the screen forgets this run, and the check after the wait then
  // keeps the details from opening.
  const Latest::Run run = collectibleDetails.Begin();
  LoadingLease loading;
  // Ids are asked for once each, while the full list stays here for the order and the repeats.
  const std::optional<CollectiblesById> found = co_await GetCollectibleDetailsAsync(
      Distinct(collectibleIdList), run.Token(), std::move(cacheTag), std::move(search));
  loading.Release();
  if (!run.IsCurrent() || !found) co_return;

  // The chosen card comes first and those before it move to the end: {a, b, c, d} with 2 becomes
  // {c, d, a, b}. The list stays as it is when the index is out of range or that card wasn't
  // found.
  if (startIndex > 0 && startIndex < std::ssize(collectibleIdList) &&
      found->count(collectibleIdList[size_t(startIndex)]))
    std::ranges::rotate(collectibleIdList, collectibleIdList.begin() + startIndex);
  CollectibleDetailInitializationData data{.Mode = collectibleDetailModeData};
  // Cards that weren't found are left out; an id that is listed twice gives two entries.
  for (const std::string& id : collectibleIdList)
    if (found->count(id)) data.CollectibleList.push_back(found->at(id));
  OpenDetails(std::move(data));
}

Task<std::optional<CollectiblesById>> ScreenControllerBase::GetCollectibleDetailsAsync(
    std::vector<std::string> collectiblesIDs, std::stop_token cancellationToken, std::string cacheTag,
    std::string) {
  // No ids means no request, and the caller opens nothing.
  if (collectiblesIDs.empty()) co_return std::nullopt;
  try {
    auto found = co_await CollectibleManager::Instance()->GetGroupedCollectiblesByIdAsync(
        std::move(collectiblesIDs), std::move(cacheTag), cancellationToken);
    // What arrives after a stop is dropped, even if it is complete.
    if (!cancellationToken.stop_requested()) co_return found;
  } catch (const std::exception& error) {
    // A failure ends in the log and as nullopt, so the caller needs no catch of its own.
    AppLog::LogError(Format("Failed to get collectibles info: {0}", error.what()));
  }
  co_return std::nullopt;
}
}  // namespace Corvid
