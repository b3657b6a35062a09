// WebEffort: keeps a page from holding up the app or filling its memory. Thirty tables in one another, or a
// style that names itself, would keep litehtml busy for ever, so its elements look at the page's allowance
// while they work. For WebSurface alone.
#pragma once
#include <chrono>
#include <functional>
#include <litehtml/litehtml.h>
#include <string_view>

#include "engine/ui/web/WebStyles.h"

namespace Engine {
class WebEffort {
 public:
  // The element that litehtml would make for the tag, but watched. It must not outlive this object.
  litehtml::element::ptr MakeElement(std::string_view tag, const litehtml::document::ptr& document);
  // False when the work took too much or went too deep, and was broken off. Its document is then of no more
  // use.
  bool Try(const std::function<void()>& work);
  void Take(std::chrono::steady_clock::duration time) { left -= time; }
  // To be called when the page is on the screen. What comes then has its own time.
  void Rest() { left = LONGEST_WORK; }

  std::size_t PageBytes = 0;  // a longer page may take more memory
  WebStyles Styles;

 private:
  class Step;
  class Style;
  template <class Tag>
  class Watched;

  void LookAtClock();

  static constexpr std::chrono::steady_clock::duration LONGEST_WORK = std::chrono::seconds(2);

  std::chrono::steady_clock::duration left = LONGEST_WORK;
  int depth = 0;
  unsigned steps = 0;
};
}  // namespace Engine
