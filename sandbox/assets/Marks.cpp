// Marks: simple shapes that stay readable at twenty pixels.
#include "sandbox/assets/Marks.h"

#include <unicode/unistr.h>

#include "sandbox/assets/Chance.h"

namespace Sandbox {

// Lays badge shapes around 0,0 in a space about 100 units wide, which callers scale to their size.
// LayMark leaves just the path, so DrawMark can fill it and DrawTrophy can also clip with it.
// DrawMark picks the shape by lot from the name, so a name keeps its shape, and writes the first
// letter last, on top of the fill.
void LayMark(Pen& pen, int shape) {
  switch (shape) {
    case 0:
      pen.Disc({0, 0}, 50);
      return;
    case 1:
      pen.Box(-46, -46, 92, 92, 20);
      return;
    case 2:
      pen.Polygon({{0, -53}, {46, -26.5}, {46, 26.5}, {0, 53}, {-46, 26.5}, {-46, -26.5}});
      return;
    case 3:
      pen.Polygon({{0, -58}, {58, 0}, {0, 58}, {-58, 0}});
      return;
    case 4:
      pen.Box(-45, -50, 90, 57.5).Sector({0, 7.5}, 45, 0, 0.5);
      return;
    default:
      pen.Sector({0, 0}, 50, 0.5, 1).Box(-50, 0, 100, 50);
      return;
  }
}

static std::string FirstLetter(const std::string& name) {
  icu::UnicodeString text = icu::UnicodeString::fromUTF8(name);
  std::string letter;
  // moveIndex32 steps over a whole code point, so a surrogate pair isn't split; an empty name
  // gives no letter.
  text.tempSubString(0, text.moveIndex32(0, 1)).toUpper().toUTF8String(letter);
  return letter;
}

void DrawMark(Pen& pen, Point centre, double size, const std::string& name, const Fill& fill,
              const Fill& letter) {
  Pen::Frame frame(pen);
  pen.Move(centre);
  pen.Scale(size / 100);
  LayMark(pen, Chance(name).Pick("mark", MARK_SHAPES));
  pen.Paint(fill);
  pen.WriteCentred(FirstLetter(name), {0, 21.5}, {60, 800}, letter);
}

void DrawAppMark(Pen& pen, Point centre, double size, const Fill& body, const Fill& beak) {
  Pen::Frame frame(pen);
  pen.Move({centre.X - size, centre.Y - size});
  pen.Scale(size);
  pen.Sector({1, 1}, 1, 0.5, 0.75).Sector({0, 1}, 1, 0, 0.25).Paint(body);
  pen.Polygon({{1, 0}, {2, 1}, {1, 1}}).Paint(beak);
}

}  // namespace Sandbox
