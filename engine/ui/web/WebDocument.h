// WebDocument: one page of HTML, laid out and painted. It fetches nothing: it tells what it would like to
// have. Lengths are the pixels of style sheets, from the upper left corner.
#pragma once
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/math/Vector.h"
#include "engine/draw/pictures/Bitmap.h"

namespace Engine {
class WebDocument {
 public:
  using Sheets = std::map<std::string, std::string>;  // by their addresses

  // Its links and pictures count from the address.
  WebDocument(const std::string& html, std::string address, Sheets sheets = {});
  ~WebDocument();

  const std::string& GetTitle() const;
  // The addresses of what it names, each once, and only so many.
  const std::vector<std::string>& GetWantedSheets() const;
  const std::vector<std::string>& GetWantedPictures() const;
  // It needs to be laid out again. What a page has no more memory for is dropped.
  void SetPicture(const std::string& address, Bitmap picture);

  // For a window of this size. Answers its height; nothing when the page asks too much of a phone, and then
  // it can neither be painted nor searched.
  std::optional<double> Lay(Vector2 window);
  // A strip from `top` down, so many pixels of the screen large, each of ours taking `scale` of them.
  Bitmap Paint(double top, double scale, int width, int height);

  // The whole address; empty where there is no link.
  std::string LinkAt(Vector2 point);
  // How far down the element with this id or name lies.
  std::optional<double> FindAnchor(const std::string& id);

 private:
  struct Insides;
  std::unique_ptr<Insides> insides;
};
}  // namespace Engine
