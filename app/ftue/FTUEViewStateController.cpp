/*
 * Drives the first-run carousel. The pages from FTUEManager go into pageList, their mesh keys go
 * to the scene behind, and the scroll view learns how many cells it has. The cells then come back
 * through OnCellAdded, which fills a PageView from pageList and binds its three buttons to the
 * handlers at the end. A selection updates currentPage, which the skip event reads later. The
 * scene is shown and the back key handled between OnEnabled and OnDisabled.
 */
#include "app/ftue/FTUEViewStateController.h"

#include "app/account/AuthorizationManager.h"
#include "app/account/LoginNavigationHandler.h"
#include "app/ftue/FTUESceneController.h"
#include "app/ftue/PageView.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/lists/scroll/SnapScrollView.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/BackButtonManager.h"
#include "app/ui/navigation/NavigationManager.h"
#include "engine/device/Phone.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(FTUEViewStateController, FIELD(scrollView), FIELD(skipButton), FIELD(sceneController))

void FTUEViewStateController::OnCreated() {
  // The scroll view's events are subscribed to before Initialize calls its Init, so that cells
  // added during that call are heard.
  Listen(scrollView->CellAdded, &FTUEViewStateController::OnCellAdded);
  Listen(scrollView->CellSelected, &FTUEViewStateController::OnCellSelected);
  Listen(skipButton->Clicked, &FTUEViewStateController::HandleSkipPressed);
}

void FTUEViewStateController::OnStarted() {
  // Without a manager nothing is initialized: no start event is sent and the carousel gets no
  // cells.
  if (const Ref<FTUEManager> manager = FTUEManager::Instance()) Initialize(manager->GetPages());
}

void FTUEViewStateController::Initialize(std::vector<FirstRunPage> pages) {
  SendFTUEStartedEvent();
  // The pages must be stored before scrollView->Init, because OnCellAdded and OnCellSelected index
  // into pageList.
  pageList = std::move(pages);
  std::vector<std::string> modelIds;
  for (const FirstRunPage& page : pageList) modelIds.push_back(page.MeshId);
  // There is one key for each page, in page order, so that an index means the same page in the
  // scene and in the carousel.
  sceneController.Try(&FTUESceneController::Init, std::move(modelIds));
  scrollView->Init(int(pageList.size()));
}

void FTUEViewStateController::OnEnabled() {
  sceneController.Try(&FTUESceneController::ShowScene);
  if (const auto backKey = BackButtonManager::Instance())
    backKey->AddHandler({this, &FTUEViewStateController::OnQuit});
}

void FTUEViewStateController::OnDisabled() {
  sceneController.Try(&FTUESceneController::HideScene);
  // The handler is removed by the same object and method that OnEnabled added, so the two pairs
  // have to change together.
  if (const auto backKey = BackButtonManager::Instance())
    backKey->RemoveHandler({this, &FTUEViewStateController::OnQuit});
}

// ---- The pages

void FTUEViewStateController::OnCellAdded(const Ref<ScrollCell>& cell, int index) {
  // The index is used unchecked and must lie below the count given to scrollView->Init. The cell's
  // content has to hold a PageView.
  cell->Find<PageView>()->Init(pageList[size_t(index)], {this, &FTUEViewStateController::HandleSigninPressed},
                               {this, &FTUEViewStateController::HandleSignUpPressed},
                               {this, &FTUEViewStateController::HandleGuestPressed});
}

void FTUEViewStateController::OnCellSelected(const Ref<SnapScrollCell>& /*cell*/, int index,
                                             int /*displayIndex*/) {
  currentPage = index;
  // Nothing remembers which pages were reported, so a page that is selected again is reported
  // again.
  SendNextEvent(index);
  skipButton.Show(pageList[size_t(index)].PageType != FtuePageType::LoginSelection);
}

