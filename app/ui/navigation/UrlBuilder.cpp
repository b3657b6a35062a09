/*
 * Carries one navigation from a route to an initialized view. NavigateToUrl stores the route, the
 * data and the options; Navigate checks the scene and hands the builder to NavigationManager;
 * PrepareStack names the animations and trims the back stack. HandleFinishedNavigatingEvent needs
 * viewObject to be set by then, and passes it the saved data. The builder keeps that data, so a
 * container can be built anew after Renew.
 */
#include "app/ui/navigation/UrlBuilder.h"

#include "app/core/config/SceneNames.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/ui/navigation/MiddleLayoutTemplateInitializer.h"
#include "app/ui/navigation/NavigationManager.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/Content.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
static constexpr char ForwardSlash = '/';
static constexpr std::string_view ScriptsUrl = "/Canvas/Scripts";

static std::string_view WithoutLeadingSlashes(std::string_view route) {
  // For an empty route or one of slashes only, the search gives npos, and substr would throw; the
  // minimum turns that into an empty view.
  return route.substr(std::min(route.find_first_not_of(ForwardSlash), route.size()));
}

// ---- The route

std::string UrlBuilder::GetFullSceneName(std::string_view route) {
  route = WithoutLeadingSlashes(route);
  const size_t slash = route.find(ForwardSlash);
  if (slash != route.npos) return SceneNames::GetAppSceneName(route.substr(0, slash));
  AppLog::LogError("Invalid URL! No scene found. You're probably missing a /");
  return {};
}

UrlBuilder& UrlBuilder::SetUrl(std::string_view route) {
  route = WithoutLeadingSlashes(route);
  const size_t slash = route.find(ForwardSlash);
  if (slash == route.npos) {
    AppLog::LogError("Invalid URL! You're probably missing a / " + std::string(route));
    // With all three empty, Navigate returns at its first check.
    url = scene = sceneName = "";
    return *this;
  }
  // Keeps the name as the route has it. The scene's full name may change later, and
  // IsMiddleLayoutScene must still know the container.
  sceneName = route.substr(0, slash);
  UpdateFullUrl(route, GetFullSceneName(route));
  return *this;
}

void UrlBuilder::UpdateFullUrl(std::string_view route, std::string newSceneName) {
  // Swaps what stands before the first slash: Store/Canvas/Controller with the new name Shop
  // becomes Shop/Canvas/Controller. The route may be a view of url itself, so the new text is
  // built completely before it is assigned, and the route isn't read after that. It must contain a
  // slash, or substr throws.
  url = newSceneName + std::string(route.substr(route.find(ForwardSlash)));
  scene = std::move(newSceneName);
}

bool UrlBuilder::IsMiddleLayoutScene() const {
  return sceneName == SceneNames::MiddleLayoutContainer.Base;
}

std::optional<UrlBuilderSettings> UrlBuilder::GetUrlBuilderSettings() const {
  return Navigator::GetUrlBuilderSettings(url);
}

// ---- The way there

// A link without a scene would remove the current screen, and with it the way back.
static bool HasScene(const UrlBuilder& url) {
  if (Content::HasScene(url.GetScene())) return true;
  AppLog::LogError("There is no scene to open for url=" + url.GetUrl());
  if (const Ref<PopupManager> popups = PopupManager::Instance())
    popups->Instantiate(TermLookup::Get("NavMenu/NO_SCREEN"));
  return false;
}

void UrlBuilder::NavigateToUrl(std::string_view route, LayoutTemplateData initializerData,
                               NavigationOptions value) {
  if (!initializerData.middleSection.HasTabThatIsOn()) return;
  // Looks only at the first tab of each group. Nothing has been stored yet, so a refusal leaves
  // the builder as it was.
  for (const auto& tabs : initializerData.middleSection.initializationData)
    if (!HasScene(*tabs.front().url)) return;
  savedInitializationData = std::move(initializerData);
  NavigateToUrl(route, std::move(value));
}

