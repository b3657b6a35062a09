/*
 * Lays out a marked-up text with Pango and answers where its letters, lines and links are. Find
 * shares finished blocks. The constructor reads the tags, shapes the text in parts, places the
 * lines and groups them into inks, in this order, since each step uses the one before. Offsets are
 * bytes in the text without its tags, and a line's Offset leads from its layout's own indices to
 * these. Heights count upwards, so lines below the top at 0 have negative places.
 */
#include "engine/draw/text/TextBlock.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>

#include "engine/draw/text/Font.h"
#include "engine/draw/text/TextInk.h"

namespace Engine {
namespace {
// Nobody reads further in one line, and what is cut off anyway needn't be shaped.
constexpr std::size_t LONGEST_CUT_LINE = 4096;
// Texts are shaped in parts: long ones with many tags or no spaces take longer than in proportion.
constexpr std::size_t LONGEST_PART = 2048;
constexpr double USUAL_LINE = 1.4;
constexpr double INK_HEIGHT = 240;
constexpr int INKS_KEPT = 24;

int ToPango(double units) {
  // The clamp keeps the product within an int: a million units times 1024 is about half of its
  // range.
  return int(std::lround(std::clamp(units, -1e6, 1e6) * PANGO_SCALE));
}

std::string Readable(const std::string& text) {
  // Pango expects valid UTF-8. The repair comes before the tags are read, so that spans and
  // offsets refer to the repaired bytes.
  if (g_utf8_validate(text.data(), gssize(text.size()), nullptr)) return text;
  char* valid = g_utf8_make_valid(text.data(), gssize(text.size()));
  std::string result = valid;
  g_free(valid);
  return result;
}

void Add(PangoAttrList* list, PangoAttribute* attribute, std::size_t begin = 0, std::size_t end = G_MAXUINT) {
  attribute->start_index = guint(begin);
  attribute->end_index = guint(std::min<std::size_t>(end, G_MAXUINT));
  // The list takes over the attribute, so callers don't free it.
  pango_attr_list_insert(list, attribute);
}

// Bold must stand out from text that is heavy already: 400 becomes 700, but 700 becomes 900.
int Bolder(int weight) {
  return weight < 600 ? 700 : 900;
}

double LengthOf(const std::optional<MarkedText::Length>& length, double whole, double usual) {
  // With a whole of 20, "80%" gives 16, and a length of 5 units gives 5.
  return length ? length->Units + length->Share * whole : usual;
}
double SizeOf(const MarkedText::Style& look, const TextStyle& style) {
  return std::clamp(LengthOf(look.Size, style.Size, style.Size), 1., 1000.);
}

void Cut(std::string& text, std::size_t most) {
  // Beyond this check text[most] exists. The loop then steps back over continuation bytes, so that
  // no letter is split.
  if (text.size() <= most) return;
  while ((text[most] & 0xC0) == 0x80) --most;
  text.resize(most);
}

// Answers where this part ends: at the end of the text or of a paragraph, or else between two letters.
std::size_t EndOfPart(const std::string& text, std::size_t from) {
  if (text.size() - from <= LONGEST_PART) return text.size();
  std::size_t end = from + LONGEST_PART;
  // The search includes the last byte of the part, and the break stays with the paragraph that it
  // ends.
  const std::size_t paragraph = text.rfind('\n', end - 1);
  if (paragraph != text.npos && paragraph > from) return paragraph + 1;
  while ((text[end] & 0xC0) == 0x80) --end;
  return end;
}

// Line breaks become spaces, so that every byte of the text stays where it was.
std::string OneLine(std::string text) {
  Cut(text, LONGEST_CUT_LINE);
  std::ranges::replace(text, '\n', ' ');
  std::ranges::replace(text, '\r', ' ');
  return text;
}

int NamesFor(const TextStyle& style) {
  // Texts without markup get a fixed number, so a change of names doesn't make them outdated.
  return style.Markup == Markup::None ? 0 : MarkupNamesVersion();
}

// Names belongs to the key so that blocks read with earlier names are no longer found.
struct Key {
  std::string Text;
  TextStyle Style;
  double Width;
  int Names;
  bool operator==(const Key&) const = default;
};
// Hashes only some of the fields. Keys that differ in others share a bucket, and the comparison
// tells them apart.
struct KeyHash {
  std::size_t operator()(const Key& key) const {
    std::size_t hash = std::hash<std::string>()(key.Text);
    for (double part : {key.Style.Size, double(key.Style.Weight), key.Width})
      hash = hash * 31 + std::hash<double>()(part);
    return hash;
  }
};
}  // namespace

bool TextBlock::Run::HasOwnColors() const {
  return Look->Ink || Font::IsColored(Shaped->item->analysis.font);
}

std::shared_ptr<const TextBlock> TextBlock::Find(const std::string& text, const TextStyle& style,
                                                 double width) {
  using Known = std::unordered_map<Key, std::shared_ptr<const TextBlock>, KeyHash>;
  constexpr std::size_t FEW = 256;
  // The map is deliberately not destroyed, so its blocks release no layouts while the program's
  // statics are torn down.
  static Known& known = *new Known;
  static std::size_t most = FEW;

  Key key{text, style, width, NamesFor(style)};
  if (const auto found = known.find(key); found != known.end()) return found->second;
  // Texts that nobody shows are kept for a while, since most of them soon come back.
  if (known.size() >= most) {
    // A count of 1 means that only this map holds the block. If 300 are still in use, the next
    // sweep waits for 600, so sweeps stay rare as the map grows.
    std::erase_if(known, [](const auto& entry) { return entry.second.use_count() == 1; });
    most = std::max(FEW, known.size() * 2);
  }
  return known[std::move(key)] = std::make_shared<TextBlock>(text, style, width);
}

TextBlock::TextBlock(const std::string& text, const TextStyle& style, double width)
    : marked(ReadMarkup(Readable(text), style.Markup)), style(style), names(NamesFor(style)) {
  Font::Check(style.Family);
  // Only the member is changed. The parameter of the same name keeps the value that the caller
  // gave.
  if (style.Line <= 0) this->style.Line = style.Size * USUAL_LINE;
  const bool cuts = style.Overflow != Overflow::Spill, bounded = width != ANY_WIDTH;
  const auto most = std::size_t(std::max(style.MostLines, 0));
  // Bounds the work before shaping: with three lines at most, 12288 bytes are kept. 0 lines means
  // no limit.
  if (cuts && most > 0) Cut(marked.Text, most * LONGEST_CUT_LINE);
  // Without a width there is nothing to fit. With one, wrapping goes before the ellipsis, and text
  // that may spill runs on freely.
  AddAllLines(!bounded ? Fit::Any : style.Wrap ? Fit::Wrap : cuts ? Fit::Ellipsis : Fit::Any, width);
  if (cuts && most > 0 && lines.size() > most) {
    // The last line takes all of the text that is left over, and is cut off at its end. Blank lines before it
    // would indent it.
    const std::size_t from =
        std::min(marked.Text.find_first_not_of("\r\n", lines[most - 1].Begin), marked.Text.size());
    // This drops the line that `from` was read from, so it can't come earlier. With a limit of 2
    // and five lines, the first stays and the second is laid out again from the rest.
    lines.resize(most - 1);
    AddLines(from, OneLine(marked.Text.substr(from)), bounded ? Fit::Ellipsis : Fit::Any, width);
  }
  Place();
  AddInks();
}

TextBlock::~TextBlock() {
  // The lines point into these layouts, so they must live as long as the block.
  for (PangoLayout* layout : layouts) g_object_unref(layout);
}

bool TextBlock::IsCurrent() const {
  return names == NamesFor(style);
}

void TextBlock::AddAllLines(Fit fit, double width) {
  for (std::size_t from = 0;;) {
    const std::size_t end = EndOfPart(marked.Text, from);
    AddLines(from, std::string_view(marked.Text).substr(from, end - from), fit, width);
    if (end == marked.Text.size()) return;
    // The last line of a part may go on in the next part, so it is begun again there.
    const std::size_t last = lines.back().Begin;
    // A part ending in a line break has an empty last line at its end, which is dropped and begun
    // again too. A part of just one line is kept and the next starts behind it, as going back to
    // its beginning would repeat forever.
    if (last > from) lines.pop_back();
    from = last > from ? last : end;
  }
}

void TextBlock::AddLines(std::size_t from, std::string_view text, Fit fit, double width) {
  PangoLayout* layout = layouts.emplace_back(pango_layout_new(Font::Context()));
  PangoFontDescription* font = pango_font_description_new();
  pango_font_description_set_family(font, style.Family.c_str());
  pango_font_description_set_weight(font, PangoWeight(style.Weight));
  pango_font_description_set_style(font, style.Italic ? PANGO_STYLE_ITALIC : PANGO_STYLE_NORMAL);
  pango_font_description_set_absolute_size(font, ToPango(style.Size));
  pango_layout_set_font_description(layout, font);
  pango_font_description_free(font);

  // A negative width would mean no limit to Pango, hence the 0. The extra unit keeps a text that
  // just fits from breaking through rounding.
  if (fit != Fit::Any) pango_layout_set_width(layout, std::max(ToPango(width), 0) + 1);
  // Breaks between words, or within one that is wider than the line.
  if (fit == Fit::Wrap) pango_layout_set_wrap(layout, PANGO_WRAP_WORD_CHAR);
  // As no height is set, Pango gives each paragraph one line and shortens it there.
  if (fit == Fit::Ellipsis) pango_layout_set_ellipsize(layout, PANGO_ELLIPSIZE_END);
  PangoAttrList* attributes = Attributes(from, text.size());
  pango_layout_set_attributes(layout, attributes);
  pango_attr_list_unref(attributes);
  pango_layout_set_text(layout, text.data(), int(text.size()));
  // The lines are borrowed from the layout, which must not be changed after this.
  for (GSList* line = pango_layout_get_lines_readonly(layout); line; line = line->next) {
    auto* shaped = static_cast<PangoLayoutLine*>(line->data);
    lines.push_back({.Shaped = shaped, .Begin = from + shaped->start_index, .Offset = from});
  }
}

PangoAttrList* TextBlock::Attributes(std::size_t from, std::size_t length) const {
  PangoAttrList* list = pango_attr_list_new();
  Add(list, pango_attr_insert_hyphens_new(false));
  if (style.Tabular) Add(list, pango_attr_font_features_new("tnum"));
  if (style.Tracking != 0) Add(list, pango_attr_letter_spacing_new(ToPango(style.Tracking)));

  const auto& spans = marked.Spans;
  // SpanAt gives -1 when the part begins before the first span.
  for (std::size_t i = std::max(SpanAt(from), 0); i < spans.size(); ++i) {
    const std::size_t end = i + 1 < spans.size() ? spans[i + 1].Begin : marked.Text.size();
    // Attributes count from the beginning of the part. For a part from 2048, a span from 2000 to
    // 2100 covers 0 to 52.
    const std::size_t begin = std::max(spans[i].Begin, from) - from, stop = end - from;
    // Spans are in order, so none of the later ones reaches this part either. After a cut some may
    // even begin behind the text.
    if (begin >= length) break;
    const MarkedText::Style& look = spans[i].Look;
    // This colour is never painted. It only keeps runs of different looks apart, which would otherwise join.
    Add(list, pango_attr_foreground_new(guint16(i), guint16(i >> 16), 0), begin, stop);
    if (look.Bold) Add(list, pango_attr_weight_new(PangoWeight(Bolder(style.Weight))), begin, stop);
    if (look.Italic) Add(list, pango_attr_style_new(PANGO_STYLE_ITALIC), begin, stop);
    if (look.Icon) {
      Font::Check(Font::ICONS);
      Add(list, pango_attr_family_new(Font::ICONS), begin, stop);
    }
    if (look.Size) Add(list, pango_attr_size_new_absolute(ToPango(SizeOf(look, style))), begin, stop);
  }
  return list;
}

void TextBlock::Place() {
  double top = 0;
  for (Line& line : lines) {
    double width = 0, height = 0, largest = 0;
    for (const Run& run : RunsOf(line)) {
      // Larger letters make the line higher in proportion, but smaller ones don't make it lower:
      // at twice the size it doubles, at half it stays.
      const double usual = std::max(1., run.Em / style.Size) * style.Line;
      width = run.X + run.Width;
      height = std::max(height, LengthOf(run.Look->Line, style.Line, usual));
      largest = std::max(largest, run.Em);
    }
    // A blank line has no runs and takes the style's own height and size.
    if (height <= 0) height = style.Line;
    if (largest <= 0) largest = style.Size;
    line.Area = {0, top - height, width, height};
    // Puts the middle of the capitals on the middle of the line. With a height of 28, a size of 20
    // and a middle of .35, the first baseline is at -14 - 7 = -21.
    line.Baseline = top - height / 2 - Font::MiddleOf(style.Family) * largest;
    size.X = std::max(size.X, width);
    top -= height;
  }
  size.Y = -top;
  // A second pass, because alignment needs the widest line. Lines are aligned to that and not to
  // the width asked for.
  for (Line& line : lines) line.Area.X = (size.X - line.Area.Width) * ShareBefore(style.Align).X;
}

void TextBlock::AddInks() {
  for (std::size_t first = 0; first < lines.size();) {
    // A group has at least one line, however high. Lines of 28 units go eight to a group, as nine
    // would take 252.
    std::size_t end = first + 1;
    while (end < lines.size() && lines[first].Area.Top() - lines[end].Area.Bottom() <= INK_HEIGHT) ++end;
    const std::span part(&lines[first], end - first);
    // A colored ink is made only for groups that need one, while each group gets a tinted one.
    if (std::ranges::any_of(part, [this](const Line& line) { return HasOwnColors(line); }))
      inks.push_back(std::make_unique<TextInk>(*this, first, part.size(), TextInk::Part::Colored));
    inks.push_back(std::make_unique<TextInk>(*this, first, part.size(), TextInk::Part::Tinted));
    first = end;
  }
}

void TextBlock::KeepNear(const TextInk& part) const {
  if (inks.size() <= INKS_KEPT) return;
  const auto at = std::ranges::find(inks, &part, [](const auto& ink) { return ink.get(); }) - inks.begin();
  // Inks up to INKS_KEPT places before or behind this one stay, so scrolling a little finds them
  // ready.
  for (std::ptrdiff_t i = 0; i < std::ssize(inks); ++i)
    if (std::abs(i - at) > INKS_KEPT) inks[i]->Forget();
}

bool TextBlock::HasOwnColors(const Line& line) const {
  // Markers count too, as their colour is set by the tag and not by the tint of the text.
  return std::ranges::any_of(RunsOf(line),
                             [](const Run& run) { return run.Look->Marker || run.HasOwnColors(); });
}

std::vector<TextBlock::Run> TextBlock::RunsOf(const Line& line) const {
  // Runs point to their look, so the plain one must be static to outlive this call. The others lie
  // in the block's spans.
  static constexpr MarkedText::Style PLAIN;
  std::vector<Run> runs;
  double x = 0;
  // Runs come in the order they are seen from left to right, so in right-to-left text their
  // offsets may fall while x grows.
  for (GSList* next = line.Shaped->runs; next; next = next->next) {
    const auto* shaped = static_cast<const PangoGlyphItem*>(next->data);
    const std::size_t begin = line.Offset + shaped->item->offset;
    const double width = FromPango(pango_glyph_string_get_width(shaped->glyphs));
    const int span = SpanAt(begin);
    const MarkedText::Style& look = span < 0 ? PLAIN : marked.Spans[span].Look;
    runs.push_back({shaped, begin, begin + shaped->item->length, x, width, SizeOf(look, style), &look});
    x += width;
  }
  return runs;
}

int TextBlock::SpanAt(std::size_t offset) const {
  // The last span that begins at or before the offset. With spans at 5 and 9, offset 4 gives -1, 5
  // gives 0 and 9 gives 1.
  return int(std::ranges::upper_bound(marked.Spans, offset, {}, &MarkedText::Span::Begin) -
             marked.Spans.begin()) -
         1;
}

const TextBlock::Line& TextBlock::LineWith(std::size_t offset) const {
  // An offset at a break belongs to the line that begins there.
  const auto next = std::ranges::upper_bound(lines, offset, {}, &Line::Begin);
  return next == lines.begin() ? lines.front() : *std::prev(next);
}

const TextBlock::Line& TextBlock::LineNear(double y) const {
  // Bottoms fall from line to line, so the first one at or below y is the hit. Points above the
  // text get the first line, those below it the last.
  const auto hit = std::ranges::find_if(lines, [y](const Line& line) { return y >= line.Area.Bottom(); });
  return hit == lines.end() ? lines.back() : *hit;
}

double TextBlock::CaretAt(const Line& line, std::size_t offset) const {
  int x = 0;
  // Asks for the leading edge of the letter, which is its right side in right-to-left text.
  pango_layout_line_index_to_x(line.Shaped, int(offset - line.Offset), false, &x);
  return line.Area.X + FromPango(x);
}

std::size_t TextBlock::OffsetAt(Vector2 point) const {
  const Line& line = LineNear(point.Y);
  int index = 0, trailing = 0;
  pango_layout_line_x_to_index(line.Shaped, ToPango(point.X - line.Area.X), &index, &trailing);
  const char* text = marked.Text.c_str() + line.Offset;
  // Pango answers with a letter's index and how many letters to go on from it, which is above 0
  // when the point is nearer to its far edge.
  const std::size_t offset = g_utf8_offset_to_pointer(text + index, trailing) - marked.Text.c_str();
  // Behind the last letter of a broken line stands the caret of the next one; stay before the space.
  const bool broken = &line != &lines.back() && offset == (&line + 1)->Begin && trailing > 0;
  return broken ? line.Offset + index : offset;
}

std::vector<Box> TextBlock::BoxesOf(std::size_t from, std::size_t to) const {
  std::vector<Box> boxes;
  for (const Line& line : lines) {
    for (const Run& run : RunsOf(line)) {
      // The range excludes `to`, so runs that merely touch it are left out.
      if (run.End <= from || run.Begin >= to) continue;
      const auto placeOf = [&](std::size_t offset) {
        int x = 0;
        pango_glyph_string_index_to_x(run.Shaped->glyphs, marked.Text.data() + run.Begin,
                                      int(run.End - run.Begin), &run.Shaped->item->analysis,
                                      int(offset - run.Begin), false, &x);
        return line.Area.X + run.X + FromPango(x);
      };
      // In right-to-left runs the later offset lies further left, so the two places are put in
      // order.
      const auto [left, right] =
          std::minmax({placeOf(std::max(from, run.Begin)), placeOf(std::min(to, run.End))});
      const Box box{left, line.Area.Y, right - left, line.Area.Height};
      // Runs that touch on the same line become one box, so a selection across different looks
      // shows no seams.
      const bool goesOn =
          !boxes.empty() && boxes.back().Y == box.Y && std::abs(boxes.back().Right() - left) < 0.01;
      if (goesOn)
        boxes.back().Width += box.Width;
      else
        boxes.push_back(box);
    }
  }
  return boxes;
}

std::string TextBlock::LinkAt(Vector2 point) const {
  for (const Line& line : lines) {
    if (!line.Area.Contains(point)) continue;
    for (const Run& run : RunsOf(line)) {
      const double x = point.X - line.Area.X - run.X;
      // The right edge is left out, so a point between two runs belongs to the second only.
      if (run.Look->Link >= 0 && x >= 0 && x < run.Width) return marked.Links[run.Look->Link];
    }
  }
  return {};
}
}  // namespace Engine
