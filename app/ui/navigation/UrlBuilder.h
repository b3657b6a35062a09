// UrlBuilder: one request for a screen, from the feature that asks to the screen's arrival, and afterwards
// that screen's entry on the back stack. A route reads "Scene/Canvas/View/SubView". Builders come from
// Navigator.
#pragma once
#include <any>

#include "app/Corvid.h"
#include "app/ui/navigation/LayoutModes.h"
#include "app/ui/navigation/NavigationOptions.h"

namespace Corvid {
class IInitializer;
struct LayoutTemplateData;
struct LayoutTemplateTopSection;

// A route that has these settings leaves the bars as they are.
struct UrlBuilderSettings {
  bool ShowTopNavBar = true;
  bool ShowBottomNavBar = true;
};

class UrlBuilder : public std::enable_shared_from_this<UrlBuilder> {
 public:
  virtual ~UrlBuilder() = default;

  UrlBuilder& SetUrl(std::string_view route);
  // The route, with the scene's full name. For a container screen that name ends in its number.
  const std::string& GetUrl() const { return url; }
  const std::string& GetScene() const { return scene; }
  // The scene's name as the caller wrote it: "HomeMenu".
  const std::string& GetSceneName() const { return sceneName; }
  bool IsMiddleLayoutScene() const;
  static std::string GetFullSceneName(std::string_view route);
  virtual std::optional<UrlBuilderSettings> GetUrlBuilderSettings() const;

  // A container screen waits while another one opens.
  // A screen without a tab that is switched on doesn't open.
  void NavigateToUrl(std::string_view route, LayoutTemplateData initializerData,
                     NavigationOptions options = {});
  void NavigateToUrl(std::string_view route, NavigationOptions options = {});
  // Opens the route that is set, with a record of any kind. Full screen means without the tab bar.
  void Navigate(std::any initializerData = {}, bool fullScreen = false, ArrivalCallback callback = {});

  // Hands a tab's view its record. Absent when the view takes none.
  Ref<IInitializer> InitializeFeature(const Ref<SceneObject>& view, std::any updatedInitializationData,
                                      ArrivalCallback updatedCallback);

  void UpdateBottomSection() const;
  void SetBottomSectionVisiblity(bool visible);
  void UpdateTopSection() const;
  void SetTopSection(const LayoutTemplateTopSection& topSection);
  void ResetFullScreen();

  const std::string& GetTransitionInAnimation() const { return transitionAnimationInName; }
  void UpdateTransitionInAnimation(std::string name) { transitionAnimationInName = std::move(name); }
  const std::string& GetTransitionOutAnimation() const { return transitionAnimationOutName; }
  void UpdateTransitionOutAnimation(std::string name) { transitionAnimationOutName = std::move(name); }
  // The names that the caller gave. Empty where the caller gave none.
  const std::string& GetLoadTransitionAnimation() const { return options.transitionInName; }
  const std::string& GetUnloadTransitionAnimation() const { return options.transitionOutName; }

  const Ref<SceneObject>& GetViewObject() const { return viewObject; }
  void SetViewObject(const Ref<SceneObject>& value) { viewObject = value; }
  // The record that the view was opened with.
  const std::any& GetInitializationData() const { return savedInitializationData; }

 protected:
  std::string url, scene;

 private:
  friend class NavigationManager;

  void UpdateFullUrl(std::string_view route, std::string newSceneName);
  // Called when the request's turn has come: only then is it known which screen it follows.
  void PrepareStack();
  // For a container screen that waits on the back stack: it will be put together again, with the same record.
  void Renew();
  std::string GetContainerTitle() const;
  // Called each time the screen comes to the front.
  void HandleFinishedNavigatingEvent();
  void InitializeContainer(IInitializer& initializer);

  Ref<SceneObject> viewObject;
  std::string sceneName;
  std::any savedInitializationData;
  NavigationOptions options;
  bool destroyOnTransitionOutFinished = false;  // the screen leaves the stack when the next one opens
  DisplayMode topSectionDisplayMode = DisplayMode::Full;
  bool showBottomSection = true;
  std::string transitionAnimationInName, transitionAnimationOutName;
};

// The route to a scene that stands alone, outside the bands: Navigator::Login()->Scripts().Navigate(record).
class SceneUrl : public UrlBuilder {
 public:
  UrlBuilder& Scripts();
  std::optional<UrlBuilderSettings> GetUrlBuilderSettings() const override;

 protected:
  explicit SceneUrl(std::string fullSceneName);
};

class LoginUrl final : public SceneUrl {
 public:
  LoginUrl();
};

class ForceUpdateUrl final : public SceneUrl {
 public:
  ForceUpdateUrl();
};

class MaintenanceModeUrl final : public SceneUrl {
 public:
  MaintenanceModeUrl();
};
}  // namespace Corvid
