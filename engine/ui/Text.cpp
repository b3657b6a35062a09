/*
 * Turns a Wording into words on a canvas. SetWording() keeps the wording and hands the finished
 * string to Say(), and TermFollower calls Say() again for texts with a term when the language
 * changes. Changes of words or style end in the TextLayout and then in ContentChanged(), which may
 * ask for room as well as a repaint. The layout holds no lasting place: GetLayout() gives it the
 * present area before it is drawn or searched for links.
 */
#include "engine/ui/Text.h"

#include "engine/base/Singleton.h"
#include "engine/base/text/Terms.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Theme.h"
#include "engine/ui/layout/Rectangle.h"

namespace Engine {
namespace {
// Reads the name of a text type from content, and reports an unknown one where it is written.
template <class Self>
struct TypeItem {
  using Plain = PropertyItem<Self, &Self::GetType, &Self::SetType, "Type">;
  static FieldTable::Item Make() {
    // Copies the plain property's kind and swaps its reader alone, so a name that Named() refuses
    // leaves the type as it was. It is static because the item keeps its address.
    static constexpr ValueKind KIND = [] {
      ValueKind kind = Plain::KIND;
      kind.read = [](void* owner, const Json& json, Reading& reading) {
        if (reading.Named("type", json)) Plain::Read(owner, json, reading);
      };
      return kind;
    }();
    return {.name = "type", .kind = &KIND};
  }
};
}  // namespace

COMPONENT(Text, PropertyItem<Self, &Self::GetWording, &Self::SetWording, "Text">, TypeItem<Self>,
          PROPERTY(Style), PROPERTY(Font), PROPERTY(Size), PROPERTY(Line), PROPERTY(Weight),
          PROPERTY(Tracking), FLAG(Italic), PROPERTY(Align), PROPERTY(Wrap), PROPERTY(MostLines),
          PROPERTY(Overflow), PROPERTY(Markup), PROPERTY(CornerColors), METHOD(SetText), BASE(Visual))

// Translates all texts that show a term when the language changes, with one listener for thousands of them.
class TermFollower : public Singleton<TermFollower> {
 public:
  TermFollower() { Listen(Terms::LanguageChanged, &TermFollower::Translate); }
  static inline std::unordered_set<Text*> Texts;

 private:
  void Translate() {
    // Say() leaves the set alone while it is walked, and the wording too, so the next language
    // starts from the same term.
    for (Text* text : Texts) text->Say(Terms::Finished(text->wording.Term, text->wording.Arguments));
  }
};

// The set holds bare pointers, so a text has to leave it before it is gone.
Text::~Text() {
  TermFollower::Texts.erase(this);
}

void Text::SetWording(Wording value) {
  wording = std::move(value);
  if (wording.Term.empty()) {
    TermFollower::Texts.erase(this);
    Say(wording.Text);
  } else {
    // Creates the listener with the first term; without it the set would fill up but never be
    // translated.
    TermFollower::Instance();
    TermFollower::Texts.insert(this);
    Say(Terms::Finished(wording.Term, wording.Arguments));
  }
}

void Text::Say(std::string text) {
  // Equal words cost neither layout nor repaint, as when a term reads the same in both languages.
  if (text == GetText()) return;
  layout.SetText(std::move(text));
  ContentChanged();
}

void Text::SetType(const std::string& name) {
  if (type == name) return;
  const auto read = [](const std::string& type) { return type.empty() ? TextStyle() : Theme::GetType(type); };
  const TextStyle before = read(type), named = read(name);
  type = name;
  // Parts of the style that were set apart from the type stay, so that content may name both in any order.
  TextStyle style = GetStyle();
  const auto follow = [&](auto member) {
    // A member follows the new type only while it equals the old one's. If the old type has size
    // 16 and the new one 24, a size of 16 becomes 24, but a size of 20 stays. With no type before,
    // the default TextStyle is what counts as untouched.
    if (style.*member == before.*member) style.*member = named.*member;
  };
  follow(&TextStyle::Family);
  follow(&TextStyle::Size);
  follow(&TextStyle::Line);
  follow(&TextStyle::Weight);
  follow(&TextStyle::Tracking);
  SetStyle(style);
}

void Text::SetStyle(const TextStyle& value) {
  if (value == GetStyle()) return;
  layout.SetStyle(value);
  ContentChanged();
}

void Text::SetCornerColors(const Corners& value) {
  if (corners == value) return;
  corners = value;
  Redraw();
}

// Text wraps at this width even in a wider room, since longer lines are hard to read.
static double LineWidth(const TextStyle& style, double room) {
  static constexpr double WIDEST = 640;
  return style.Wrap ? std::min(room, WIDEST) : room;
}

Vector2 Text::GetPreferredSize() const {
  // Zero stands for unwrapped: the layout is then measured at its natural size, as it is when
  // there is no width yet.
  const double width = GetWrap() ? LineWidth(GetStyle(), GetArea().Width) : 0;
  return width > 0 ? layout.GetSize(width) : layout.GetSize();
}

const TextLayout& Text::GetLayout() {
  Box area = GetArea();
  const double width = LineWidth(GetStyle(), area.Width);
  // Places the narrowed column by its alignment. In an area 1000 wide, wrapped text takes 640, and
  // a share of 0.5 moves it right by half of the other 360, which is 180.
  area.X += (area.Width - width) * ShareBefore(GetAlign()).X;
  area.Width = width;
  layout.SetArea(area);
  return layout;
}

std::string Text::LinkAt(Vector2 pixel) {
  const Rectangle* rectangle = Rectangle::Of(*GetObject());
  return rectangle ? GetLayout().LinkAt(rectangle->FromScreen(pixel)) : "";
}

std::optional<Needs> Text::Measure(Axis axis) {
  if (axis == Axis::X) {
    const double width = LineWidth(GetStyle(), layout.GetSize().X);
    const bool isWhole = GetOverflow() == Overflow::Spill && !GetWrap();  // it can't be made shorter
    return Needs{isWhole ? width : 0, width};
  }
  const Rectangle* rectangle = Rectangle::Of(*GetObject());
  // Wrapped height depends on the width, so this relies on the X axis being settled first.
  const double height = layout.GetSize(LineWidth(GetStyle(), rectangle->GetPresentLength(Axis::X))).Y;
  return Needs{height, height};
}

void Text::Draw(Painter& painter) {
  // Noted for IsStale(), which has the text painted again once the names used by tags have
  // changed.
  drawnNames = MarkupNamesVersion();
  const Color color = GetColor();
  // The corners are stored from lower left by way of upper left, but passed on by way of lower
  // right, hence 0, 3, 2, 1.
  GetLayout().Draw(painter,
                   Tint(corners[0] * color, corners[3] * color, corners[2] * color, corners[1] * color));
}

bool Text::IsStale() const {
  return GetStyle().Markup != Markup::None && drawnNames != MarkupNamesVersion();
}

void ReadValue(Wording& value, const Json& json, Reading& reading) {
  // Clears what was there, so that a term and a plain text never stand side by side. An unknown
  // term is reported but kept.
  value = {};
  const Json* term = json.is_object() ? json.get_object().if_contains("term") : nullptr;
  if (!term) {
    ReadText(value.Text, json, reading);
  } else if (ReadText(value.Term, *term, reading) && !Terms::Has(value.Term)) {
    reading.Report("there is no term '" + value.Term + "' in content/texts/");
  }
}
// Arguments aren't written, nor does ReadValue() read them: only code can set them.
void WriteValue(const Wording& value, Json& json) {
  if (value.Term.empty())
    json = value.Text;
  else
    json = {{"term", value.Term}};
}
}  // namespace Engine
