// MissionTypeIdentifier: the words on a mission's go button, by the host of its link.
#pragma once
#include "app/core/text/TextLookup.h"

namespace Corvid {
class MissionTypeIdentifier final : public TextLookup {
 public:
  // The words in the present language.
  std::string GetText(std::string_view link, std::string defaultValue = {});

 private:
  void CreateDictionary() override;
};
}  // namespace Corvid
