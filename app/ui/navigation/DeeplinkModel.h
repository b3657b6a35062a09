// DeeplinkDTO and DeeplinkModel: a link as the server attaches it to mails and objectives.
#pragma once
#include <boost/json.hpp>

#include "app/Corvid.h"
#include "engine/base/records/Json.h"

namespace Corvid {
struct DeeplinkDTO {
  std::string Url;  // as a rule the host alone
  std::vector<std::string> Args;
  std::string Source;
  std::string Title;  // takes the place of the button's own text
  std::string Icon;
  Json Meta;
};

class DeeplinkModel {
 public:
  DeeplinkModel() = default;
  explicit DeeplinkModel(DeeplinkDTO record) : dto(std::move(record)) {}

  const std::string& GetUrl() const { return dto.Url; }
  const std::vector<std::string>& GetArgs() const { return dto.Args; }
  const std::string& GetSource() const { return dto.Source; }
  const std::string& GetTitle() const { return dto.Title; }
  const std::string& GetIcon() const { return dto.Icon; }
  const Json& GetMeta() const { return dto.Meta; }
  // Whether arguments come beside the link's address or in it.
  bool HasArguments() const;

 private:
  DeeplinkDTO dto;
};
}  // namespace Corvid
