// DeepLink: a link, "host:argument:argument", taken apart and on its way to a screen.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct LayoutTemplateData;

struct DeepLink {
  std::string Host;                    // in lower case
  std::vector<std::string> Arguments;  // as they were written, empty ones too
  bool ClearStack = false;

  // Arguments count from 1. An argument that is missing reads as empty.
  std::string GetArgument(size_t number) const;
  // None unless the argument is a whole number, 0 or more.
  std::optional<int> GetNumber(size_t number) const;

  // A host's handler ends with one of these. Both answer whether the link was handled.
  bool Open(LayoutTemplateData screen) const;
  bool RefuseArguments(std::string_view kindOfLink) const;
};

DeepLink ParseDeepLink(std::string_view link);
}  // namespace Corvid
