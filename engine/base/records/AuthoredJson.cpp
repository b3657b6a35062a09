/*
 * Parses JSON that may hold comments and trailing commas, and throws the parser's errors with a
 * name and a line. ReadAuthored loads a whole file and passes its text to ParseAuthored.
 */
#include "engine/base/records/AuthoredJson.h"

#include <algorithm>
#include <boost/json.hpp>
#include <fmt/format.h>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace Engine {
Json ParseAuthored(std::string_view text, std::string_view name) {
  boost::json::parse_options options;
  options.allow_comments = true;
  options.allow_trailing_commas = true;
  options.max_depth = 256;
  boost::json::stream_parser parser({}, options);
  boost::system::error_code error;
  // Tells how many characters were taken, which both the check for leftovers and the line count
  // need.
  const std::size_t read = parser.write_some(text.data(), text.size(), error);
  if (!error) parser.finish(error);
  // Only blanks may follow the value.
  if (!error && text.find_first_not_of(" \t\r\n", read) != std::string_view::npos)
    error = boost::json::error::extra_data;
  if (!error) return parser.release();
  const auto line = 1 + std::count(text.begin(), text.begin() + std::ptrdiff_t(read), '\n');
  throw std::runtime_error(fmt::format("{}:{}: this is no JSON here: {}", name, line, error.message()));
}

Json ReadAuthored(const std::filesystem::path& file) {
  std::ifstream stream(file, std::ios::binary);
  std::ostringstream text;
  text << stream.rdbuf();
  // An empty file passes here and fails in the parser instead.
  if (!stream) throw std::runtime_error(fmt::format("{} can't be read", file.string()));
  return ParseAuthored(text.str(), file.string());
}
}  // namespace Engine
