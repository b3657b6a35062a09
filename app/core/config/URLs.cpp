/*
 * Builds the addresses of pictures and films from a folder, a name and sometimes an ending. FileIn
 * does the joining and escapes the name; NamedFileIn puts a check for an empty name before it. The
 * public methods choose the folder and ending, and two of them first turn an id into a file name.
 */
#include "app/core/config/URLs.h"

#include "app/core/config/GameConfig.h"
#include "app/core/device/SystemUtils.h"
#include "engine/base/text/Text.h"

namespace Corvid {
// Chosen at compile time: from a scale of 3 upwards packs use the "-m" pictures, below that the
// "-s" ones.
static constexpr const char* PACK_IMAGE_SUFFIX =
    SystemUtils::RESOLUTION_SCALE >= 3 ? "-m-iphone@2x" : "-s-iphone@2x";

// Names of pictures come from servers. They may lead into a folder below, but neither out of their own folder
// nor into a query.
static std::string Escaped(std::string_view name) {
  const std::string escaped = ReplaceAll(ReplaceAll(EscapeUrl(name), "%2F", "/"), "%40", "@");
  return ReplaceAll(escaped, "../", "..%2F");
}

// Only the name is escaped. The folder and the ending are used as given, so they should be texts
// from this code.
static std::string FileIn(std::string_view folder, std::string_view name, std::string_view ending = {}) {
  return GameConfig::URLForS3WithEndPoint(folder) + Escaped(name) + std::string(ending);
}

// An empty name gives an empty address. FileIn would answer with the folder and a bare ending,
// which points to no picture.
static std::string NamedFileIn(std::string_view folder, std::string_view name, std::string_view ending) {
  return name.empty() ? "" : FileIn(folder, name, ending);
}

// The older servers write "0" for an absent id.
static bool IsNone(std::string_view id) {
  return id.empty() || id == "0";
}

std::string URLs::GetEntityImageUrl(std::string_view file) {
  return FileIn("images/players", file);
}

std::string URLs::GetTeamImageUrl(std::string_view file) {
  return FileIn("images/team", file);
}

std::string URLs::GetLeagueImageUrl(std::string_view file) {
  return FileIn("images/league", file);
}

// The file may begin with DESIGNATION_IMAGE_PRIMARY or its secondary twin: "primary/x.png" keeps
// its slash and leads into that subfolder.
std::string URLs::GetDesignationImageUrl(std::string_view file) {
  return FileIn("images/designations", file);
}

// The id "12" leads to "logo-color-12.png" in the team folder, while "0" and an empty id give an
// empty address.
std::string URLs::GroupImagePath(std::string_view img) {
  return IsNone(img) ? "" : GetTeamImageUrl(fmt::format("logo-color-{}.png", img));
}

// The id "7" leads to "7_sd.mp4" among the player videos. The check comes first, since "0" would
// otherwise become "0_sd.mp4".
std::string URLs::GetPlayerVideoPath(std::string_view vid) {
  return IsNone(vid) ? "" : GetVideo(fmt::format("{}_sd.mp4", vid));
}

std::string URLs::GetVideo(std::string_view video) {
  return FileIn("videos/players", video);
}

std::string URLs::GetNewsVideo(std::string_view video) {
  return FileIn("videos/news", video);
}

std::string URLs::GetNewsImage(std::string_view name) {
  return FileIn("images/news", name);
}

std::string URLs::GetCampaignsImage(std::string_view name) {
  return FileIn("images/campaigns", name);
}

std::string URLs::GetLargePackImage(std::string_view img) {
  return NamedFileIn("images/packs", img, fmt::format("{}.png", PACK_IMAGE_SUFFIX));
}

// Shares the pack folder with GetLargePackImage, so just the ending tells the two pictures of one
// pack apart.
std::string URLs::GetOpeningCelebrationImage(std::string_view img) {
  return NamedFileIn("images/packs", img, ".jpg");
}

// Differs from the thumbnail below only in "-l" against "-s", so one image name serves both.
std::string URLs::GetFullSizeTrophyImageUrl(std::string_view image) {
  return NamedFileIn("images/awards", image, "-l@2x.png");
}

std::string URLs::GetThumbnailTrophyImageUrl(std::string_view image) {
  return NamedFileIn("images/awards", image, "-s@2x.png");
}

std::string URLs::GetStoreProductImageUrl(std::string_view name) {
  return FileIn("images/store/products", name, ".png");
}

std::string URLs::GetSetCollectionImageUrl(std::string_view name) {
  return FileIn("images/sets", name, ".png");
}

std::string URLs::GetProfileAvatarImageUrl(std::string_view name) {
  return FileIn("images/avatars", name, ".png");
}

std::string URLs::GetCollectibleVfxMaskUrl(std::string_view name) {
  return NamedFileIn("images/collectibles/vfx/mask", name, ".jpg");
}

std::string URLs::GetVfxDefinitionImageSamplerUrl(std::string_view name) {
  return NamedFileIn("images/vfx/image_sampler", name, ".jpg");
}
}  // namespace Corvid