void UrlBuilder::NavigateToUrl(std::string_view route, NavigationOptions value) {
  SetUrl(route);
  // Replaces the options as a whole, including a callback from an earlier call.
  options = std::move(value);
  Navigate();
}

void UrlBuilder::Navigate(std::any initializerData, bool fullScreen, ArrivalCallback callback) {
  if (scene.empty() || !HasScene(*this)) return;
  // Empty data or an empty callback keeps what is there, which NavigateToUrl relies on when it
  // calls this without arguments.
  if (initializerData.has_value()) savedInitializationData = std::move(initializerData);
  if (callback) options.callback = std::move(callback);
  showBottomSection = !fullScreen;

  const Ref<NavigationManager> navigation = NavigationManager::Instance();
  // Only a container waits in the queue; other screens go to the manager even while it is
  // navigating.
  if (IsMiddleLayoutScene() && navigation->IsNavigating())
    navigation->AddToQueue(shared_from_this());
  else
    navigation->Navigate(shared_from_this());
}

void UrlBuilder::PrepareStack() {
  const Ref<NavigationManager> navigation = NavigationManager::Instance();
  // Worked out before the stack is touched. If the current screen is to be replaced, a stack of
  // one makes the new screen the root, with the clear animations; a stack of two leaves a way
  // back, so the forward ones are used.
  const bool becomesRoot =
      options.clearStack || (options.removeCurrentFromStack && !navigation->CanNavigateBack());
  const auto nameOf = [becomesRoot](const std::string& given, const char* clear, const char* forward) {
    // A name given in the options wins over both.
    return !given.empty() ? given : becomesRoot ? clear : forward;
  };
  transitionAnimationInName = nameOf(options.transitionInName, TRANSITION_IN_CLEAR, TRANSITION_IN_FORWARD);
  transitionAnimationOutName =
      nameOf(options.transitionOutName, TRANSITION_OUT_CLEAR, TRANSITION_OUT_FORWARD);
  navigation->SetPreviousUrlAnimationOut(transitionAnimationOutName);

  // If both options are set, clearing wins.
  if (options.clearStack)
    navigation->ClearNavigationStack();
  else if (options.removeCurrentFromStack)
    navigation->RemoveCurrentUrlFromStack();
}

// ---- Arrival

void UrlBuilder::HandleFinishedNavigatingEvent() {
  // Without a view neither the initializer nor the callback runs.
  if (!viewObject)
    return AppLog::LogWarning("UrlBuilder.Navigate() : Unable to locate game object! url=" + url);
  // True only while the builder still bears the container's general scene name. Afterwards url and
  // scene name the instance, until Renew puts the general name back.
  if (scene == SceneNames::MiddleLayoutContainer.Get())
    UpdateFullUrl(url, viewObject->Get<MiddleLayoutTemplateInitializer>()->MakeSceneInstance());

  if (const Ref<IInitializer> initializer = viewObject->Get<IInitializer>()) {
    // Goes by sceneName, so it still holds after the instance has replaced the scene's name above.
    if (IsMiddleLayoutScene())
      InitializeContainer(*initializer);
    else
      initializer->Initialize(savedInitializationData);
  }
  // Emptied before the call, so the callback runs once and not again when the same builder arrives
  // later.
  if (const ArrivalCallback callback = std::exchange(options.callback, nullptr)) callback(viewObject);
}

// Gives a container its general scene name back and drops the view, so that the next arrival makes
// a new instance. The saved data stays and fills that one too.
void UrlBuilder::Renew() {
  UpdateFullUrl(url, SceneNames::MiddleLayoutContainer);
  viewObject = nullptr;
}

std::string UrlBuilder::GetContainerTitle() const {
  // The pointer form of any_cast gives null for data of another type instead of throwing, and the
  // title is then empty.
  const auto* data = std::any_cast<LayoutTemplateData>(&savedInitializationData);
  return data ? data->middleSection.GetTitle() : "";
}

