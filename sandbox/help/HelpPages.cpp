/*
 * Answers a path of the help site with a page, a picture or the style sheet, all made from
 * constants when asked for. FindHelpFile takes the path apart into kind, language and topic, in
 * that order, and hands the topic to WritePage or DrawPictureOf.
 */
#include "sandbox/help/HelpPages.h"

#include <algorithm>
#include <fmt/format.h>

#include "sandbox/assets/Cover.h"
#include "sandbox/help/HelpTexts.h"

namespace Sandbox {
namespace {
// Twice the 392 by 147 at which the style sheet shows it; keep the proportions alike, or the
// picture is distorted.
constexpr int HELP_PICTURE_WIDTH = 784, HELP_PICTURE_HEIGHT = 294;

constexpr const char* HELP_STYLE = R"(
  html { background-color: #101215; color: #B8BFCA }
  body { margin: 20px }
  img { display: block; width: 392px; height: 147px; border-radius: 16px }
  h1, h2 { color: #F4F5F7; line-height: 1.2 }
  h1 { font-size: 26px; margin: 20px 0 12px }
  h2 { font-size: 18px; margin: 20px 0 0 }
  a:link { color: #FFA75E }
  nav { margin-top: 28px }
  nav a:link { display: block; padding: 14px 0; border-top: 1px solid #2E333A; text-decoration: none })";

// An empty name means the front page, and an unknown one gives null.
const HelpTopic* FindTopic(std::string_view name) {
  const auto topic = name.empty() ? HELP_TOPICS : std::ranges::find(HELP_TOPICS, name, &HelpTopic::Name);
  return topic == std::end(HELP_TOPICS) ? nullptr : topic;
}

std::string WritePage(const HelpTopic& topic, std::size_t language) {
  std::string links;
  // Topics are told apart by address, so this one has to be an element of HELP_TOPICS and not a
  // copy, or the page would link to itself.
  for (const HelpTopic& other : HELP_TOPICS)
    if (&other != &topic)
      links += fmt::format(R"(<a href="/{}/{}">{}</a>)", HELP_LANGUAGES[language], other.Name,
                           other.In[language].Title);
  return fmt::format(R"(<!DOCTYPE html><html lang="{0}"><head><meta charset="utf-8"><title>{1}</title>)"
                     R"(<link rel="stylesheet" href="/style.css"></head>)"
                     R"(<body><img src="/{2}.jpg" alt=""><h1>{1}</h1>{3}<nav>{4}</nav></body></html>)",
                     HELP_LANGUAGES[language], topic.In[language].Title, topic.Name, topic.In[language].Body,
                     links);
}

std::string DrawPictureOf(const HelpTopic& topic) {
  Pen pen(HELP_PICTURE_WIDTH, HELP_PICTURE_HEIGHT, 1);
  DrawPicture(pen, std::string(topic.Name), {}, double(HELP_PICTURE_HEIGHT) / HELP_PICTURE_WIDTH);
  return pen.Jpeg();
}
}  // namespace

std::optional<AssetFile> FindHelpFile(std::string_view path) {
  static constexpr std::string_view PICTURE = ".jpg";
  if (path == "style.css") return AssetFile{"text/css", HELP_STYLE};
  const bool isPicture = path.ends_with(PICTURE);
  // The ending has to go first, so that "terms.jpg" finds the topic "terms".
  if (isPicture) path.remove_suffix(PICTURE.size());

  auto language = std::ranges::find(HELP_LANGUAGES, path.substr(0, path.find('/')));
  // "de/terms" leaves "terms" in German, and "terms" alone stays whole, in English. A bare "de"
  // has no slash to remove, hence the min, and becomes the German front page.
  if (language == HELP_LANGUAGES.end())
    language = HELP_LANGUAGES.begin();
  else
    path.remove_prefix(std::min(path.size(), language->size() + 1));

  const HelpTopic* topic = FindTopic(path);
  if (!topic) return std::nullopt;
  if (isPicture) return AssetFile{"image/jpeg", DrawPictureOf(*topic)};
  return AssetFile{"text/html; charset=utf-8",
                   WritePage(*topic, std::size_t(language - HELP_LANGUAGES.begin()))};
}
}  // namespace Sandbox
