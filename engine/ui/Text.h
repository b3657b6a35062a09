// Text: words on a canvas.
#pragma once
#include "engine/base/text/Format.h"
#include "engine/draw/text/TextLayout.h"
#include "engine/ui/Visual.h"

namespace Engine {
// What a text says: itself, or a term in the present language, filled in.
struct Wording {
  std::string Text;
  std::string Term;
  FormatArguments Arguments;
};
void ReadValue(Wording& value, const Json& json, Reading& reading);  // "…" or { "term": "Store/ADD" }
void WriteValue(const Wording& value, Json& json);

class Text : public Visual {
 public:
  ~Text() override;

  const std::string& GetText() const { return layout.GetText(); }
  void SetText(std::string value) { SetWording({std::move(value), "", {}}); }
  // A text that is set by its term follows the language. The arguments fill in {0}, {1}…
  template <class... Values>
  void SetTerm(std::string term, const Values&... arguments) {
    SetWording({"", std::move(term), {FormatArgument(arguments)...}});
  }
  const Wording& GetWording() const { return wording; }
  void SetWording(Wording value);

  // One of the theme's types, which sets font, size, line, weight and tracking at once. Values that were set
  // by themselves stay.
  const std::string& GetType() const { return type; }
  void SetType(const std::string& name);

  const TextStyle& GetStyle() const { return layout.GetStyle(); }
  void SetStyle(const TextStyle& value);
  const std::string& GetFont() const { return GetStyle().Family; }
  void SetFont(const std::string& value) { Change(&TextStyle::Family, value); }
  double GetSize() const { return GetStyle().Size; }
  void SetSize(double value) { Change(&TextStyle::Size, value); }
  double GetLine() const { return GetStyle().Line; }
  void SetLine(double value) { Change(&TextStyle::Line, value); }
  int GetWeight() const { return GetStyle().Weight; }
  void SetWeight(int value) { Change(&TextStyle::Weight, value); }
  double GetTracking() const { return GetStyle().Tracking; }
  void SetTracking(double value) { Change(&TextStyle::Tracking, value); }
  bool IsItalic() const { return GetStyle().Italic; }
  void SetItalic(bool value) { Change(&TextStyle::Italic, value); }
  Engine::Align GetAlign() const { return GetStyle().Align; }
  void SetAlign(Engine::Align value) { Change(&TextStyle::Align, value); }
  bool GetWrap() const { return GetStyle().Wrap; }
  void SetWrap(bool value) { Change(&TextStyle::Wrap, value); }
  int GetMostLines() const { return GetStyle().MostLines; }
  void SetMostLines(int value) { Change(&TextStyle::MostLines, value); }
  Engine::Overflow GetOverflow() const { return GetStyle().Overflow; }
  void SetOverflow(Engine::Overflow value) { Change(&TextStyle::Overflow, value); }
  Engine::Markup GetMarkup() const { return GetStyle().Markup; }
  void SetMarkup(Engine::Markup value) { Change(&TextStyle::Markup, value); }

  // These colours are multiplied into that of the text: lower left, upper left, upper right, lower right.
  using Corners = std::array<Color, 4>;
  const Corners& GetCornerColors() const { return corners; }
  void SetCornerColors(const Corners& value);

  // What the text needs, whatever room it has. If it wraps, it is as high as its present width makes it.
  Vector2 GetPreferredSize() const;
  // The id of the link under a pixel. Empty when there is none.
  std::string LinkAt(Vector2 pixel);

  // The text as it stands in its rectangle, for carets and selections.
  const TextLayout& GetLayout();

 protected:
  void Draw(Painter& painter) override;
  std::optional<Needs> Measure(Axis axis) override;
  bool IsStale() const override;

 private:
  friend class TermFollower;

  void Say(std::string text);
  template <class T>
  void Change(T TextStyle::* member, const std::type_identity_t<T>& value) {
    TextStyle style = GetStyle();
    style.*member = value;
    SetStyle(style);
  }

  TextLayout layout;
  Wording wording;
  std::string type;
  Corners corners{WHITE, WHITE, WHITE, WHITE};
  int drawnNames = 0;  // of the markup
};
}  // namespace Engine
