// Assets: one table tells for every kind of address what is drawn, and how large.
#include "sandbox/Assets.h"

#include <algorithm>
#include <charconv>
#include <memory>
#include <ranges>

#include "engine/base/text/Text.h"
#include "sandbox/assets/AdClip.h"
#include "sandbox/assets/Card.h"
#include "sandbox/assets/CardClip.h"
#include "sandbox/assets/Cover.h"
#include "sandbox/assets/Metal.h"
#include "sandbox/assets/NewsClip.h"

namespace Sandbox {

// Bounds in pixels for the width asked for. The 0 that ReadWidth gives for an unreadable number
// lies below them, so it is refused by the same test.
static constexpr int LEAST_WIDTH = 16, MOST_WIDTH = 2048;

// What a painter gets to know of an address. The catalogue is only referred to, so an order must
// not outlive the call of DrawAsset that made it.
struct Order {
  const ArtCatalogue& Catalogue;
  std::string Name;
  int Width, Height;
  bool Opaque;  // a JPEG
};

// Draws what was ordered, or gives nothing when there is no such document.
using Painter = std::unique_ptr<Pen> (*)(const Order&);

// An address fits when its folder is the same and its last part has a name between Prefix and
// Suffix. The suffix also decides the format, and Width and Height give the proportions that other
// widths keep.
struct AssetKind {
  std::string_view Folder, Prefix, Suffix;
  int Width, Height;  // the usual size in pixels
  Painter Paint;
};

// Painters measure in units, of which the sheet is unitsWide across, so the same drawing serves
// every width in pixels.
static std::unique_ptr<Pen> Sheet(const Order& order, double unitsWide) {
  return std::make_unique<Pen>(order.Width, order.Height, unitsWide);
}

// The height of a sheet that is one unit wide: 1024 by 512 pixels give 0.5. Without the cast the
// division would be one of integers and give 0.
static double Height(const Order& order) {
  return static_cast<double>(order.Height) / order.Width;
}

enum class Side { Front, Back };
enum class Form { Small, Large };

// LAYERS matters for the front alone; the back is drawn without regard to it.
template <Side SIDE, Form FORM, int LAYERS = AllLayers>
static std::unique_ptr<Pen> Card(const Order& order) {
  std::optional<FaceData> face = order.Catalogue.Face(order.Name);
  if (!face) return nullptr;
  auto pen = Sheet(order, CARD_WIDTH);
  // A large address that is asked for in a narrow width gets the small form, since the width
  // counts as well as the address.
  bool large = FORM == Form::Large && order.Width >= LEAST_LARGE_WIDTH;
  if (SIDE == Side::Front) DrawFace(*pen, *face, {.Large = large, .Layers = LAYERS});
  if (SIDE == Side::Back) DrawBack(*pen, *face, large);
  // JPEG has no transparency, so only a PNG gets round corners.
  if (!order.Opaque) pen->Box(0, 0, CARD_WIDTH, CARD_HEIGHT, CARD_RADIUS).CutOut();
  return pen;
}

// The sheet has the same units as that of Card, so that the mask lies exactly over the face.
static std::unique_ptr<Pen> Mask(const Order& order) {
  std::optional<FaceData> face = order.Catalogue.Face(order.Name);
  if (!face) return nullptr;
  auto pen = Sheet(order, CARD_WIDTH);
  DrawMask(*pen, *face);
  return pen;
}

static std::unique_ptr<Pen> Sampler(const Order& order) {
  // The name is that of a parallel and not of a document, so the catalogue isn't asked. The place
  // in PARALLELS is the number that Metal takes, as in FaceData.
  auto parallel = std::ranges::find(PARALLELS, order.Name, &ParallelMetal::Name);
  if (parallel == PARALLELS.end()) return nullptr;
  auto pen = Sheet(order, 1);
  pen->Box(0, 0, 1, 1).Paint(Metal(static_cast<int>(parallel - PARALLELS.begin()), {0, 0}, {1, 1}));
  return pen;
}

template <CoverKind KIND, Form FORM = Form::Large>
static std::unique_ptr<Pen> Pack(const Order& order) {
  std::optional<CoverData> cover = order.Catalogue.Cover(KIND, order.Name);
  if (!cover) return nullptr;
  auto pen = Sheet(order, PACK_WIDTH);
  bool large = FORM == Form::Large && order.Width >= LEAST_LARGE_WIDTH;
  DrawPack(*pen, order.Name, *cover, large);
  if (!order.Opaque) pen->Box(0, 0, PACK_WIDTH, PACK_HEIGHT, PACK_RADIUS).CutOut();
  return pen;
}

static std::unique_ptr<Pen> Product(const Order& order) {
  std::optional<CoverData> cover = order.Catalogue.Cover(CoverKind::Product, order.Name);
  // A product without coins and gems is drawn as a pack. An unknown one goes the same way, and
  // Pack then finds no cover either and gives nothing.
  if (!cover || cover->Coins + cover->Gems == 0) return Pack<CoverKind::Product>(order);
  auto pen = Sheet(order, PACK_WIDTH);
  DrawHeap(*pen, *cover);
  return pen;
}

static std::unique_ptr<Pen> Trophy(const Order& order) {
  // The cover only proves that the trophy exists: its looks come from the name alone.
  if (!order.Catalogue.Cover(CoverKind::Trophy, order.Name)) return nullptr;
  auto pen = Sheet(order, TROPHY_SIZE);
  DrawTrophy(*pen, order.Name);
  return pen;
}

enum class Ground { Dark, Light };

// The ground is what the badge will lie on, and tells DrawBadge which of two looks to take.
template <CoverKind KIND, Ground GROUND = Ground::Dark>
static std::unique_ptr<Pen> Badge(const Order& order) {
  std::optional<CoverData> cover = order.Catalogue.Cover(KIND, order.Name);
  if (!cover) return nullptr;
  auto pen = Sheet(order, BADGE_SIZE);
  DrawBadge(*pen, *cover, GROUND == Ground::Light);
  return pen;
}

template <CoverKind KIND>
static std::unique_ptr<Pen> Picture(const Order& order) {
  std::optional<CoverData> cover = order.Catalogue.Cover(KIND, order.Name);
  if (!cover) return nullptr;
  auto pen = Sheet(order, 1);
  // The sheet is one unit wide, so its height has to be passed along for the picture to fill it.
  DrawPicture(*pen, order.Name, *cover, Height(order));
  return pen;
}

template <CoverKind KIND>
static std::unique_ptr<Pen> Banner(const Order& order) {
  std::optional<CoverData> cover = order.Catalogue.Cover(KIND, order.Name);
  if (!cover) return nullptr;
  std::vector<FaceData> cards;
  // Cards that the catalogue doesn't know are left out, and the banner is drawn with those that
  // remain, or with none.
  for (const std::string& name : cover->Cards)
    if (std::optional<FaceData> face = order.Catalogue.Face(name)) cards.push_back(*face);
  auto pen = Sheet(order, 1);
  DrawBanner(*pen, order.Name, *cover, cards, Height(order),
             KIND == CoverKind::Set ? BannerStyle::Header : BannerStyle::BesideText);
  return pen;
}

// An address may fit two of these lines: the first one holds.
static constexpr auto FRONT = Side::Front, BACK = Side::Back;
static constexpr auto SMALL = Form::Small, LARGE = Form::Large;
// Longer endings and beginnings must stand before the shorter ones that they contain. Were ".png"
// before "_lg.png" among the avatars, NAME_lg.png would be taken for the small picture of a
// document called NAME_lg.
static constexpr AssetKind KINDS[] = {
    {"images/players", "", "_head.jpg", 312, 434, Card<FRONT, SMALL>},
    {"images/players", "", "_lg.jpg", 736, 1024, Card<FRONT, LARGE>},
    {"images/players", "", "_head_b.jpg", 312, 434, Card<BACK, SMALL>},
    {"images/players", "", "_lg_b.jpg", 736, 1024, Card<BACK, LARGE>},
    {"images/players", "", "_fdc_s.png", 312, 434, Card<FRONT, SMALL>},
    {"images/players", "", "_fdc.png", 736, 1024, Card<FRONT, LARGE>},
    {"images/players", "", "_bdc_s.png", 312, 434, Card<BACK, SMALL>},
    {"images/players", "", "_bdc.png", 736, 1024, Card<BACK, LARGE>},
    {"images/players", "", "_mbg.jpg", 736, 1024, Card<FRONT, LARGE, GroundLayer>},
    {"images/players", "", "_mbg.png", 736, 1024, Card<FRONT, LARGE, GroundLayer>},
    {"images/players", "", "_mfg.png", 736, 1024, Card<FRONT, LARGE, MotifLayer>},
    {"images/players", "", "_mf.png", 736, 1024, Card<FRONT, LARGE, LetteringLayer>},
    {"images/team", "logo-color-lightbg-small-", ".png", 96, 96, Badge<CoverKind::Team, Ground::Light>},
    {"images/team", "logo-color-lightbg-", ".png", 256, 256, Badge<CoverKind::Team, Ground::Light>},
    {"images/team", "logo-color-small-", ".png", 96, 96, Badge<CoverKind::Team>},
    {"images/team", "logo-color-", ".png", 256, 256, Badge<CoverKind::Team>},
    {"images/league", "logo-color-", ".png", 256, 256, Badge<CoverKind::League>},
    {"images/designations/primary", "", ".png", 96, 96, Badge<CoverKind::Designation>},
    {"images/designations/secondary", "", ".png", 96, 96, Badge<CoverKind::Designation, Ground::Light>},
    {"images/packs", "", "-s-iphone@2x.png", 640, 960, Pack<CoverKind::Pack>},
    {"images/packs", "", "-m-iphone@2x.png", 960, 1440, Pack<CoverKind::Pack>},
    {"images/packs", "", ".jpg", 640, 960, Pack<CoverKind::Pack>},
    {"images/awards", "", "-l@2x.png", 512, 512, Trophy},
    {"images/awards", "", "-s@2x.png", 208, 208, Trophy},
    {"images/store/products", "", ".png", 208, 312, Product},
    {"images/sets", "", ".png", 1080, 576, Banner<CoverKind::Set>},
    {"images/avatars", "", "_lg.png", 512, 512, Picture<CoverKind::Avatar>},
    {"images/avatars", "", ".png", 128, 128, Picture<CoverKind::Avatar>},
    {"images/news", "", ".jpg", 1024, 512, Picture<CoverKind::News>},
    {"images/news", "", ".png", 1024, 512, Picture<CoverKind::News>},
    {"images/campaigns", "", ".jpg", 984, 568, Banner<CoverKind::Campaign>},
    {"images/campaigns", "", ".png", 984, 568, Banner<CoverKind::Campaign>},
    {"images/collectibles/vfx/mask", "", ".jpg", 368, 512, Mask},
    {"images/vfx/image_sampler", "", ".jpg", 256, 256, Sampler},
};

// The width that a query asks for, or the usual one; 0 if it can't be read.
static int ReadWidth(std::string_view query, int usual) {
  static constexpr std::string_view KEY = "width=";
  // The first part that begins with the key decides, and later ones are not looked at.
  for (auto part : std::views::split(query, '&')) {
    std::string_view text(part.begin(), part.end());
    if (!text.starts_with(KEY)) continue;
    text.remove_prefix(KEY.size());
    int width = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), width);
    // The number must fill the whole value: "156" is read, while "156px", an empty value and one
    // too large for an int give 0. A negative number passes here and is refused by DrawAsset as
    // too small.
    return error == std::errc() && end == text.data() + text.size() ? width : 0;
  }
  return usual;
}

