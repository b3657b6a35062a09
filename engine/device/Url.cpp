/*
 * Wraps one libcurl handle: the constructor parses the text into it, the getters read single parts
 * back, and LeadTo rewrites it in place. Copies share the handle, so LeadTo on one changes them
 * all.
 */
#include "engine/device/Url.h"

#include <curl/curl.h>

#include "engine/base/text/Text.h"

namespace Engine::Http {
static CURLU* In(const std::shared_ptr<void>& parts) {
  return static_cast<CURLU*>(parts.get());
}

Url::Url(const std::string& text)
    : parts(curl_url(), [](void* all) { curl_url_cleanup(static_cast<CURLU*>(all)); }) {
  constexpr unsigned HOW = CURLU_ALLOW_SPACE | CURLU_URLENCODE | CURLU_DISALLOW_USER;
  isValid = curl_url_set(In(parts), CURLUPART_URL, text.c_str(), HOW) == CURLUE_OK && !Host().empty();
}

std::string Url::Part(int which) const {
  char* text = nullptr;
  // A part that is absent is an error to libcurl, so it comes out empty, just as a failure does.
  if (curl_url_get(In(parts), CURLUPart(which), &text, 0) != CURLUE_OK) return {};
  const std::unique_ptr<char, void (*)(void*)> keeper(text, curl_free);
  return text;
}

std::string Url::Scheme() const {
  return ToLower(Part(CURLUPART_SCHEME));
}

std::string Url::Host() const {
  return ToLower(Part(CURLUPART_HOST));
}

std::string Url::Target() const {
  const std::string query = Part(CURLUPART_QUERY);
  // libcurl gives the query without its question mark: /a and x=1 become /a?x=1.
  return Part(CURLUPART_PATH) + (query.empty() ? "" : "?" + query);
}

std::string Url::Text() const {
  return Part(CURLUPART_URL);
}

void Url::LeadTo(int localPort) {
  curl_url_set(In(parts), CURLUPART_SCHEME, "http", 0);
  curl_url_set(In(parts), CURLUPART_HOST, "127.0.0.1", 0);
  curl_url_set(In(parts), CURLUPART_PORT, std::to_string(localPort).c_str(), 0);
}
}  // namespace Engine::Http
