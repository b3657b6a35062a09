// Reply: what a service answers, and the envelope that it travels in.
#include "sandbox/Reply.h"

#include <fmt/format.h>

namespace Sandbox {

Reply::Reply(const json::value& value) : data(json::serialize(value)) {
  if (!value.is_object()) return;
  if (const json::value* count = value.get_object().if_contains("count"))
    beside = fmt::format(R"(,"count":{})", json::serialize(*count));
}

Reply Reply::Text(std::string data, std::optional<int> count) {
  Reply reply;
  reply.data = std::move(data);
  if (count) reply.beside = fmt::format(R"(,"count":{})", *count);
  return reply;
}

Reply Reply::AtTop(const json::object& fields) {
  Reply reply;
  for (const auto& [key, value] : fields)
    reply.beside += fmt::format(",{}:{}", json::serialize(json::string(key)), json::serialize(value));
  return reply;
}

Answer Reply::Wrapped() const {
  return {.Body = fmt::format(R"({{"HttpStatusCode":200{}{}{}}})", data.empty() ? "" : R"(,"data":)", data,
                              beside)};
}

Answer Reply::Bare() const {
  return {.Body = data.empty() ? "{}" : data};
}

Answer Wrapped(const Refusal& refusal) {
  const std::string sentence = refusal.what();
  const json::object status = {{"code_type", "http"},
                               {"code", refusal.Status},
                               {"title", refusal.Status < 500 ? "Refused" : "Failed"},
                               {"message", sentence}};
  const json::object error = {{"custom_message", sentence}, {"reason", sentence},
                              {"fields", json::object()},   {"custom_fields", json::object()},
                              {"status_code", status},      {"venzo_code", refusal.Code}};
  return {refusal.Status, "application/json",
          json::serialize(json::object{{"HttpStatusCode", refusal.Status}, {"Error", error}})};
}

Answer Bare(const Refusal& refusal) {
  return {refusal.Status, "application/json",
          json::serialize(json::object{{"status_code", refusal.Status}, {"status_msg", refusal.what()}})};
}

}  // namespace Sandbox
