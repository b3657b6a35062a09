// URLs: where the running edition's pictures and films are. Names are escaped; an empty answer means none.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
class URLs {
 public:
  // What follows a card's image id in the name of each of its pictures.
  static constexpr const char* HEAD_IMAGE = "_head.jpg";
  static constexpr const char* LARGE_IMAGE = "_lg.jpg";
  static constexpr const char* HEAD_BACK_IMAGE = "_head_b.jpg";
  static constexpr const char* LARGE_BACK_IMAGE = "_lg_b.jpg";
  static constexpr const char* DIE_CUT_FRONT = "_fdc.png";
  static constexpr const char* DIE_CUT_FRONT_THUMBNAIL = "_fdc_s.png";
  static constexpr const char* DIE_CUT_BACK = "_bdc.png";
  static constexpr const char* DIE_CUT_BACK_THUMBNAIL = "_bdc_s.png";
  static constexpr const char* BACKGROUND = "_mbg.jpg";
  static constexpr const char* DIE_CUT_BACKGROUND = "_mbg.png";
  static constexpr const char* DIE_CUT_MIDDLEGROUND = "_mfg.png";
  static constexpr const char* DIE_CUT_FOREGROUND = "_mf.png";
  static constexpr const char* DESIGNATION_IMAGE_PRIMARY = "primary/";
  static constexpr const char* DESIGNATION_IMAGE_SECONDARY = "secondary/";

  // The address of a file in one of the asset host's folders.
  // Without a file it is the folder itself, ending in "/".
  static std::string GetEntityImageUrl(std::string_view file = {});
  static std::string GetTeamImageUrl(std::string_view file = {});
  static std::string GetLeagueImageUrl(std::string_view file = {});
  static std::string GetDesignationImageUrl(std::string_view file = {});

  static std::string GroupImagePath(std::string_view img);
  static std::string GetPlayerVideoPath(std::string_view vid);
  static std::string GetVideo(std::string_view video);
  static std::string GetNewsVideo(std::string_view video);
  static std::string GetNewsImage(std::string_view name);
  static std::string GetCampaignsImage(std::string_view name);
  static std::string GetLargePackImage(std::string_view img);
  static std::string GetOpeningCelebrationImage(std::string_view img);
  static std::string GetFullSizeTrophyImageUrl(std::string_view image);
  static std::string GetThumbnailTrophyImageUrl(std::string_view image);
  static std::string GetStoreProductImageUrl(std::string_view name);
  static std::string GetSetCollectionImageUrl(std::string_view name);
  static std::string GetProfileAvatarImageUrl(std::string_view name);
  static std::string GetCollectibleVfxMaskUrl(std::string_view name);
  static std::string GetVfxDefinitionImageSamplerUrl(std::string_view name);
};
}  // namespace Corvid
