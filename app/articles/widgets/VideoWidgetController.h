// VideoWidgetController: a film in an article. It plays while it is in sight, unless the user has paused it,
// and takes the height that its picture needs.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/articles/widgets/AutoPlayWidgetGroup.h"
#include "app/articles/widgets/WidgetController.h"

namespace Engine {
class InView;
class KeepAspect;
class SizeHint;
class VideoPlayer;
}  // namespace Engine

namespace Corvid {
class VideoPanel;

struct VideoData {
  std::string Url;  // the name of the file in the news folder
  int Width = 0, Height = 0;
  bool Looped = false;
};

class VideoWidgetController final : public WidgetControllerOf<VideoData>, public IAutoPlayWidget {
 public:
  enum class AspectMode { FitWidget, AdjustPreferredHeight, AdjustPreferredHeightIfKnown, Dynamic };
  BOOST_DESCRIBE_NESTED_ENUM(AspectMode, FitWidget, AdjustPreferredHeight, AdjustPreferredHeightIfKnown,
                             Dynamic)

  // These carry the film's url. The first two are raised once at most.
  Engine::Event<std::string> VideoHasBeenPlayed, VideoHasBeenCompleted;
  Engine::Event<std::string, std::string /*message*/> VideoLoadingError, VideoPlaybackError;

  void SetAutoPlayWidgetGroup(std::shared_ptr<AutoPlayWidgetGroup> group);

  bool AutoPlay() override;
  void AutoPause() override;
  bool IsReadyToPlay() const override { return !culled; }

  void OnCreated() override;
  void OnResized() override { UpdatePreferredHeight(); }
  void OnDestroyed() override { SetAutoPlayWidgetGroup(nullptr); }

 private:
  void ShowData(const VideoData& data) override;
  Task<> Load();
  void UpdatePreferredHeight();
  void TakeDynamicSize();
  double GetWidth() const;

  void OnPlayMark(bool isInView);
  void OnPauseMark(bool isInView);
  void OnVideoLoaded(const Ref<VideoPlayer>& player);
  void OnPlaybackUpdated();
  void OnVideoCompleted();
  void OnLoadingError(const std::string& message) { VideoLoadingError.Raise(model.Url, message); }
  void OnPlaybackError(const std::string& message) { VideoPlaybackError.Raise(model.Url, message); }

  // False once the user has paused the film, or it has come to its end.
  bool MayGoOn() const;
  void TellVisible(bool isVisible);

  Ref<VideoPanel> videoPanel;
  Ref<KeepAspect> aspectRatioFitter;
  Ref<SizeHint> preferredHeightLayoutElement;  // may be unset
  Ref<InView> playMark, pauseMark;  // the film plays when the first is seen, and stops when the second isn't
  bool autoPlay = true;
  AspectMode aspectMode = AspectMode::AdjustPreferredHeightIfKnown;
  double defaultAspectRatio = 16. / 9;
  std::vector<Ref<SceneObject>> showOnLoaded, hideOnLoaded;

  VideoData model;
  std::shared_ptr<AutoPlayWidgetGroup> autoPlayWidgetGroup;
  double aspectRatio = 0;  // as measured
  bool culled = false, autoPaused = false, loading = false, loadingFailed = false, isPlaying = false;
  bool hasBeenPlayed = false, hasBeenCompleted = false;
};
}  // namespace Corvid
