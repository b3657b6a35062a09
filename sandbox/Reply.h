// Reply: what a service answers, and the envelope that it travels in.
#pragma once
#include <boost/json.hpp>
#include <optional>
#include <string>

#include "sandbox/Exchange.h"
#include "sandbox/Refusal.h"

namespace Sandbox {
namespace json = boost::json;

class Reply {
 public:
  // The answer's data. A "count" in it stands beside it too, since the app reads both.
  Reply(const json::value& data);
  // The same as whole JSON text: documents needn't be read to be passed on.
  static Reply Text(std::string data, std::optional<int> count = {});
  // Fields that stand in the envelope itself, without data.
  static Reply AtTop(const json::object& fields);

  Answer Wrapped() const;  // as the current servers answer
  Answer Bare() const;     // as the older ones do

 private:
  Reply() = default;

  std::string data;
  std::string beside;  // further fields of the envelope, each behind a comma
};

Answer Wrapped(const Refusal& refusal);
Answer Bare(const Refusal& refusal);

}  // namespace Sandbox
