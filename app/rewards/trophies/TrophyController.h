// TrophyController and TrophyView: a trophy on a screen, as its button and its picture. TrophyFactory joins
// them.
#pragma once
#include "app/Corvid.h"
#include "app/net/pictures/TextureHandle.h"
#include "engine/base/Latest.h"
#include "engine/base/records/Enum.h"
#include "engine/scene/Component.h"

namespace Corvid {
class TextureFetchAsync;
class TrophyModel;

BOOST_DEFINE_ENUM_CLASS(TrophySizes, Thumbnail, FullSize)

struct TrophyInitializationData {
  using TrophySizes = Corvid::TrophySizes;

  TrophySizes TrophySize = TrophySizes::Thumbnail;
  bool Interactable = true;
};

class TrophyView : public Component {
 public:
  Engine::Event<bool> ImageWasLoaded;

  // Shows another picture. A fetch that is still running then tells nobody.
  Task<TextureHandle> SetPrimaryImage(std::string address);
  void Clear();

  // Whether the last fetch has ended, and whether it brought a picture.
  bool IsLoadingComplete() const { return loadingComplete; }
  bool WasImageLoaded() const { return wasImageLoaded; }

 private:
  Ref<Picture> primaryImage;
  Ref<TextureFetchAsync> primaryTextureFetch;
  Latest fetching;
  bool loadingComplete = false, wasImageLoaded = false;
};

class TrophyController : public Component {
 public:
  Engine::Event<> ButtonPressed;

  void Initialize(std::shared_ptr<TrophyModel> trophy, Ref<TrophyView> trophyView,
                  TrophyInitializationData options);
  // Lets go of the picture and of all listeners.
  void Clear();

  const std::shared_ptr<TrophyModel>& GetModel() const { return model; }
  Ref<TrophyView> GetView() const { return view; }
  Ref<SceneObject> GetViewAttach() const { return viewAttach; }
  // False without a button.
  bool IsInteractable() const;
  void SetInteractable(bool interactable);

  bool IsLoadingComplete() const { return view && view->IsLoadingComplete(); }
  bool WasImageLoaded() const { return view && view->WasImageLoaded(); }
  // Answers whether the picture came: when the fetch has ended, or at once if it has.
  // False when the trophy is given back before.
  Task<bool> TrophyImageLoaded() const { return loading; }

  void OnCreated() override;

 private:
  void OnButtonClicked() { ButtonPressed.Raise(); }

  Ref<SceneObject> viewAttach;
  Ref<Button> button;  // may be unset
  std::shared_ptr<TrophyModel> model;
  Ref<TrophyView> view;
  Task<bool> loading;
};
}  // namespace Corvid