static const AssetKind* FindKind(std::string_view folder, std::string_view file) {
  auto kind = std::ranges::find_if(KINDS, [&](const AssetKind& kind) {
    // The file must be longer than prefix and suffix together. This rules out an empty name, and
    // an overlap of the two, for which the length of the name in DrawAsset would fall below zero
    // and wrap around.
    return folder == kind.Folder && file.size() > kind.Prefix.size() + kind.Suffix.size() &&
           file.starts_with(kind.Prefix) && file.ends_with(kind.Suffix);
  });
  return kind == std::end(KINDS) ? nullptr : kind;
}

// Films have one fixed size: DrawAsset turns to them before it reads the query, so a width has no
// effect on them.
static std::optional<AssetFile> Film(const ArtCatalogue& catalogue, const std::string& file) {
  static constexpr std::string_view SUFFIX = "_sd.mp4";
  static constexpr int WIDTH = 460, HEIGHT = 640;
  if (!file.ends_with(SUFFIX)) return {};
  std::optional<FaceData> face = catalogue.Face(file.substr(0, file.size() - SUFFIX.size()));
  if (!face) return {};
  return AssetFile{"video/mp4", DrawCardClip(*face, WIDTH, HEIGHT)};
}

static std::optional<AssetFile> NewsFilm(const ArtCatalogue& catalogue, const std::string& file) {
  static constexpr std::string_view SUFFIX = ".mp4";
  if (!file.ends_with(SUFFIX)) return {};
  const std::string name = file.substr(0, file.size() - SUFFIX.size());
  // The name serves twice, to find the cover and as an argument of the drawing, as it does for the
  // still picture of the same news.
  std::optional<CoverData> cover = catalogue.Cover(CoverKind::News, name);
  if (!cover) return {};
  return AssetFile{"video/mp4", DrawNewsClip(name, *cover)};
}

