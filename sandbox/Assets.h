// Assets: the pictures of the asset host. Nothing is stored, each one is drawn when it is asked for.
//
// The last part of an address names a document's picture, its size and its format. Under images/:
//
//   players/NAME_head.jpg, NAME_lg.jpg        a card's face in a list, and large; _head_b, _lg_b: its back
//   players/NAME_fdc_s.png, NAME_fdc.png      the same with round corners; _bdc_s, _bdc: its back
//   players/NAME_mbg.jpg, _mfg.png, _mf.png   the face in three layers: ground, motif, lettering
//   team/logo-color-NAME.png                  also -small-, -lightbg- and -lightbg-small-
//   league/logo-color-NAME.png, designations/primary/NAME.png, designations/secondary/NAME.png
//   packs/NAME-s-iphone@2x.png, NAME.jpg      the pack, and the same without round corners
//   awards/NAME-l@2x.png, NAME-s@2x.png       trophies
//   store/products/NAME.png, sets/NAME.png, avatars/NAME.png, avatars/NAME_lg.png
//   news/NAME.jpg, campaigns/NAME.jpg         the documents hold the ending too, or .png
//   collectibles/vfx/mask/NAME.jpg            where a card's effects shine, from black to white
//   vfx/image_sampler/NAME.jpg                what they shine in: the metal of the parallel of that name
//
// And videos/players/NAME_sd.mp4 is a short film of a card's face, videos/news/NAME.mp4 one of a news
// picture.
//
// `?width=156` draws it that many pixels wide instead of in its usual size, which is sharper than scaling it.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Sandbox {

// What is printed on a card.
struct FaceData {
  std::string Id;         // draws the lots: the same id always gives the same face
  std::string FirstName;  // empty on a card with a single name
  std::string Surname;
  int Number = 0;                // in the checklist of its set; 0: none
  int Parallel = 0;              // index in PARALLELS
  std::string Team;              // empty: none
  std::optional<int> TeamColor;  // 0xRRGGBB
  std::string Set;
  std::optional<int> SetColor;
  int SetSize = 0;
  int Year = 0;
};

enum class CoverKind { Team, League, Designation, Pack, Product, Trophy, Set, Avatar, News, Campaign };

// What is printed on anything but a card. A cover without a colour of its own draws one by lot.
struct CoverData {
  std::string Title;
  std::string Detail;  // the small second line of a pack, "6 cards"
  std::optional<int> Color;
  std::vector<std::string> Cards;  // pictures of up to two cards that lie on a campaign's or set's
  int Coins = 0, Gems = 0;         // so many lie on a product that is no pack, six at most
};

// Knows the documents that have pictures, by the names in their picture fields. May be asked from any thread.
class ArtCatalogue {
 public:
  virtual ~ArtCatalogue() = default;
  virtual std::optional<FaceData> Face(const std::string& name) const = 0;
  virtual std::optional<CoverData> Cover(CoverKind kind, const std::string& name) const = 0;
};

struct AssetFile {
  std::string MediaType;
  std::string Bytes;
};

// What a GET on the asset host answers. Nothing (a 404) for an unknown name or an impossible size. The target
// is the path with its query, still escaped. May be called from many threads at once, under no lock.
std::optional<AssetFile> DrawAsset(const ArtCatalogue& catalogue, std::string_view target);

}  // namespace Sandbox
