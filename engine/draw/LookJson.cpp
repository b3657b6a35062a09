// How content writes what is drawn: shapes, shadows, icons, pictures and the style of texts.
#include <charconv>

#include "engine/base/records/FieldList.h"
#include "engine/device/Files.h"
#include "engine/draw/pictures/Sprite.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/draw/text/TextLayout.h"

namespace Engine {
RECORD(Gradient::Stop, FIELD(At, "at"), FIELD(Shade, "color"))
RECORD(Gradient, FIELD(Stops, "stops"), FIELD(From, "from"), FIELD(To, "to"), FIELD(Round, "round"))
RECORD(Shadow, FIELD(Fall, "fall"), FIELD(Blur, "blur"), FIELD(Shade, "color"))
RECORD(Shape, FIELD(Fill, "fill"), FIELD(Radius, "radius"), FIELD(Border, "border"), FIELD(Line, "line"),
       FIELD(Under, "shadow"), FIELD(Blend, "gradient"))
RECORD(Edges, FIELD(Left, "left"), FIELD(Bottom, "bottom"), FIELD(Right, "right"), FIELD(Top, "top"))
RECORD(TextStyle, FIELD(Family, "font"), FIELD(Size, "size"), FIELD(Line, "line"), FIELD(Weight, "weight"),
       FIELD(Tracking, "tracking"), FIELD(Italic, "italic"), FIELD(Tabular, "tabular"))

// Reads a shadow or a text style that is written out in braces, or named in the theme.
template <class T>
static void ReadNamed(T& value, std::string_view kind, const Json& json, Reading& reading) {
  // Where nothing is found, the value stays as it was. Something found that isn't an object, such
  // as a number, is reported and leaves the value alone too.
  const Json* found = reading.Named(kind, json);
  if (found && !found->is_object()) reading.ExpectedName(kind, *found);
  if (found && found->is_object()) TableOf<T>().Read(&value, found->get_object(), reading);
}

void ReadValue(Shadow& value, const Json& json, Reading& reading) {
  ReadNamed(value, "shadow", json, reading);
}
// The value doesn't remember its name in the theme, so it is written out field by field.
void WriteValue(const Shadow& value, Json& json) {
  TableOf<Shadow>().Write(&value, json);
}

void ReadValue(TextStyle& value, const Json& json, Reading& reading) {
  ReadNamed(value, "type", json, reading);
}
void WriteValue(const TextStyle& value, Json& json) {
  TableOf<TextStyle>().Write(&value, json);
}

static std::optional<Icon> ParseIcon(const Json& json) {
  if (!json.is_string()) return std::nullopt;
  const std::string_view digits(json.get_string());
  std::uint32_t code = 0;
  // Bare hexadecimal digits: "E5CD" becomes 58829. All of the text must be used up, so "0xE5CD"
  // fails, as reading stops at the x. Empty text and numbers beyond 32 bits fail as well.
  const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), code, 16);
  if (error != std::errc() || end != digits.data() + digits.size()) return std::nullopt;
  return Icon{code};
}

void ReadValue(Icon& value, const Json& json, Reading& reading) {
  // The theme is asked first, since a name like "face" would also pass as hexadecimal digits. Only
  // a text that the theme doesn't know is read as digits itself.
  const Json* named = json.is_string() && !json.get_string().empty()
                          ? reading.FindInTheme("icon", json.get_string())
                          : nullptr;
  const auto icon = ParseIcon(named ? *named : json);
  if (icon)
    value = *icon;
  else
    reading.ExpectedName("icon", json);
}
// Written as digits that ParseIcon can read back, 58829 as "E5CD". A name from the theme isn't
// kept.
void WriteValue(const Icon& value, Json& json) {
  json = fmt::format("{:X}", std::uint32_t(value.CodePoint));
}

// Both parameters are taken by value, so that the coroutine owns them while it waits: the caller
// may have let go of the texture by then.
static Task<> ReadInto(std::shared_ptr<Texture> texture, std::string bytes) {
  if (!co_await texture->Replace(std::move(bytes)))
    Log(LogLevel::Error,
        fmt::format(
            "The picture {} is damaged, or of a kind that can't be read. Save it anew, as PNG, JPEG or WebP",
            texture->Name));
}

