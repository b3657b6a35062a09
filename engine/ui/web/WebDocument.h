// WebDocument: one page of HTML, laid out and painted. It fetches nothing: it tells what it would like to
// have. Lengths are the pixels of style sheets, from the upper left corner.
#pragma once
#include <chrono>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math/Vector.h"
#include "engine/draw/pictures/Bitmap.h"

namespace Engine {
class WebDocument {
 public:
  using Sheets = std::map<std::string, std::string>;  // by their addresses
  static constexpr std::size_t MOST_SHEETS = 8;

  // The page's links and pictures are relative to the address. Letters may be sized by the window. Of the
  // time that its work may take, so much is `taken` already.
  WebDocument(const std::string& html, std::string address, Vector2 window, Sheets sheets = {},
              std::chrono::nanoseconds taken = {});
  ~WebDocument();

  const std::string& GetTitle() const;
  // The address to which the page leads on at once. Empty when it stays.
  std::string GetNext() const;
  // The addresses of what the page names, each once, and only so many.
  const std::vector<std::string>& GetWantedSheets() const;
  const std::vector<std::string>& GetWantedPictures() const;
  struct Picture {
    Bitmap Pixels;
    int Width = 0, Height = 0;  // for the layout: it may have been shrunk
  };
  // Reads a picture's file, and keeps no more pixels than a page of this width can show. May run on any
  // thread.
  static std::optional<Picture> ReadPicture(std::string_view bytes, int widest);
  // Whether the page's pictures may take so many bytes more.
  bool HasRoomFor(std::int64_t bytes) const;
  // The page needs to be laid out again afterwards.
  void SetPicture(const std::string& address, Picture picture);

  struct Layout {
    double Width = 0, Height = 0, Moved = 0;
  };
  // Lays the page out for a window of this size. Answers how large it is, and how much further down now lies
  // what was at `top` before. Nothing when the page asks too much of a phone, and then it can neither be
  // painted nor searched.
  std::optional<Layout> Lay(Vector2 window, double top = 0);
  // Paints a strip from `top` down. It is so many pixels of the screen large, and each pixel of the style
  // sheets takes `scale` of them. Nothing when that asks too much, as above.
  std::optional<Bitmap> Paint(double top, double scale, int width, int height);
  // To be called when all in view is painted: what comes then may take as long again.
  void Rest();

  // The whole address of the link at this point. Empty when there is none.
  std::string LinkAt(Vector2 point);
  // How far down the element with this id or name lies.
  std::optional<double> FindAnchor(const std::string& id);

 private:
  struct Insides;
  std::unique_ptr<Insides> insides;
};
}  // namespace Engine
