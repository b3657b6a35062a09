#include "engine/ui/web/WebParser.h"

#include <algorithm>
#include <csetjmp>
#include <cstring>
#include <gumbo.h>
#include <memory>
#include <new>
#include <span>
#include <vector>

namespace Engine {
namespace {
constexpr int DEEPEST_WEB_TAG = 300;

// All that the parser takes is freed with this object, so it can be left in the midst of its work.
struct ParserMemory {
  std::vector<std::vector<char>> Blocks;
  std::jmp_buf WayOut;

  void* TryTake(std::size_t bytes) {
    try {
      return Blocks.emplace_back(bytes + 1).data();
    } catch (const std::bad_alloc&) {
      return nullptr;
    }
  }
};
std::unique_ptr<ParserMemory> parserMemory;  // while litehtml reads a page

// The parser is written in C: it knows neither exceptions nor a lack of memory.
void* TakeOrLeave(void*, std::size_t bytes) {
  void* const block = parserMemory->TryTake(bytes);
  if (!block) std::longjmp(parserMemory->WayOut, true);
  return block;
}

// Null when the memory or the time has run out.
GumboOutput* ParseWithinAllowance(const char* html) {
  GumboOptions options = kGumboDefaultOptions;
  options.allocator = TakeOrLeave;
  options.deallocator = [](void*, void*) {};
  options.max_errors = 0;  // nobody reads them
  if (setjmp(parserMemory->WayOut)) return nullptr;
  return gumbo_parse_with_options(&options, html, std::strlen(html));
}

// litehtml goes through the tags by calling itself.
bool IsDeeperThan(int depth, const void* node) {
  const auto* tag = static_cast<const GumboNode*>(node);
  if (tag->type != GUMBO_NODE_ELEMENT && tag->type != GUMBO_NODE_TEMPLATE) return false;
  const GumboVector& children = tag->v.element.children;
  return depth == 0 || std::ranges::any_of(std::span(children.data, children.length),
                                           [=](const void* child) { return IsDeeperThan(depth - 1, child); });
}
}  // namespace

void FreeParsedPage() {
  parserMemory.reset();
}
}  // namespace Engine

// litehtml finds these two before those of the parser's own library.
GumboOutput* gumbo_parse(const char* html) {
  using namespace Engine;
  parserMemory = std::make_unique<ParserMemory>();
  GumboOutput* page = ParseWithinAllowance(html);
  if (!page || IsDeeperThan(DEEPEST_WEB_TAG, page->root)) throw std::bad_alloc();
  return page;
}
void gumbo_destroy_output(const GumboOptions*, GumboOutput*) {
  Engine::FreeParsedPage();
}
