/*
 * Runs a container screen: its header, its way back, its tabs and its transitions. Init stores the
 * data and makes an empty slot for each tab title, AddContent later fills a slot with its canvas,
 * and ShowActiveTab shows either that canvas or the loading screen. Init must come before
 * AddContent, as slots.at throws for an index that has no slot. The active index ties it together:
 * title, tooltip and the fitting in each frame go by it. Titles are also handed to
 * NavigationManager, from which the next container takes the text of its back button.
 */
#include "app/ui/navigation/LayoutContainer.h"

#include "app/core/config/ConfigManager.h"
#include "app/core/config/FeatureStateSettings.h"
#include "app/core/config/SceneNames.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/ui/input/BackButtonTrigger.h"
#include "app/ui/lists/widgets/TabBar.h"
#include "app/ui/navigation/BackButtonManager.h"
#include "app/ui/navigation/MiddleLayoutTemplateInitializer.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/InputBlock.h"
#include "app/ui/screens/LoadingScreen.h"
#include "app/ui/tooltips/TooltipHintTrigger.h"
#include "app/ui/widgets/figures/ActivityRooster.h"
#include "engine/motion/Animator.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(LayoutContainer, BASE(LayoutTemplatePanel), FIELD(containerCanvas), FIELD(body),
          FIELD(contentWindow), FIELD(frames), FIELD(firstRow), FIELD(purseRoom), FIELD(headerRoot),
          FIELD(titleBar), FIELD(titleText), FIELD(activityRooster), FIELD(tabBar), FIELD(backButtonBar),
          FIELD(backButton), FIELD(backText), FIELD(tooltipHintTrigger), FIELD(settingsButton),
          FIELD(transitionAnimator), FIELD(loadingScreen))

static constexpr char HOME_TERM[] = "NavMenu/HOME";

void LayoutContainer::OnCreated() {
  Listen(tabBar->tabSelected, &LayoutContainer::OnTabSelected);
  Listen(tabBar->tabClicked, &LayoutContainer::OnTabClicked);
  Listen(backButton->Clicked, &LayoutContainer::OnBack);
  Listen(settingsButton->Clicked, &LayoutContainer::OnSettingsClicked);
  Listen(NavigationManager::DisplayModeChanged, &LayoutContainer::OnDisplayModeChanged);
  // A new container is unseen and takes no input until ShowContainer enables it.
  HideContainer();
}

// ---- The header

void LayoutContainer::Init(LayoutContainerData value) {
  data = std::move(value);
  // The feature's state can only take the button away: data that asks for none still gets none.
  data.showSettingsButton &= FeatureStateSettings::IsOn(FeatureStateSettings::FEATURE_KEY_SETTINGS);
  slots.resize(data.tabTitles.size());
  activeCanvasIndex = data.startingTab;

  InitBackButton();  // while the last title is still that of the screen before
  InitHeader();
  settingsButton.Show(data.showSettingsButton);
  for (const Ref<SceneObject>& frame : frames) frame.Show(data.showFrame);
  ShowActiveTab();
}

void LayoutContainer::InitBackButton() {
  // A container with the home menu among its scenes gets no way back, whatever the data asks for.
  showBackButton = data.showBackButton && std::ranges::count(data.sceneNames, SceneNames::HomeMenu.Base) == 0;
  backButtonBar.Show(showBackButton);
  const Ref<NavigationManager> navigation = NavigationManager::Instance();
  backText->SetText(navigation->GetMiddleSceneTitle());
  UpdateBackButton(navigation->CanNavigateBack());
}

// With nothing to go back to, the button leads home and says so. Otherwise the text is left as it
// stands.
void LayoutContainer::UpdateBackButton(bool canNavBack) {
  showHomeBack = !canNavBack;
  if (showHomeBack) backText->SetText(TermLookup::Get(HOME_TERM));
}

// At opacity 0 the button is hidden as well, so that it can't be clicked unseen. Data that asks
// for no button outweighs any opacity.
void LayoutContainer::FadeSettingsButton(double opacity) {
  settingsButton->GetObject()->GetOrAdd<Group>()->SetOpacity(opacity);
  settingsButton.Show(data.showSettingsButton && opacity > 0);
}