void UrlBuilder::InitializeContainer(IInitializer& initializer) {
  // The cast to a reference below would throw for missing or foreign data, so an empty template
  // takes its place.
  if (savedInitializationData.type() != typeid(LayoutTemplateData))
    savedInitializationData = LayoutTemplateData{};
  auto& data = std::any_cast<LayoutTemplateData&>(savedInitializationData);
  // Data refers to the saved record, so the name is stored there as well as passed on.
  data.middleSection.transitionInAnimationName = transitionAnimationInName;
  initializer.Initialize(data.middleSection);
  // The template has the last word on the bottom band, over what Navigate took from fullScreen.
  SetBottomSectionVisiblity(data.bottomSection.visible);
  SetTopSection(data.topSection);
}

// Initializes a view that the caller has already found, without a navigation. The answer is null
// if there is no view or it has no initializer; in the second case the callback still runs. New
// data is stored even when the view is missing.
Ref<IInitializer> UrlBuilder::InitializeFeature(const Ref<SceneObject>& view,
                                                std::any updatedInitializationData,
                                                ArrivalCallback updatedCallback) {
  if (updatedInitializationData.has_value()) savedInitializationData = std::move(updatedInitializationData);
  if (!view) {
    AppLog::LogWarning("UrlBuilder.InitializeUrl() : Unable to locate game object! url=" + url);
    return {};
  }
  viewObject = view;
  const Ref<IInitializer> initializer = view->Get<IInitializer>();
  if (initializer) initializer->Initialize(savedInitializationData);
  if (updatedCallback) updatedCallback(view);
  return initializer;
}

// ---- The bands

void UrlBuilder::UpdateBottomSection() const {
  if (showBottomSection)
    NavigationManager::ShowNavButton();
  else
    NavigationManager::HideNavButton();
}

void UrlBuilder::SetBottomSectionVisiblity(bool visible) {
  showBottomSection = visible;
  UpdateBottomSection();
}

void UrlBuilder::UpdateTopSection() const {
  NavigationManager::SetTopSectionDisplayMode(topSectionDisplayMode);
}

void UrlBuilder::SetTopSection(const LayoutTemplateTopSection& topSection) {
  // Remembered, so that UpdateTopSection can bring the mode back later without the template.
  topSectionDisplayMode = topSection.DisplayMode;
  const ProfileViewModel& profile = topSection.ProfileViewModel;
  const Ref<ProfileManager> profiles = ProfileManager::Instance();
  // The header shows what the screen was given until the whole profile has come.
  if (!profiles->TryGetProfileWithIdFromCache(profile.Id)) profiles->SetProfileHeader(profile);
  // Without an Id the header keeps the profile given by the template.
  if (!profile.Id.empty()) profiles->SetProfileHeader(profile.Id);
  UpdateTopSection();
}

// Overwrites the stored settings too, so later updates of the bands keep them shown.
void UrlBuilder::ResetFullScreen() {
  topSectionDisplayMode = DisplayMode::Full;
  SetBottomSectionVisiblity(true);
  UpdateTopSection();
}

// ---- Scenes that stand alone

SceneUrl::SceneUrl(std::string fullSceneName) {
  // Built before the name is moved away. Unlike the urls of SetUrl, this one starts with a slash.
  url = ForwardSlash + fullSceneName;
  scene = std::move(fullSceneName);
}

UrlBuilder& SceneUrl::Scripts() {
  // Turns /Foo into /Foo/Canvas/Scripts. It appends each time, so call it once for a builder.
  url += ScriptsUrl;
  return *this;
}

std::optional<UrlBuilderSettings> SceneUrl::GetUrlBuilderSettings() const {
  // These scenes show neither bar, whatever Navigator holds for their route.
  return UrlBuilderSettings{.ShowTopNavBar = false, .ShowBottomNavBar = false};
}

LoginUrl::LoginUrl() : SceneUrl(SceneNames::Login) {}
ForceUpdateUrl::ForceUpdateUrl() : SceneUrl(SceneNames::ForceUpdate) {}
MaintenanceModeUrl::MaintenanceModeUrl() : SceneUrl(SceneNames::MaintenanceMode) {}
}  // namespace Corvid
