// Fronts that show the card's film. A card that the user doesn't own keeps its still picture, unless its
// template says otherwise.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/cards/views/CollectibleView.h"
#include "app/net/Owed.h"
#include "engine/motion/Ease.h"

namespace Engine {
class VideoPlayer;
}

namespace Corvid {
class VideoPanel;
class VideoPanelControls;
class VideoPanelPropertyField;

// The film plays by itself, and is heard while the card is the active one.
class VideoUICollectibleView : public CollectibleView {
 public:
  void OnCreated() override;
  void Build(const std::shared_ptr<CollectibleModel>& model, const CollectibleCreationData& data) override;

 protected:
  void InitializePropertyFields(const std::shared_ptr<CollectibleModel>& model,
                                const CollectibleCreationData& data) override;
  Task<bool> Activate(CollectibleActionParams parameters, std::stop_token token) override;
  Task<bool> Deactivate(CollectibleActionParams parameters, std::stop_token token) override;
  virtual void InitVideo();

  bool CanPlay() const { return canAlwaysPlay || IsOwned(); }
  Ref<VideoPanel> GetPanel() const;

 private:
  void OnVideoLoaded(Ref<VideoPlayer> player);
  Task<bool> TryAgain();

  Ref<VideoPanelPropertyField> videoProperty;
  bool canAlwaysPlay = false;
  Owed film = Owed::ToEverybody();
};

// The user starts and pauses the film. The card steps back a little while the film doesn't play.
class VideoPlayerUICollectibleView final : public VideoUICollectibleView {
 public:
  void OnCreated() override;

 private:
  Task<bool> Activate(CollectibleActionParams parameters, std::stop_token token) override;
  Task<bool> Deactivate(CollectibleActionParams parameters, std::stop_token token) override;
  void InitVideo() override;

  void OnPlaybackStateChanged(bool playing) { SetScale(playing, false); }
  void SetScale(bool fullSize, bool immediate);
  Task<> ScaleTransition(double target);
  void ShowScale(double scale);

  Ref<VideoPanelControls> videoControls;
  Ref<SceneObject> pausedScaleRoot;
  double pausedScale = 0.921875, scaleTime = 0.2;
  Ease::Type scaleEase = Ease::Type::QuadraticOut;
  Routine scaleTransition{this};
};
}  // namespace Corvid