void LayoutContainer::InitHeader() {
  // Tabs mode without a single tab counts as having no tabs. The title is then data.title, and the
  // empty list of tab titles isn't indexed.
  const bool hasTabs = data.headerMode == HeaderMode::Tabs && !slots.empty();
  const bool hasTitle = data.headerMode == HeaderMode::Title;
  const std::string& title = hasTabs ? data.tabTitles[size_t(activeCanvasIndex)] : data.title;
  // The title is registered even when showTitle is off, for SetTitle blanks only the text on
  // screen.
  NavigationManager::Instance()->AddMiddleSceneTitle(title);
  SetTitle(title);

  titleBar.Show(hasTitle);
  backText.Show(!hasTitle || !data.showTitle);  // the first row has room for one name
  activityRooster.Show(hasTitle && data.activity);
  if (data.activity) activityRooster->SetRoosterType(*data.activity);

  headerRoot.Show(hasTabs);
  if (hasTabs) tabBar->Init(activeCanvasIndex, data.tabStates, data.tabTitles, {}, data.tabActivities);
}

void LayoutContainer::SetTitle(const std::string& title) {
  titleText->SetText(data.showTitle ? title : "");
  BindTooltip(title);
}

void LayoutContainer::BindTooltip(const std::string& title) {
  // AddTab fills sceneNames along with tabTitles, so an index that fits the slots fits here too.
  if (data.showTooltip && !slots.empty())
    tooltipHintTrigger->SetKey(data.sceneNames[size_t(activeCanvasIndex)], title);
}

// Under a small top band the purse hangs into the first row.
void LayoutContainer::OnDisplayModeChanged(DisplayMode mode) {
  if (!body->IsInteractable()) return;  // another screen is in front, and the mode is its own
  const bool hasPurse = mode == DisplayMode::Small;
  purseRoom.Show(hasPurse);
  // The row stays as long as one of its parts needs it: the purse, the back button or the title.
  firstRow.Show(hasPurse || showBackButton || titleBar->IsActive());
}

// A view may have something to ask before it is left, and another screen may open meanwhile.
static Task<bool> MayGoHome(Ref<MiddleLayoutTemplateInitializer> views) {
  const bool isFree = co_await views->TryHaltAsync().Or(false);
  co_return isFree && !NavigationManager::Instance()->CanNavigateBack();
}

Task<> LayoutContainer::OnBack() {
  // As with the back key, a step within the screen is taken back first.
  if (BackButtonManager::Instance()->OfferAbove(
          {backButton->GetObject()->Get<BackButtonTrigger>(), &BackButtonTrigger::OnBack}))
    co_return;
  // A press while the screen is still opening counts, but only the first one.
  if (std::exchange(isGoingBack, true)) co_return;
  // UpdateBackButton may have changed this since Init, so the choice between back and home is made
  // at the press.
  if (!showHomeBack)
    co_await Outcome{Navigator::TryNavigateBackAsync()};
  else if (co_await MayGoHome(GetObject()->Get<MiddleLayoutTemplateInitializer>()))
    co_return NavigationManager::Instance()->NavigateHome();
  // Reached when the step back has ended or going home was refused, so that the button works
  // again. After NavigateHome the flag stays set, and later presses do nothing.
  isGoingBack = false;
}

void LayoutContainer::OnSettingsClicked() {
  Navigator::Open(LayoutDefinitions::GetSettingsScreen());
  if (!data.analyticsEventTracker.empty()) AnalyticsManager::TrackEvent(data.analyticsEventTracker);
}

// ---- Tabs

void LayoutContainer::AddContent(const Ref<Canvas>& canvas, std::shared_ptr<UrlBuilder> url, int index) {
  Slot& slot = slots.at(size_t(index));
  slot = {canvas, canvas->GetObject()->GetBelow<LayoutPanel>(), std::move(url)};
  // A canvas without a panel is logged, but it is kept and shown like the others.
  if (!slot.panel) AppLog::LogWarning("Trying to content to the layout that is not a LayoutPanel!");
  FitTab(slot);
  // Content may arrive in any order. For the active tab it takes the place of the loading screen;
  // another tab's canvas stays hidden until the tab is chosen.
  if (index == activeCanvasIndex)
    ShowActiveTab();
  else
    SetCanvasVisible(canvas, false);
}

void LayoutContainer::OnTabClicked(int index) {
  // A tab whose content hasn't arrived has no url yet, so a click on it raises nothing.
  if (const auto url = slots[size_t(index)].url) TabClickedEvent.Raise(*url);
}

void LayoutContainer::OnTabSelected(int index) {
  if (index == activeCanvasIndex) return;
  // The old canvas must be hidden before the index changes, as the index alone tells which tab is
  // showing. Going from tab 0 to tab 2 hides slot 0, sets the index to 2, then shows slot 2's
  // canvas or the loading screen.
  SetCanvasVisible(slots[size_t(activeCanvasIndex)].canvas, false);
  activeCanvasIndex = index;
  const std::string& title = data.tabTitles[size_t(index)];
  NavigationManager::Instance()->SwapMiddleSceneTitle(title);
  BindTooltip(title);
  ShowActiveTab();
}

