// DeepLink: a link, "host:argument:argument", taken apart and on its way to a screen.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct LayoutTemplateData;

struct DeepLink {
  std::string Host;                    // in lower case
  std::vector<std::string> Arguments;  // as they were written, empty ones too
  bool ClearStack = false;

  // Counted from 1. One that is missing reads as empty.
  std::string GetArgument(size_t number) const;
  // None unless it is a whole number, 0 or more.
  std::optional<int> GetNumber(size_t number) const;

  // What a host ends with; each answers whether the link was handled.
  bool Open(LayoutTemplateData screen) const;
  bool RefuseArguments(std::string_view kindOfLink) const;
};

DeepLink ParseDeepLink(std::string_view link);
}  // namespace Corvid