static std::shared_ptr<Texture> FindPicture(const std::string& path) {
  // Weak pointers let everyone who names the same path share one texture without keeping it alive.
  // Once its last owner is gone, the next reader loads the file again.
  static std::map<std::string, std::weak_ptr<Texture>> known;
  std::weak_ptr<Texture>& entry = known[path];
  if (auto texture = entry.lock()) return texture;
  // A failed read leaves the entry empty, so the next call tries the file again.
  const auto bytes = Files::Read(Files::GetContentFolder() / path);
  if (!bytes) return nullptr;
  // The texture is handed out at size 0 by 0 and gets its picture when ReadInto is done, so
  // whoever takes it must cope with an empty one at first.
  auto texture = Texture::Make(0, 0);
  texture->Name = path;
  Forget(ReadInto(texture, *bytes));
  entry = texture;
  return texture;
}

// A text that can't be read or a file that isn't there leaves the value as it was.
void ReadValue(std::shared_ptr<Texture>& value, const Json& json, Reading& reading) {
  std::string path;
  if (!ReadText(path, json, reading)) return;
  if (!Files::Has(Files::GetContentFolder() / path))
    return reading.Expected("a picture's file under content/", json);
  value = FindPicture(path);
}
void WriteValue(const std::shared_ptr<Texture>& value, Json& json) {
  json = value ? Json(value->Name) : Json(nullptr);
}

namespace {
struct CutoutData {
  std::shared_ptr<Texture> Picture;
  std::vector<double> Part;  // its corner and size, in pixels
  Edges Borders;
};
}  // namespace
RECORD(CutoutData, FIELD(Picture, "picture"), FIELD(Part, "part"), FIELD(Borders, "borders"))

static Sprite ReadCutout(const Json& json, Reading& reading) {
  CutoutData data;
  TableOf<CutoutData>().Read(&data, json.get_object(), reading);
  const std::vector<double>& part = data.Part;
  // An absent part is fine and gives the default box. One with another count, like [0, 0, 16], is
  // reported and then treated as if it were absent.
  if (!part.empty() && part.size() != 4) reading.Report("'part' takes x, y, width and height");
  const Box box = part.size() == 4 ? Box{part[0], part[1], part[2], part[3]} : Box{};
  return data.Picture ? Sprite(data.Picture, box, data.Borders) : Sprite();
}

void ReadValue(Sprite& value, const Json& json, Reading& reading) {
  // The form decides the kind: "check" is an icon, "pictures/check.png" a file, an object with
  // "picture" a cutout, and whatever else is read as a shape. An icon's name in the theme can't
  // hold a dot, therefore, as it would be taken for a file.
  if (json.is_string()) {
    const std::string_view name(json.get_string());
    // The name of a file has an ending, that of an icon in the theme has none.
    if (name.find('.') == name.npos) {
      Icon icon;
      // A name that leads to no icon is reported in there, and the sprite gets a default Icon.
      ReadValue(icon, json, reading);
      value = icon;
    } else {
      std::shared_ptr<Texture> texture;
      ReadValue(texture, json, reading);
      value = texture ? Sprite(texture) : Sprite();
    }
  } else if (json.is_object() && json.get_object().contains("picture")) {
    value = ReadCutout(json, reading);
  } else {
    Shape shape;
    Codec<Shape>::Read(shape, json, reading);
    value = shape;
  }
}
void WriteValue(const Sprite& value, Json& json) {
  // Null remains when the content is none of the kinds below. At most one of them matches, as a
  // variant holds one thing at a time.
  json = nullptr;
  if (const auto* icon = std::get_if<Icon>(&value.GetContent())) WriteValue(*icon, json);
  if (const auto* cutout = std::get_if<Cutout>(&value.GetContent())) WriteValue(cutout->Source, json);
  if (const auto* shape = std::get_if<std::shared_ptr<const Shape>>(&value.GetContent()))
    Codec<Shape>::Write(**shape, json);
}
}  // namespace Engine
