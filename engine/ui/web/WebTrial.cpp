#include "engine/ui/web/WebTrial.h"

#include <chrono>
#include <csetjmp>
#include <gumbo.h>
#include <memory_resource>

namespace Engine {
namespace {
// Honest pages take an eighth of the time, and at most seven bytes for each of theirs.
constexpr std::size_t LEAST_PARSER_BYTES = 4 << 20, PARSER_BYTES_A_BYTE = 12;
constexpr std::chrono::nanoseconds LEAST_PARSING{200'000'000}, PARSING_A_BYTE{400};

// What the parser takes is freed with this object, so it may be left in the midst of its work.
struct ParserMemory {
  explicit ParserMemory(std::size_t length)
      : Left(LEAST_PARSER_BYTES + PARSER_BYTES_A_BYTE * length),
        Deadline(std::chrono::steady_clock::now() + LEAST_PARSING + PARSING_A_BYTE * length) {}

  std::size_t Left;
  std::chrono::steady_clock::time_point Deadline;
  std::pmr::monotonic_buffer_resource Bytes;
  std::jmp_buf WayOut;
};

// The parser is written in C: it knows neither exceptions nor a lack of memory.
void* Take(void* parser, std::size_t bytes) {
  auto& memory = *static_cast<ParserMemory*>(parser);
  if (bytes > memory.Left || std::chrono::steady_clock::now() > memory.Deadline)
    std::longjmp(memory.WayOut, true);
  memory.Left -= bytes;
  return memory.Bytes.allocate(bytes);
}
}  // namespace

bool CanParse(const std::string& html) {
  ParserMemory memory(html.size());
  GumboOptions options = kGumboDefaultOptions;
  options.userdata = &memory;
  options.allocator = Take;
  options.deallocator = [](void*, void*) {};
  if (setjmp(memory.WayOut)) return false;
  gumbo_parse_with_options(&options, html.c_str(), html.size());
  return true;
}
}  // namespace Engine
