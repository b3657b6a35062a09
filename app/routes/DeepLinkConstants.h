// DeepLinkConstants: the hosts that links begin with. "claim" and "http" lead nowhere.
#pragma once
#include "app/Corvid.h"

namespace Corvid::DeepLinkConstants {
// Hosts have to be in lower case here, because a link's host is lowered before it is compared and
// a capital would never match.
inline constexpr std::string_view ADS = "ads";
inline constexpr std::string_view ARTICLE = "article";
inline constexpr std::string_view AWARDS = "awards";
inline constexpr std::string_view CAMPAIGNS = "campaigns";
inline constexpr std::string_view CLAIM = "claim";
inline constexpr std::string_view COLLECTION = "collection";
// The button panel compares with this one too, and leaves out such links where the bundle has no
// contests.
inline constexpr std::string_view CONTESTS = "contests";
inline constexpr std::string_view CURATED_COLLECTIONS = "curated_collections";
// The text is matched as a whole, so this one has no underscore, unlike the curated collections.
inline constexpr std::string_view CURRENCY_STORE = "currencystore";
inline constexpr std::string_view FUSION = "fusion";
inline constexpr std::string_view HOME = "home";
inline constexpr std::string_view HTTP = "http";
// This one is looked for before the other hosts, and opens a web page.
inline constexpr std::string_view HTTPS = "https";
// Links carry the short form.
inline constexpr std::string_view IN_APP_MESSAGE = "iam";
inline constexpr std::string_view INBOX = "inbox";
inline constexpr std::string_view MISSIONS = "missions";
inline constexpr std::string_view NEWS = "news";
inline constexpr std::string_view PRODUCT = "product";
inline constexpr std::string_view PROFILE = "profile";
inline constexpr std::string_view SETS = "sets";
inline constexpr std::string_view STORE = "store";
inline constexpr std::string_view THREADS = "threads";
inline constexpr std::string_view TIMELINE = "timeline";
inline constexpr std::string_view TRADE = "trade";
inline constexpr std::string_view TRADE_FEED = "tradefeed";
inline constexpr std::string_view TROPHIES = "trophies";
inline constexpr std::string_view WHEEL = "wheel";
}  // namespace Corvid::DeepLinkConstants
