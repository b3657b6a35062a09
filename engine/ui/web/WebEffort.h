// WebEffort: keeps a page from holding up the app. Thirty tables in one another, or a style that names
// itself, would keep litehtml busy for ever, so its elements look at the clock while they work. For
// WebSurface alone.
#pragma once
#include <chrono>
#include <functional>
#include <litehtml/litehtml.h>
#include <optional>
#include <string_view>

#include "engine/ui/web/WebStyles.h"

namespace Engine {
class WebEffort {
 public:
  // The element that litehtml would make for the tag, but watched. It must not outlive this object.
  litehtml::element::ptr MakeElement(std::string_view tag, const litehtml::document::ptr& document);
  // False when the work took too long or went too deep, and was broken off.
  // Its document is then of no more use.
  bool Try(const std::function<void()>& work);

  WebStyles Styles;

 private:
  class Step;
  class Style;
  template <class Tag>
  class Watched;

  // Counts what variables and generated words add to the page, and breaks off the work when it is too much.
  void Spend(std::size_t bytes);

  std::optional<std::chrono::steady_clock::time_point> deadline;  // within Try
  int depth = 0;
  std::size_t spent = 0;  // bytes, since Try began
};
}  // namespace Engine