std::optional<AssetFile> DrawAsset(const ArtCatalogue& catalogue, std::string_view target) {
  // Without a question mark find gives npos, so the path is the whole target and the query stays
  // empty.
  std::string_view query, path = target.substr(0, target.find('?'));
  if (path.size() < target.size()) query = target.substr(path.size() + 1);
  if (path.starts_with('/')) path.remove_prefix(1);
  size_t slash = path.rfind('/');
  if (slash == path.npos) return {};

  // Only the last part is unescaped, and only after the split, so an escaped slash in a name
  // doesn't count as a border between folders. The folder is compared as it came.
  std::string file = Engine::UnescapeUrl(path.substr(slash + 1));
  if (path == "videos/ads/spot.mp4") return AssetFile{"video/mp4", GetAdClip()};
  if (path.substr(0, slash) == "videos/players") return Film(catalogue, file);
  if (path.substr(0, slash) == "videos/news") return NewsFilm(catalogue, file);
  const AssetKind* kind = FindKind(path.substr(0, slash), file);
  if (!kind) return {};
  int width = ReadWidth(query, kind->Width);
  if (width < LEAST_WIDTH || width > MOST_WIDTH) return {};

  // What lies between prefix and suffix is the name: "logo-color-small-NAME.png" has 25
  // characters, less 17 and 4 leaves 4.
  size_t length = file.size() - kind->Prefix.size() - kind->Suffix.size();
  bool opaque = kind->Suffix.ends_with(".jpg");
  // Half the usual width is added before dividing, which rounds the height to the nearest pixel: a
  // campaign of 984 by 568 at width 400 gets (227200 + 492) / 984 = 231, where plain division
  // would give 230.
  std::unique_ptr<Pen> pen = kind->Paint({.Catalogue = catalogue,
                                          .Name = file.substr(kind->Prefix.size(), length),
                                          .Width = width,
                                          .Height = (kind->Height * width + kind->Width / 2) / kind->Width,
                                          .Opaque = opaque});
  // Painters give null for a name that the catalogue or the table of parallels doesn't hold.
  if (!pen) return {};
  return opaque ? AssetFile{"image/jpeg", pen->Jpeg()} : AssetFile{"image/png", pen->Png()};
}

}  // namespace Sandbox