void FTUEViewStateController::HandleSkipPressed() {
  // The event goes out before the jump, since selecting the last page overwrites currentPage. With
  // five pages, a skip on the first reports index 0 and then jumps to index 4.
  SendSkipEvent(currentPage);
  scrollView->JumpToIndex(int(pageList.size()) - 1);
}

// ---- What is reported

static void TrackPage(std::initializer_list<const char*> events, int page) {
  // The page counts from 0, and one past the end of the list is silently left unreported.
  if (page < int(events.size())) AnalyticsManager::TrackFTUEEvent(events.begin()[page]);
}

void FTUEViewStateController::SendFTUEStartedEvent() {
  AnalyticsManager::TrackEvent(AnalyticsConstants::FTUE_START,
                               {AnalyticsConstants::FTUE_NOTIFICATIONS_ON, "N/A"});
}

void FTUEViewStateController::SendNextEvent(int page) {
  namespace Names = AnalyticsConstants;
  // Names go by position, not by PageType: index 4 is reported as the sign-up page whatever it
  // shows. Adding or moving pages means changing this list too.
  TrackPage({Names::FTUE_PAGE1_VIEWED, Names::FTUE_PAGE2_VIEWED, Names::FTUE_PAGE3_VIEWED,
             Names::FTUE_PAGE4_VIEWED, Names::FTUE_SIGN_UP_PAGE1_VIEWED},
            page);
}

void FTUEViewStateController::SendSkipEvent(int page) {
  namespace Names = AnalyticsConstants;
  // There are four names here against five above, so a skip at index 4 reports nothing.
  TrackPage({Names::FTUE_PAGE1_SKIP, Names::FTUE_PAGE2_SKIP, Names::FTUE_PAGE3_SKIP, Names::FTUE_PAGE4_SKIP},
            page);
}

// ---- The ways into the app

// A press of the back key comes too early while the way back from the login still leads here.
bool FTUEViewStateController::OnQuit() {
  if (!NavigationManager::Instance()->IsNavigating()) Phone::Quit();
  // The answer is true even when the press was dropped; a dropped press isn't kept for later.
  return true;
}

void FTUEViewStateController::HandleSigninPressed() {
  AnalyticsManager::TrackEvent(AnalyticsConstants::FTUE_SIGN_UP_PAGE_LOGIN_BUTTON_CLICKED);
  LoginNavigationHandler::OpenLogin(LoginViewState::Signin);
  AnalyticsManager::TrackRegistrationEvent(AnalyticsConstants::REGISTRATION_LOGIN_PAGE_VIEWED);
}

void FTUEViewStateController::HandleSignUpPressed() {
  static constexpr const char* VIEWED = AnalyticsConstants::REGISTRATION_NEW_SIGNUP_PAGE_VIEWED;
  AnalyticsManager::TrackEvent(AnalyticsConstants::FTUE_SIGN_UP_PAGE_SIGNUP_BUTTON_CLICKED);
  LoginNavigationHandler::OpenLogin(LoginViewState::SignupSelection);
  // The value is set under the event's name before that event is sent.
  AnalyticsManager::TrackSetEventValue(VIEWED, AnalyticsConstants::NOTIFICATIONS_ON, "N/A");
  AnalyticsManager::TrackRegistrationEvent(VIEWED);
}

// When no guest can be registered, the user has been told why and stays here.
Task<> FTUEViewStateController::HandleGuestPressed() {
  // The lease lives in the coroutine's frame, so it is held across the wait for the registration
  // and released when the task ends.
  const LoadingLease loading;
  // Somebody already admitted goes straight in: the registration is awaited only when IsAdmitted
  // is false.
  if (AuthorizationManager::IsAdmitted() || co_await AuthorizationManager::Instance()->RegisterGuest())
    LoginNavigationHandler::EnterApp();
  AnalyticsManager::TrackRegistrationEvent(AnalyticsConstants::FTUE_CONTINUE_AS_GUEST);
}
}  // namespace Corvid
