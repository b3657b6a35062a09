// WebSurface: what litehtml asks of whoever shows a page, answered with Pango and Cairo. For WebDocument
// alone. All borders are solid.
#pragma once
#include <cairo.h>
#include <litehtml/litehtml.h>
#include <unordered_map>

#include "engine/ui/web/WebDocument.h"
#include "engine/ui/web/WebEffort.h"

namespace Engine {
// Sheets and pictures must be here before litehtml asks for them, as nothing is fetched: what it
// names is only noted in the lists of wanted addresses. The surface must outlive the litehtml
// document, which gives its fonts back through delete_font when it ends.
class WebSurface final : public litehtml::document_container {
 public:
  // Cairo has the same bytes in another order.
  static void SwapRedAndBlue(Bitmap& bitmap);
  // The surface borrows the bitmap's bytes: these must neither move nor go while it is in use. Who
  // calls must destroy it.
  static cairo_surface_t* Wrap(Bitmap& bitmap);
  // The source is left unchanged; it isn't const only because Wrap takes bytes that can be
  // written.
  static Bitmap Shrink(Bitmap& bitmap, int width);

  std::string Resolve(const std::string& address, const char* base = nullptr) const;
  void SetPicture(const std::string& address, WebDocument::Picture picture);

  std::string Base, Title;
  // By their resolved addresses. import_css takes each one out as it hands it over, so this
  // shrinks while a page is read.
  WebDocument::Sheets Sheets;
  // Without duplicates, in the order of their first mention, and limited in number.
  std::vector<std::string> WantedSheets, WantedPictures;
  // Media queries and litehtml's layout both go by this size, so set it before the page is read.
  litehtml::position Window;
  WebEffort Effort;

 private:
  using Handle = litehtml::uint_ptr;

  Handle create_font(const char* families, int size, int weight, litehtml::font_style style,
                     unsigned decoration, litehtml::font_metrics* metrics) override;
  void delete_font(Handle font) override;
  int text_width(const char* text, Handle font) override;
  void draw_text(Handle pen, const char* text, Handle font, litehtml::web_color color,
                 const litehtml::position& place) override;
  void transform_text(std::string& text, litehtml::text_transform how) override;
  // Four pixels are three points: 12 points give 16, and 10 give 13, as the rest is cut off. The
  // product is 64 bits wide so that large lengths don't overflow in it.
  int pt_to_px(int points) const override { return int(points * std::int64_t(4) / 3); }
  int get_default_font_size() const override { return 16; }
  // Also the family that create_font takes for all fonts that don't ask for monospace.
  const char* get_default_font_name() const override { return "Inter"; }

  void draw_list_marker(Handle pen, const litehtml::list_marker& marker) override;
  void draw_background(Handle pen, const litehtml::background_paint& ground) override;
  void draw_borders(Handle pen, const litehtml::borders& borders, const litehtml::position& place,
                    bool) override;
  void set_clip(const litehtml::position& place, const litehtml::border_radiuses&, bool, bool) override;
  void del_clip() override;

  void load_image(const char* address, const char* base, bool) override;
  void get_image_size(const char* address, const char* base, litehtml::size& size) override;
  void import_css(std::string& text, const std::string& address, std::string& base) override;
  void set_caption(const char* title) override;
  void set_base_url(const char* base) override;

  void get_client_rect(litehtml::position& window) const override { window = Window; }
  void get_media_features(litehtml::media_features& media) const override;
  void get_language(std::string& language, std::string& culture) const override;

  void link(const litehtml::document::ptr&, const litehtml::element::ptr&) override {}
  void on_anchor_click(const char*, const litehtml::element::ptr&) override {}
  void set_cursor(const char*) override {}
  litehtml::element::ptr create_element(const char* tag, const litehtml::string_map&,
                                        const litehtml::document::ptr& document) override {
    return Effort.MakeElement(tag, document);
  }

  // Saves the pen's state, clips it and dips it into the colour. Who has drawn restores the state.
  cairo_t* Begin(Handle pen, litehtml::web_color color) const;

  std::map<std::string, WebDocument::Picture> pictures;           // in Cairo's order
  // In Pango's units, not pixels; text_width rounds them.
  std::map<Handle, std::unordered_map<std::string, int>> widths;  // of words, by their fonts
  // In pixels, noted by create_font along with the metrics. draw_text needs them to centre a line.
  std::map<Handle, int> heights;                                  // of those fonts
  // The innermost last. All of them apply at once to whatever is drawn.
  std::vector<litehtml::position> clips;
};
}  // namespace Engine
