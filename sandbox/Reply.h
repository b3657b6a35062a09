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
  // Takes the answer's data. A "count" in the data also stands beside them, since the app reads both.
  Reply(const json::value& data);
  // Takes the data as whole JSON text, so that documents needn't be read to be passed on.
  static Reply Text(std::string data, std::optional<int> count = {});
  // Puts fields into the envelope itself, without any data.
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
