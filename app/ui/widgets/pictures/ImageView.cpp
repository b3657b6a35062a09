/*
 * Loads a picture from an address into an image and marks whether that worked. Show starts
 * SetImageAsync, which begins a new run in `showing`, cleans up the last fetch and awaits the new
 * one; the fetch's PictureCame event leads to ShowResult, which sets the marks and calls Fit.
 * ShowLoading, ShowInvalid and Hide forget the current run, so a SetImageAsync still waiting ends
 * with no picture.
 */
#include "app/ui/widgets/pictures/ImageView.h"

#include "app/net/pictures/TextureFetchAsync.h"
#include "app/ui/screens/LoadingScreenController.h"
#include "app/ui/utilities/Check.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"
#include "engine/ui/layout/KeepAspect.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(ImageView, FIELD(image), FIELD(imageTextureFetch), FIELD(invalidImageMark), FIELD(validImageMark),
          FIELD(stretchedThreshold), FIELD(loadingScreen))

void ImageView::OnCreated() {
  if (Check(image, "image")) {
    imageAspectRatioFitter = image->GetObject()->Get<KeepAspect>();
    BehaviourExtension::Check(*this, bool(imageAspectRatioFitter), "imageAspectRatioFitter");
    // Taken before a fetch can replace it, which is why SetImageAsync calls EnsureCreated first.
    defaultImageTexture = image->GetTexture();
  }
  if (Check(imageTextureFetch, "imageTextureFetch"))
    Listen(imageTextureFetch->PictureCame, &ImageView::ShowResult);
  if (!loadingScreen) loadingScreen = GetObject()->Get<LoadingScreenController>();
  if (const Ref<SceneObject> parent = GetObject()->GetParent()) parentTransform = Rectangle::Of(*parent);
}

void ImageView::Show(const std::string& url) {
  Component::Show(true);
  Forget(SetImageAsync(url));
}

Task<TextureHandle> ImageView::SetImageAsync(std::string url) {
  EnsureCreated();
  const auto run = showing.Begin();
  loadingScreen.Try(&LoadingScreenController::Hide);
  if (imageTextureFetch) imageTextureFetch->Cleanup();
  TextureHandle fetched;
  if (!url.empty()) {
    invalidImageMark.Show(false);
    validImageMark.Show(false);
    ResetFitting();
    fetched = co_await SetImage(std::move(url), image, imageTextureFetch).Or(nullptr);
    // A newer request, or a call such as Hide, took over the view during the wait, so this run
    // must not put up the default picture or change the marks.
    if (!run.IsCurrent()) co_return nullptr;
  }
  // Covers an empty address and a fetch that brought nothing; a picture that came is handled
  // through PictureCame.
  if (!fetched) ShowResult(nullptr);
  co_return fetched;
}

void ImageView::ShowResult(const TextureHandle& fetched) {
  // The default picture counts as invalid even when it is what the fetch returned, so it never
  // gets the valid mark.
  const bool isValid = fetched && fetched->GetHeight() > 0 && fetched != defaultImageTexture;
  if (!isValid && defaultImageTexture) image.Try(&Picture::SetTexture, defaultImageTexture);
  invalidImageMark.Show(!isValid);
  validImageMark.Show(isValid);
  if (const TextureHandle& shown = isValid || !defaultImageTexture ? fetched : defaultImageTexture)
    Fit(*shown);
}

Task<TextureHandle> ImageView::SetImage(std::string url, Ref<Picture> image, Ref<TextureFetchAsync> fetch) {
  if (!fetch || url.empty()) co_return nullptr;
  fetch->Init(std::move(url), std::move(image));
  co_return co_await fetch->Fetch();
}

void ImageView::ResetFitting() {
  imageAspectRatioFitter.Try(&KeepAspect::SetMode, AspectMode::None);
  if (!image) return;
  Rectangle& place = *Rectangle::Of(*image->GetObject());
  place.SetPosition({});
  place.SetExtraSize({});
}

void ImageView::Fit(const Texture& picture) {
  if (!imageAspectRatioFitter || picture.GetHeight() < 1) return;
  double ratio = double(picture.GetWidth()) / picture.GetHeight();
  if (ratio > 0 && stretchedThreshold > 0 && parentTransform && parentTransform->GetHeight() > 0) {
    const double ofParent = parentTransform->GetWidth() / parentTransform->GetHeight();
    // A 200x100 picture has the ratio 2. A 198x100 place differs by 0.01 of that, within the
    // default 0.02, so the picture takes 1.98 and fills it; a 190x100 place differs by 0.05, so
    // the picture keeps 2. A threshold of 0 turns this off.
    if (std::abs(ratio - ofParent) / ratio <= stretchedThreshold) ratio = ofParent;
  }
  imageAspectRatioFitter->SetRatio(ratio);
  imageAspectRatioFitter->SetMode(AspectMode::Inside);
}

void ImageView::ShowLoading() {
  Clear(false);
  loadingScreen.Try(&LoadingScreenController::ShowLoading, true);
}

void ImageView::ShowInvalid() {
  Clear(true);
  loadingScreen.Try(&LoadingScreenController::Hide);
}

void ImageView::Clear(bool isInvalid) {
  Component::Show(true);
  EnsureCreated();
  showing.Forget();
  if (imageTextureFetch) imageTextureFetch->Cleanup();
  invalidImageMark.Show(isInvalid);
  validImageMark.Show(false);
  ResetFitting();
}

void ImageView::Hide() {
  showing.Forget();
  if (imageTextureFetch) imageTextureFetch->Cleanup();
  // Hide also drops the texture, which Clear leaves in place.
  image.Try(&Picture::SetTexture, nullptr);
  invalidImageMark.Show(false);
  validImageMark.Show(false);
  loadingScreen.Try(&LoadingScreenController::Hide);
  Component::Show(false);
}
}  // namespace Corvid