void LayoutContainer::ShowActiveTab() {
  if (slots.empty()) return;
  // The copy holds its own share of the url, which therefore outlives the event below even if a
  // listener replaces the slot.
  const Slot slot = slots[size_t(activeCanvasIndex)];
  // TabSelectedEvent isn't raised for a tab that is still loading. AddContent calls this method
  // again when the canvas arrives, and the event follows then.
  if (!slot.canvas) return loadingScreen->Show("", true, true);
  loadingScreen->Hide();
  FitTab(slot);
  SetCanvasVisible(slot.canvas, true);
  // A slot that has a canvas must have a url too, as it is read here without a check.
  TabSelectedEvent.Raise(*slot.url);
}

// A tab lies in a canvas of its own, so it must be told how the container moves and fades.
void LayoutContainer::FitTab(const Slot& slot) const {
  slot.panel.Try(&LayoutPanel::RefreshPanelSize, contentWindow->GetRectTransform());
  if (slot.canvas) slot.canvas->GetObject()->GetOrAdd<Group>()->SetOpacity(body->GetOpacity());
}

// The base class keeps the container on its band. Only the active tab is fitted in each frame; a
// hidden one catches up in ShowActiveTab, before it is seen.
void LayoutContainer::OnLateFrame() {
  LayoutTemplatePanel::OnLateFrame();
  if (containerCanvas->IsEnabled() && !slots.empty()) FitTab(slots[size_t(activeCanvasIndex)]);
}

// ---- Coming and going

static void SetUsable(Group& group, bool usable) {
  group.SetInteractable(usable);
  group.TakesTouches = usable;
}

void LayoutContainer::SetCanvasVisible(const Ref<Canvas>& canvas, bool visible) {
  if (!canvas) return;
  SetUsable(*canvas->GetObject()->GetOrAdd<Group>(), visible);
  canvas->SetEnabled(visible);
}

Task<> LayoutContainer::PlayTransition(std::string animName) {
  if (animName == TRANSITION_OUT_NO_ANIMATION) co_return co_await PlayUntouched(TRANSITION_OUT_CLEAR, 1);
  // With this setting on, the animation is started but not awaited, so the caller goes on at once.
  // With it off, the name passes through the lookup below like any other.
  if (animName == TRANSITION_IN_NO_ANIMATION &&
      ConfigManager::Get(ConfigSection::UI, "CompleteEntryAtOnce", false))
    co_return Forget(PlayUntouched(TRANSITION_IN_CLEAR));
  // An unknown animation is skipped: the screen must not stay unseen.
  const bool isInstant = transitionAnimator->GetAnimation()->FindState(animName) < 0;
  // For an unknown name FindState answers less than 0. The clear state is then played from 1
  // instead of the named one from 0.
  co_await (isInstant ? PlayUntouched(TRANSITION_IN_CLEAR, 1) : PlayUntouched(animName));
}

// The second click of a double click would land on what the user hasn't seen yet.
Task<> LayoutContainer::PlayUntouched(std::string state, double from) {
  // As a local of the coroutine, the block lasts until Play has ended, also when Play throws.
  const InputBlock block;
  co_await transitionAnimator->Play(state, from);
}

// Leaving takes the input away at once but keeps the canvases enabled, so that they can still be
// seen while they animate. HideContainer is what disables them.
void LayoutContainer::OnTransitionOut() {
  SetUsable(*body, false);
  // Get suffices here: FitTab has added a group to each canvas that AddContent put into a slot.
  for (const Slot& slot : slots)
    if (slot.canvas) SetUsable(*slot.canvas->GetObject()->Get<Group>(), false);
  GetObject()->Get<MiddleLayoutTemplateInitializer>().Try(&MiddleLayoutTemplateInitializer::TransitionOut);
}

void LayoutContainer::ShowContainer() {
  SetUsable(*body, true);
  containerCanvas->SetEnabled(true);
  if (slots.empty()) return;
  // The tab's components hear that they are back by being disabled and enabled.
  const Ref<Canvas> canvas = slots[size_t(activeCanvasIndex)].canvas;
  canvas.Show(false);
  canvas.Show(true);
  // HideContainer disabled the canvas, so it has to be made visible again. This also raises
  // TabSelectedEvent for the return.
  ShowActiveTab();
}

// The slots and the active index are kept, so ShowContainer comes back to the same tab.
void LayoutContainer::HideContainer() {
  for (const Slot& slot : slots) SetCanvasVisible(slot.canvas, false);
  SetUsable(*body, false);
  containerCanvas->SetEnabled(false);
}
}  // namespace Corvid
