// AnalyticsConstants: the names of events, and the keys of their values, as the analytics services get them.
#pragma once
#include <string>
#include <string_view>

namespace Corvid::AnalyticsConstants {
using Name = const char*;

namespace Currency {
// One declaration makes two constants. This works because Name is an alias for the whole pointer
// type. With const char* written out instead, the star would bind to COINS alone, GEMS would be a
// single const char, and its initialiser would not compile.
inline constexpr Name COINS = "coins", GEMS = "gems";
}

// The name under which a switch of the adjustable visuals is reported.
inline std::string GetVisualSettingsKey(std::string_view keyType) {
  // The view is copied into a string first, since a literal and a string_view can't be joined with
  // + directly. The result owns its text, so keyType may go out of scope afterwards and need not
  // end in a zero. The key "foil" gives "visuals.foil", and an empty key gives "visuals." with the
  // dot still there. The prefix is a literal of its own: changing VISUALS further down doesn't
  // change it.
  return "visuals." + std::string(keyType);
}

// ---- Keys, and events of one word

inline constexpr Name IAP_REVENUE = "__iap__";
// Keys and events share the type Name, so the compiler won't notice a key passed where an event is
// meant. A Name is a bare pointer: == on two of them compares addresses, not text, so compare
// through std::string_view. A constant can be renamed freely within the program, but a changed
// text is a new name to whoever receives it.
inline constexpr Name APP_OPEN = "app_open";
// Here the text carries a prefix that the identifier doesn't show; PROFILE_ID and DEVICE_ID do the
// same. FEED_USER_ID and REPLY_USER_ID have no such prefix, so a search of reported data has to
// use the text, not the identifier.
inline constexpr Name USER_ID = "venzo_user_id";
inline constexpr Name LINK = "link";
inline constexpr Name PROFILE_ID = "venzo_profile_id";
inline constexpr Name DEVICE_ID = "venzo_device_id";
inline constexpr Name EVENT_TIME = "event_time";
inline constexpr Name APP_NAME = "app_name";
inline constexpr Name APP_VERSION = "app_version";
inline constexpr Name OS = "os";
inline constexpr Name OS_VERSION = "os_version";
inline constexpr Name FEATURE = "feature";
// The text uses the past tense, while its counterpart above is "app_open". One can't be made from
// the other by swapping a word by rule, so use the constants for both.
inline constexpr Name APP_CLOSED = "app_closed";
inline constexpr Name APP_BACKGROUNDED = "app_backgrounded";
inline constexpr Name APP_FOREGROUNDED = "app_foregrounded";
inline constexpr Name METADATA = "metadata";
inline constexpr Name ARTICLE_ID = "article_id";
inline constexpr Name IAP_PURCHASE_ATTEMPT = "iap_purchase_attempt";
// The text records an attempt, so by itself it doesn't say that the section opened. The trade
// section and the tradefeed section have separate names, and the first is not a prefix of the
// second: "..._trade_section" and "..._tradefeed_section" part after "trade".
inline constexpr Name ATTEMPT_TO_GO_TO_TRADE_SECTION = "attempt_to_go_to_trade_section";
inline constexpr Name ATTEMPT_TO_GO_TO_TRADEFEED_SECTION = "attempt_to_go_to_tradefeed_section";
inline constexpr Name ATTEMPT_TO_GO_TO_CONTESTS_SECTION = "attempt_to_go_to_contests_section";
inline constexpr Name ATTEMPT_TO_GO_TO_CURATED_COLLECTION_DETAILS =
    "attempt_to_go_to_curated_collection_details";
inline constexpr Name END_OF_REDEMPTION_CELEBRATION = "end_of_redemption_celebration";
// This text, with "spend_virtual_currency", "purchase" and the key "virtual_currency_name", is
// spelled like the recommended names of Google Analytics. Such names are recognised by their exact
// text, so keep the lower case and the underscores.
inline constexpr Name EARN_VIRTUAL_CURRENCY = "earn_virtual_currency";
inline constexpr Name SPEND_VIRTUAL_CURRENCY = "spend_virtual_currency";
inline constexpr Name PURCHASE = "purchase";
inline constexpr Name VIRTUAL_CURRENCY_NAME = "virtual_currency_name";
inline constexpr Name AWARD_ID = "award_id";
inline constexpr Name AWARD_DISTRIBUTION_TYPE = "award_distribution_type";
inline constexpr Name REDEEMABLE_TYPE = "redeemable_type";
inline constexpr Name SET_FILTER = "set_filter";
inline constexpr Name SEARCH_TERM = "search_term";
// Not the same as SETS_CLICKED, which is "sets.clicked". SET_FILTER and SETS_FILTER differ in the
// same way. One letter in the identifier picks another event, and both compile.
inline constexpr Name SET_CLICKED = "set_clicked";
inline constexpr Name VARIANT_CLICKED = "variant_clicked";
inline constexpr Name VARIANT_NAME = "variant_name";
inline constexpr Name VARIANT_ID = "variant_id";
inline constexpr Name NOTIFICATIONS_ON = "notifications_on";
// The identifier splits the word, but the text has "homescreen" in one piece. The same holds for
// HOME_SCREEN_TRADE_SECTION_CLICKED and for the HOME_SCREEN_ events further down, so search
// reports for "homescreen", not "home_screen".
inline constexpr Name HOME_SCREEN_SETTINGS = "homescreen_settings";
inline constexpr Name PRIZE_ID = "prize_id";
inline constexpr Name PRIZE_TYPE = "prize_type";
inline constexpr Name FOLLOWING = "following";
inline constexpr Name FOLLOWERS = "followers";
// It has no dot at the end, unlike the headers below. To get from it to OTHER_PROFILE_BLOCK a dot
// has to be put between: "other_profile" + "." + "block".
inline constexpr Name OTHER_PROFILE = "other_profile";
// The plain "profile_id". PROFILE_ID above holds a prefixed text, so the two are separate keys,
// and data sent under one is not found under the other.
inline constexpr Name PROFILE_ID_EVENT = "profile_id";
inline constexpr Name VIEWED_PROFILE_ID = "viewed_profile_id";
inline constexpr Name IS_OWN_PROFILE = "is_own_profile";
inline constexpr Name AVATAR_NAME = "avatar_name";
inline constexpr Name AVATAR_ID = "avatar_id";
inline constexpr Name FAVORITED_VIEWED_CARD_ID = "favorited_viewed_card_id";
inline constexpr Name PROFILE_LIST_TYPE = "profile_list_type";
inline constexpr Name FOLLOWING_SEARCH_IN_PROFILE = "following_search_in_profile";
inline constexpr Name PROFILE_REGISTRATION_BUTTON_CLICKED = "profile_registration_button_clicked";
// Here "profile" stands at the end, while PROFILE_REGISTRATION_BUTTON_CLICKED has it at the front.
// A filter on the leading "profile_" therefore finds that one and misses this one. It is also
// separate from PROFILE_FOLLOWERS_CLICKED, "profile.followers.clicked".
inline constexpr Name FOLLOWERS_BUTTON_CLICKED_PROFILE = "followers_button_clicked_profile";
inline constexpr Name FOLLOWING_BUTTON_CLICKED_PROFILE = "following_button_clicked_profile";
inline constexpr Name ADD_FOLLOWING_BUTTON_CLICKED = "add_following_button_clicked";
inline constexpr Name PROFILE_FOLLOWING_TOGGLE_CLICKED = "profile_following_toggle_clicked";
inline constexpr Name HOME_SCREEN_TRADE_SECTION_CLICKED = "homescreen_trade_section_clicked";
inline constexpr Name ONLINE_STATUS = "online_status";
inline constexpr Name CRAFT_ID = "craft_id";
inline constexpr Name CRAFT_PRIZE = "craft_prize";
inline constexpr Name MISSION_ID = "mission_id";
inline constexpr Name PACK_ID = "pack_id";
inline constexpr Name PRODUCT_ID = "product_id";
inline constexpr Name CATEGORY_ID = "category_id";
inline constexpr Name SET_ID = "set_id";
inline constexpr Name SET_NAME = "set_name";
inline constexpr Name AD_TYPE = "ad_type";
inline constexpr Name TRANSACTION_ID = "transaction_id";
inline constexpr Name STEP_NUM = "step_num";
inline constexpr Name SUCCESSFUL = "successful";
inline constexpr Name STORE_ITEM_ID = "store_item_id";
inline constexpr Name BILLING_ERROR = "billing_error";
inline constexpr Name BRANTLE_ERROR = "brantle_error";
inline constexpr Name COMMENTS_MINIMIZED = "comments_minimized";
inline constexpr Name OTHER_USER_PROFILE_ID = "other_user_profile_id";
inline constexpr Name TRADE_ID = "trade_id";
inline constexpr Name TRADE_TYPE = "trade_type";
inline constexpr Name CLAIMABLE_ID = "claimable_id";
// In this group "viewed" leads and is joined by an underscore. These texts don't end in
// VIEWED_SUFFIX, so a filter on that ending passes them by.
inline constexpr Name VIEWED_ALL_CARDS = "viewed_all_cards";
inline constexpr Name VIEWED_MY_CARDS = "viewed_my_cards";
inline constexpr Name VIEWED_FAVORITE_CARDS = "viewed_favorite_cards";
inline constexpr Name VIEWED_WISH_LIST = "viewed_wish_list";
inline constexpr Name VIEWED_TRADE_LIST = "viewed_trade_list";
inline constexpr Name VIEWED_LOCKED_CARDS = "viewed_locked_cards";
inline constexpr Name VIEWED_BOOKMARKED = "viewed_bookmarked";
inline constexpr Name TAGS_ON = "tags_on";
inline constexpr Name CARD_DETAIL_VIEW_TRADE_BUTTON_CLICKED = "card_detail_view_trade_button_clicked";
inline constexpr Name FILTER = "filter";
inline constexpr Name CARD_ID = "card_id";
inline constexpr Name COLLECTIBLE_ID = "collectible_id";
inline constexpr Name IS_OWNED_CARD = "is_owned_card";
inline constexpr Name COLLECTION = "collection";
inline constexpr Name CARDS_OWNED = "cards_owned";
inline constexpr Name FROM = "from";
// A capital C and no dot, which fits after a header that already ends in one: NAV_MENU_HEADER +
// CLICKED gives "nav_menu.Clicked", the text of NAV_MENU_CLICKED. CLICKED_SUFFIX brings its own
// dot and is for a name without one.
inline constexpr Name CLICKED = "Clicked";
inline constexpr Name URL = "url";
// The namespace doesn't shield this word from the preprocessor. A macro called ERROR, such as the
// one in the Windows GDI headers, would be put in its place before the declaration is read, so no
// such macro may be defined where this header is included.
inline constexpr Name ERROR = "error";
inline constexpr Name NAV_MENU_TRADE_BUTTON_CLICKED = "nav_menu_trade_button_clicked";
inline constexpr Name ARTICLE_DETAIL_TOGGLE_COMMENTS = "article_detail_toggle_comments";
// The ending _META is in the identifier alone: the text is plain "source". FEED_POST_ID_META,
// "post_id", and CAMPAIGN_ID_META, "campaign_id", follow the same pattern.
inline constexpr Name FEED_SOURCE_META = "source";
inline constexpr Name SOURCE_ID = "source_id";
inline constexpr Name FEED_ID = "feed_id";
inline constexpr Name FEED_POST_ID_META = "post_id";
inline constexpr Name COMMENT = "comment";
inline constexpr Name LIKE = "like";
inline constexpr Name FEED_USER_ID = "feed_user_id";
inline constexpr Name REPLY_USER_ID = "reply_user_id";
inline constexpr Name FILTER_NAME = "filter_name";
inline constexpr Name FILTER_KEYS = "filter_keys";
inline constexpr Name SORTED_BY = "sorted_by";
inline constexpr Name SORT_FILTER_VERSION = "sort_filter_version";
inline constexpr Name ORIGINAL_COMMENT_ID = "original_comment_id";
inline constexpr Name SETTING_NAME = "setting_name";
inline constexpr Name ACTIVE = "active";
inline constexpr Name LANGUAGE = "language";
// The bare word, without the dot that GetVisualSettingsKey puts after it. "visuals" and
// "visuals.foil" are thus two different names, though the first is a prefix of the second.
inline constexpr Name VISUALS = "visuals";
inline constexpr Name CONTEST_ID = "contest_id";
// Singular and joined by an underscore. The events about contests further down begin with the
// plural "contests.", so a filter on that start doesn't catch this name or its two neighbours.
inline constexpr Name CONTEST_JOINED = "contest_joined";
inline constexpr Name CONTEST_COMPLETED = "contest_completed";
inline constexpr Name CONTEST_STARTED = "contest_started";
inline constexpr Name POPUP_GATE = "popup_gate";
inline constexpr Name ELIGIBLE_CARDS = "eligible_cards";
// The text says "diamonds", while the constant in Currency is "gems". Building the name from
// "insufficient_" and a currency works for coins, but for gems it would give "insufficient_gems",
// which is not this text.
inline constexpr Name INSUFFICIENT_DIAMONDS = "insufficient_diamonds";
inline constexpr Name INSUFFICIENT_COINS = "insufficient_coins";
inline constexpr Name COLLECTION_ID = "collection_id";
inline constexpr Name ORIGINAL_COLLECTION_ID = "original_collection_id";
inline constexpr Name COLLECTION_NAME = "collection_name";
inline constexpr Name COLLECTIONS_MODE = "collections_mode";
inline constexpr Name VIEW_MODE = "view_mode";
inline constexpr Name COLLECTION_EDITING = "collection_editing";
inline constexpr Name POSTS_MODE = "posts_mode";
inline constexpr Name COLLECTIBLES_MODE = "collectibles_mode";
inline constexpr Name TROPHIES_SELECTION_SEARCH = "trophies_selection_search";
inline constexpr Name AVATARS_SELECTION_SEARCH = "avatars_selection_search";
// A key apart from SEARCH_TERM, whose text is "search_term". Whoever reads the values has to know
// which of the two an event was sent with.
inline constexpr Name TERM = "term";
inline constexpr Name FROM_HISTORY = "from_history";
inline constexpr Name CAMPAIGN_ID_META = "campaign_id";
inline constexpr Name OBJECTIVE_ID = "objective_id";
inline constexpr Name SHARE_PLATFORM = "share_platform";

// ---- What other names begin or end with

inline constexpr Name PRIZE_WHEEL_HEADER = "prize_wheel.";
// A header ends in a dot and a suffix begins with one. Two Names are pointers and can't be added,
// so make the first a std::string: std::string(OPP_HEADER) + "trade" gives "opp.trade", the text
// of OPP_TRADE.
inline constexpr Name OPP_HEADER = "opp.";
inline constexpr Name PROFILE_HEADER = "profile.";
// The capital M matches MISSIONS_CLAIMED, "Missions.Claimed". Names from other families spell the
// word in lower case, as in "homescreen.missions.view" and "nav_menu.missions.Clicked", so this
// header can't supply their middle part.
inline constexpr Name MISSIONS_HEADER = "Missions.";
inline constexpr Name ANNOUNCEMENTS_HEADER = "Announcements.";
inline constexpr Name NAV_MENU_HEADER = "nav_menu.";
inline constexpr Name TAB_CLICKED_SUFFIX = ".TabClicked";
// This goes after a name that has no dot at its end: "nav_menu.store" + ".Clicked" gives
// NAV_MENU_STORE_CLICKED. Put straight after a header it would double the dot, as in
// "nav_menu..Clicked".
inline constexpr Name CLICKED_SUFFIX = ".Clicked";
// A separate suffix because both spellings are in use and differ as strings. "opp.avatar" needs
// this one to become OPP_AVATAR_CLICKED, while "tradetable.maximize_comments" needs
// CLICKED_SUFFIX. Check the full name in the list before choosing.
inline constexpr Name LOWER_CLICKED_SUFFIX = ".clicked";
// Fits the FTUE names, such as "FTUE.Page1" + ".Viewed". The registration names end in a
// lower-case ".viewed", so with this suffix they would come out as different events.
inline constexpr Name VIEWED_SUFFIX = ".Viewed";

// ---- Events, by their feature

inline constexpr Name SIGN_IN = "user.sign_in";
// The identifier leaves out the family: the text is "user.sign_up", and SIGN_IN is built alike.
// USER_PERFORM_SEARCH does keep the word, so a search of the code for USER_ finds only one of
// these three events.
inline constexpr Name SIGN_UP = "user.sign_up";
inline constexpr Name USER_PERFORM_SEARCH = "user.perform_search";

inline constexpr Name BULLETINS_CLAIM = "bulletins.claim";

inline constexpr Name PROMOTIONS_EARN = "promotions.earn";
inline constexpr Name PROMOTIONS_WATCH = "promotions.watch";

inline constexpr Name COLLECTIBLE_CLICKED_SET_LINK = "collectible.clicked_set_link";
// The click on share and its confirmation are two events, so one share that goes through can be
// reported twice under different names. Count COLLECTIBLE_SHARE_CONFIRMED for shares that were
// confirmed, and this one for clicks.
inline constexpr Name COLLECTIBLE_SHARE_CLICKED = "collectible.share.clicked";
inline constexpr Name COLLECTIBLE_SHARE_CONFIRMED = "collectible.share.confirmed";
// The text has dots where the identifier has underscores. It is not interchangeable with
// COLLECTIBLE_ID, whose text is "collectible_id".
inline constexpr Name COLLECTIBLE_DEFINITION_ID = "collectible.definition.id";

inline constexpr Name AVATAR_DISPLAY_VIEW_MY_AVATARS_CLICKED = "avatar_display.view_my_avatars.clicked";

// This text is a prefix of the next one, "sets.claim_award_success". Matching by prefix would
// count a success as a claim as well, so compare the whole name.
inline constexpr Name SETS_CLAIM_AWARD = "sets.claim_award";
inline constexpr Name SETS_CLAIM_AWARD_SUCCESS = "sets.claim_award_success";
inline constexpr Name SETS_ON_WAVES = "sets.on_waves";
inline constexpr Name SETS_ON_VARIANTS = "sets.on_variants";
inline constexpr Name SETS_ON_COLLECTIBLES = "sets.on_collectibles";
inline constexpr Name SETS_FILTER = "sets.filter";
inline constexpr Name SETS_SEARCH = "sets.search";
inline constexpr Name SETS_CLICKED = "sets.clicked";
inline constexpr Name SETS_VARIANT = "sets.variant";
inline constexpr Name SETS_VIEW_MORE_AWARD_DETAILS = "sets.view_more_award_details";
// The trophies tab uses the capital ".Clicked", while SETS_CLICKED in the same family ends in
// ".clicked". The family alone therefore doesn't tell which suffix to use.
inline constexpr Name SETS_TROPHIES_TAB_CLICKED = "sets.trophies_tab.Clicked";
inline constexpr Name SETS_TROPHIES_TAB_TROPHY_CLICKED = "sets.trophies_tab.trophy.Clicked";

inline constexpr Name SET_AWARD_PROGRESS_AWARD_CLICKED = "set_award_progress.award_clicked";

inline constexpr Name SET_AWARDP_ROGRESS_SEARCH = "set_awardp_rogress.search";

inline constexpr Name NOTIFICATION_CLICKED = "notification.clicked";

inline constexpr Name HOME_VIEW = "home.view";

// The homescreen family has no header constant, so each name is written out in full. Several texts
// are the beginning of another: "homescreen.article.view" also starts
// "homescreen.article.view_all", and the campaign names and the mystery box names do the same.
// Filters need the complete text.
inline constexpr Name HOME_SCREEN_ARTICLE_VIEW = "homescreen.article.view";
inline constexpr Name HOME_SCREEN_ARTICLE_VIEW_ALL = "homescreen.article.view_all";
inline constexpr Name HOME_SCREEN_FREE_PACK_CLAIM = "homescreen.free_pack.claim";
inline constexpr Name HOME_SCREEN_MISSIONS_VIEW = "homescreen.missions.view";
inline constexpr Name HOME_SCREEN_FUSION_VIEW = "homescreen.fusion.view";
inline constexpr Name HOME_SCREEN_PRIZE_WHEEL_VIEW = "homescreen.prize_wheel.view";
inline constexpr Name HOME_SCREEN_MYSTERY_BOX_VIEW = "homescreen.mystery_box.view";
inline constexpr Name HOME_SCREEN_MYSTERY_BOX_VIEW_INFO_MODULE = "homescreen.mystery_box.view_info_module";
inline constexpr Name HOME_SCREEN_STORE_CLICKED_PACK = "homescreen.store.clicked_pack";
inline constexpr Name HOME_SCREEN_STORE_VIEW_ALL = "homescreen.store.view_all";
inline constexpr Name HOME_SCREEN_TRADES_VIEW = "homescreen.trades.view";
inline constexpr Name HOME_SCREEN_RECENTLY_COLLECTED_CLICKED_CARD =
    "homescreen.recently_collected.clicked_card";
inline constexpr Name HOME_SCREEN_RECENTLY_COLLECTED_CLICKED_VIEW_COLLECTION =
    "homescreen.recently_collected.clicked_view_collection";
inline constexpr Name HOME_SCREEN_CAMPAIGN_VIEW = "homescreen.campaign.view";
inline constexpr Name HOME_SCREEN_CAMPAIGN_VIEW_ALL = "homescreen.campaign.view_all";
inline constexpr Name HOME_SCREEN_COLLECTOR_TIMELINE_VIEW_ALL = "homescreen.collector_timeline.view_all";
inline constexpr Name HOME_SCREEN_AWARDS_VIEW_ALL = "homescreen.awards.view_all";
inline constexpr Name HOME_SCREEN_AWARDS_AWARD_CLICKED = "homescreen.awards.award_clicked";
// The same outcome has another name when it belongs to the sets family: SETS_CLAIM_AWARD_SUCCESS.
// A total of successful claims has to look for both texts.
inline constexpr Name HOME_SCREEN_AWARDS_CLAIM_AWARD_SUCCESS = "homescreen.awards.claim_award_success";

// The names in this family repeat the text of PRIZE_WHEEL_HEADER instead of being built from it,
// since two Names can't be joined the way adjacent literals can. A change to the header has to be
// made here by hand too, or built names and listed names part ways.
inline constexpr Name PRIZE_WHEEL_SPIN = "prize_wheel.spin";
inline constexpr Name PRIZE_WHEEL_REWARD_POPPED = "prize_wheel.reward_popped";
inline constexpr Name PRIZE_WHEEL_EMPTY = "prize_wheel.empty";
inline constexpr Name PRIZE_WHEEL_CLICKED_PRIZE = "prize_wheel.clicked_prize";
// Visible and pressed are separate events. The ratio of PRIZE_WHEEL_EARN_ENERGY_PRESSED to this
// one shows how often the offer was taken up once it was on view.
inline constexpr Name PRIZE_WHEEL_EARN_ENERGY_SET_VISIBLE = "prize_wheel.earn_energy_set_visible";
inline constexpr Name PRIZE_WHEEL_EARN_ENERGY_PRESSED = "prize_wheel.earn_energy_pressed";

inline constexpr Name OPP_COLLECTION = "opp.collection";
// The same text comes out of std::string(OPP_HEADER) + CARDS_OWNED: "opp." + "cards_owned".
// OPP_COLLECTION matches OPP_HEADER and COLLECTION likewise, so a change to either key would break
// that match.
inline constexpr Name OPP_CARDS_OWNED = "opp.cards_owned";
inline constexpr Name OPP_TRADE = "opp.trade";
inline constexpr Name OPP_IGNORE = "opp.ignore";
inline constexpr Name OPP_REPORT = "opp.report";
inline constexpr Name OPP_CURATED_COLLECTIONS = "opp.curated_collections";
inline constexpr Name OPP_TROPHY = "opp.trophy";
inline constexpr Name OPP_TROPHIY_CLICKED = "opp.trophy_clicked";
// Here ".clicked" follows a dot, so the name can be built with LOWER_CLICKED_SUFFIX. The trophy
// event just above has "_clicked" with an underscore and can't be built that way.
inline constexpr Name OPP_AVATAR_CLICKED = "opp.avatar.clicked";
// The text writes "wishlist" as one word, and the next constant writes "tradelist" so too.
// VIEWED_WISH_LIST and CARD_ADDED_TO_WISH_LIST split it as "wish_list". A search for one spelling
// doesn't find the other.
inline constexpr Name OPP_WISHLIST_ADD_TO_NEW_TIMELINE_POST_CLICKED =
    "opp.wishlist.add_to_new_timeline_post_clicked";
inline constexpr Name OPP_TRADELIST_ADD_TO_NEW_TIMELINE_POST_CLICKED =
    "opp.tradelist.add_to_new_timeline_post_clicked";
inline constexpr Name OPP_USER_MUTED = "opp..user_muted";
inline constexpr Name OPP_USER_UNMUTED = "opp..user_unmuted";

// The currency is part of the event name, in the singular: "coin" here and "gem" in the next
// event. Currency::COINS is "coins", so joining it with "_wallet" would give a different text.
inline constexpr Name COIN_WALLET_ADD_CURRENCY_CLICKED = "coin_wallet.add_currency.clicked";

inline constexpr Name GEM_WALLET_ADD_CURRENCY_CLICKED = "gem_wallet.add_currency.clicked";

inline constexpr Name PROFILE_COLLECTION_SCORE = "profile.collection_score";
inline constexpr Name PROFILE_TROPHY = "profile.trophy";
inline constexpr Name PROFILE_SETTINGS = "profile.settings";
inline constexpr Name PROFILE_CUSTOMIZE = "profile.customize";
inline constexpr Name PROFILE_FAVORITES = "profile.favorites";
inline constexpr Name PROFILE_COLLECTOR_TIMELINE = "profile.collector_timeline";
// An event, not to be mixed up with the key VIEWED_PROFILE_ID, "viewed_profile_id". The dot after
// the family is the quickest way to tell them apart.
inline constexpr Name PROFILE_VIEWED_PROFILE = "profile.viewed_profile";
inline constexpr Name PROFILE_CHANGED_AVATAR = "profile.changed_avatar";
// Equal to PROFILE_HEADER, FOLLOWING and LOWER_CLICKED_SUFFIX in a row: "profile." + "following" +
// ".clicked". With CLICKED_SUFFIX the C would be a capital and the result another event.
inline constexpr Name PROFILE_FOLLOWING_CLICKED = "profile.following.clicked";
inline constexpr Name PROFILE_FOLLOWERS_CLICKED = "profile.followers.clicked";
inline constexpr Name PROFILE_SEARCH_CLICKED = "profile..search.clicked";
inline constexpr Name PROFILE_AVATAR_CLICKED = "profile.avatar.clicked";
// The middle word tells the list in which the action was taken. The followers, following and
// blocked lists each have follow_new_person, go_to_profile and unfollow under their own name, and
// the likers family has the same three. A count of all new follows has to add these up, with
// OTHER_PROFILE_FOLLOW_NEW_PERSON as well.
inline constexpr Name PROFILE_FOLLOWERS_FOLLOW_NEW_PERSON = "profile.followers.follow_new_person";
inline constexpr Name PROFILE_FOLLOWERS_GO_TO_PROFILE = "profile.followers.go_to_profile";
inline constexpr Name PROFILE_FOLLOWERS_UNFOLLOW = "profile.followers.unfollow";
inline constexpr Name PROFILE_FOLLOWING_SEARCH = "profile.following.search";
inline constexpr Name PROFILE_FOLLOWING_FOLLOW_NEW_PERSON = "profile.following.follow_new_person";
inline constexpr Name PROFILE_FOLLOWING_GO_TO_PROFILE = "profile.following.go_to_profile";
inline constexpr Name PROFILE_FOLLOWING_UNFOLLOW = "profile.following.unfollow";
inline constexpr Name PROFILE_SORT_FILTER = "profile.sort_filter";
inline constexpr Name PROFILE_BLOCKED_FOLLOW_NEW_PERSON = "profile.blocked.follow_new_person";
inline constexpr Name PROFILE_BLOCKED_UNFOLLOW = "profile.blocked.unfollow";
inline constexpr Name PROFILE_BLOCKED_GO_TO_PROFILE = "profile.blocked.go_to_profile";

inline constexpr Name LIKERS_GO_TO_PROFILE = "likers.go_to_profile";
inline constexpr Name LIKERS_FOLLOW_NEW_PERSON = "likers.follow_new_person";
inline constexpr Name LIKERS_UNFOLLOW = "likers.unfollow";

inline constexpr Name OTHER_PROFILE_FOLLOW_NEW_PERSON = "other_profile.follow_new_person";
inline constexpr Name OTHER_PROFILE_UNFOLLOW = "other_profile.unfollow";
// Blocking and unblocking belong to this family, while the actions taken in the blocked list are
// under "profile.blocked.". The two starts share no prefix, so a report on blocking has to name
// both.
inline constexpr Name OTHER_PROFILE_BLOCK = "other_profile.block";
inline constexpr Name OTHER_PROFILE_UNBLOCK = "other_profile.unblock";

inline constexpr Name REGISTRATION_EXISTING_USER_VENZO = "registration.existing_user_venzo";
// Facebook, Google and Apple each have four names: a button click for a new user, one for an
// existing user, an account created, and an existing user. They are not kept together: Google's
// existing user, for example, stands after the login page names. To add a service in the same
// manner, look for all four.
inline constexpr Name REGISTRATION_EXISTING_USER_FACEBOOK = "registration.existing_user_facebook";
inline constexpr Name REGISTRATION_FACEBOOK_BUTTON_CLICKED_EXISTING =
    "registration.facebook_button_clicked_existing";
inline constexpr Name REGISTRATION_FACEBOOK_BUTTON_CLICKED_NEW = "registration.facebook_button_clicked_new";
inline constexpr Name REGISTRATION_GOOGLE_BUTTON_CLICKED_NEW = "registration.google_button_clicked_new";
inline constexpr Name REGISTRATION_GOOGLE_BUTTON_CLICKED_EXISTING =
    "registration.google_button_clicked_existing";
inline constexpr Name REGISTRATION_FORGOT_LOGIN_INFO_CLICKED = "registration.forgot_login_info_clicked";
inline constexpr Name REGISTRATION_FACEBOOK_ACCOUNT_CREATED = "registration.facebook_account_created";
inline constexpr Name REGISTRATION_GOOGLE_ACCOUNT_CREATED = "registration.google_account_created";
// This name and the next say "_auth_" where those of Facebook, Google and Apple say "_button_" for
// the click and nothing for the created account. Swapping the provider's word in one of those
// names therefore doesn't give this text.
inline constexpr Name REGISTRATION_VENZO_AUTH_CLICKED_NEW = "registration.venzo_auth_clicked_new";
inline constexpr Name REGISTRATION_VENZO_AUTH_ACCOUNT_CREATED = "registration.venzo_auth_account_created";
inline constexpr Name REGISTRATION_SIGNUP_BONUS_POPUP_VIEWED = "registration.signup_bonus_popup.viewed";
inline constexpr Name REGISTRATION_SIGNUP_BONUS_POPUP_CLAIMED = "registration.signup_bonus_popup.claimed";
inline constexpr Name REGISTRATION_LOGIN_PAGE_VIEWED = "registration.login_page.viewed";
// The sign-up link on the login page. Its mirror is REGISTRATION_NEW_SIGNUP_PAGE_LOGIN_CLICKED,
// the login link on the sign-up page. The page comes first in the text and the target second, so
// take care not to swap them.
inline constexpr Name REGISTRATION_LOGIN_PAGE_SIGN_UP_CLICKED = "registration.login_page.sign_up_clicked";
inline constexpr Name REGISTRATION_EXISTING_USER_GOOGLE = "registration.existing_user_google";
inline constexpr Name REGISTRATION_NEW_SIGNUP_PAGE_VIEWED = "registration.new_signup_page.viewed";
inline constexpr Name REGISTRATION_NEW_SIGNUP_PAGE_LOGIN_CLICKED =
    "registration.new_signup_page.login_clicked";
inline constexpr Name REGISTRATION_NEED_HELP_SIGNING_IN = "registration.need_help_signing_in";
inline constexpr Name REGISTRATION_LOGIN_PAGE_EXIT = "registration.login_page.exit";
// The sign-up page has two exits, "sign_up_selection_exit" and "sign_up_exit", while the login
// page has the single ".exit". A filter on the ending ".exit" finds just the login page's event.
inline constexpr Name REGISTRATION_NEW_SIGNUP_PAGE_SIGN_UP_SELECTION_EXIT =
    "registration.new_signup_page.sign_up_selection_exit";
inline constexpr Name REGISTRATION_NEW_SIGNUP_PAGE_SIGN_UP_EXIT = "registration.new_signup_page.sign_up_exit";
inline constexpr Name REGISTRATION_APPLE_BUTTON_CLICKED_NEW = "registration.apple_button_clicked_new";
inline constexpr Name REGISTRATION_APPLE_BUTTON_CLICKED_EXISTING =
    "registration.apple_button_clicked_existing";
inline constexpr Name REGISTRATION_APPLE_ACCOUNT_CREATED = "registration.apple_account_created";
inline constexpr Name REGISTRATION_EXISTING_USER_APPLE = "registration.existing_user_apple";

// The first of four: the popup's appearance, then the answers continue, cancel and signup. The
// unverified family repeats the pattern with verify in place of signup. Comparing the answers with
// the number displayed shows how many popups were left without one.
inline constexpr Name GUEST_GATE_POPUP_DISPLAYED = "guest.gate_popup.displayed";
inline constexpr Name GUEST_GATE_POPUP_CONTINUE = "guest.gate_popup.continue";
inline constexpr Name GUEST_GATE_POPUP_CANCEL = "guest.gate_popup.cancel";
inline constexpr Name GUEST_GATE_POPUP_SIGNUP = "guest.gate_popup.signup";

inline constexpr Name UNVERIFIED_GATE_POPUP_DISPLAYED = "unverified.gate_popup.displayed";
inline constexpr Name UNVERIFIED_GATE_POPUP_CONTINUE = "unverified.gate_popup.continue";
inline constexpr Name UNVERIFIED_GATE_POPUP_CANCEL = "unverified.gate_popup.cancel";
inline constexpr Name UNVERIFIED_GATE_POPUP_VERIFY = "unverified.gate_popup.verify";

inline constexpr Name CRAFTING_STARTED_CRAFT = "crafting.started_craft";
inline constexpr Name CRAFTING_CLAIMED = "crafting.claimed";
inline constexpr Name CRAFTING_SKIPPED = "crafting.skipped";

inline constexpr Name MISSIONS_CLAIMED = "Missions.Claimed";

// A claimed pack has this name here and "homescreen.free_pack.claim" in the homescreen family.
// Both the family and the form of the verb differ, so neither text can be derived from the other.
inline constexpr Name FREE_PACK_GIVEAWAY_CLAIMED = "free_pack_giveaway.claimed";

// The page number is part of the text, directly after "Page". Page 3 gives "FTUE.Page3.Viewed" and
// "FTUE.Page3.Skip". There are constants for pages 1 to 4, so a further page needs a pair of its
// own here.
inline constexpr Name FTUE_PAGE1_VIEWED = "FTUE.Page1.Viewed";
inline constexpr Name FTUE_PAGE1_SKIP = "FTUE.Page1.Skip";
inline constexpr Name FTUE_PAGE2_VIEWED = "FTUE.Page2.Viewed";
inline constexpr Name FTUE_PAGE2_SKIP = "FTUE.Page2.Skip";
inline constexpr Name FTUE_PAGE3_VIEWED = "FTUE.Page3.Viewed";
inline constexpr Name FTUE_PAGE3_SKIP = "FTUE.Page3.Skip";
inline constexpr Name FTUE_PAGE4_VIEWED = "FTUE.Page4.Viewed";
inline constexpr Name FTUE_PAGE4_SKIP = "FTUE.Page4.Skip";
inline constexpr Name FTUE_START = "FTUE.Start";
inline constexpr Name FTUE_COMPLETED = "FTUE.Completed";
inline constexpr Name FTUE_SIGN_UP_PAGE_SIGNUP_BUTTON_CLICKED = "FTUE.Sign_Up_Page.Signup_Button.Clicked";
inline constexpr Name FTUE_SIGN_UP_PAGE_LOGIN_BUTTON_CLICKED = "FTUE.Sign_Up_Page.Login_Button.Clicked";
// This text has a 1 after "Sign_Up_Page", while the two button events above have a dot there. A
// filter on "FTUE.Sign_Up_Page." finds the buttons and misses the view; leave off the last dot to
// get all three.
inline constexpr Name FTUE_SIGN_UP_PAGE1_VIEWED = "FTUE.Sign_Up_Page1.Viewed";
inline constexpr Name FTUE_NOTIFICATIONS_ON = "FTUE.Notifications_On";
inline constexpr Name FTUE_CONTINUE_AS_GUEST = "FTUE.Continue_As_Guest";
inline constexpr Name FTUE_CAME_FROM_FTUE = "FTUE.Came_From_FTUE";

// This family is distinct from "guest.gate_popup." above. Both have an event for signing up,
// "GuestPopUp.SignUp" and "guest.gate_popup.signup", and they are spelled differently in case and
// in structure.
inline constexpr Name GUEST_POP_UP_DISMISS = "GuestPopUp.Dismiss";
inline constexpr Name GUEST_POP_UP_SIGN_UP = "GuestPopUp.SignUp";

inline constexpr Name HELP_HOWTO = "help.howto";

// The family is "dynamic_store.", which doesn't begin with "store.". A filter on that start finds
// STORE_VIEW_DYNAMIC but not this event.
inline constexpr Name DYNAMIC_STORE_SELECTED_SET = "dynamic_store.selected_set";

inline constexpr Name STORE_VIEW_STORE_FRONT = "store.view_store_front";
inline constexpr Name STORE_VIEW_CATEGORY = "store.view_category";
inline constexpr Name STORE_VIEW_PRODUCT = "store.view_product";
inline constexpr Name STORE_VIEW_DYNAMIC = "store.view_dynamic";
inline constexpr Name STORE_VIEW_CURRENCY = "store.view_currency";
inline constexpr Name STORE_VIEW_GET_MORE_CURRENCY = "store.view_get_more_currency";
inline constexpr Name STORE_VIEW_FREE_COINS = "store.view_free_coins";
// The click is reported apart from its outcome, which has the two names that follow. PURCHASE,
// "purchase", is a further event outside this family, so adding them together would count one
// purchase more than once.
inline constexpr Name STORE_PURCHASE_CLICKED = "store.purchase_clicked";
inline constexpr Name STORE_PURCHASE_CONFIRMED = "store.purchase_confirmed";
inline constexpr Name STORE_PURCHASE_CANCELLED = "store.purchase_cancelled";
// From here the text goes on with a dot after "purchase", where the three events above have an
// underscore. "store.purchase." as a filter finds the three names about set progress and completed
// sets; "store.purchase" finds all six.
inline constexpr Name STORE_PURCHASE_SET_PROGRESS_BAR_DISPLAYED = "store.purchase.set_progress_bar_displayed";
inline constexpr Name STORE_PURCHASE_CLICKED_VIEW_SET_PROGRESS = "store.purchase.clicked_view_set_progress";
inline constexpr Name STORE_PURCHASE_COMPLETED_SET = "store.purchase.completed_set";
inline constexpr Name STORE_LINK_CLICKED = "store.link_clicked";

// The text ends in the currency exactly as Currency spells it: "rewarded_ads.watch.earn_" +
// "coins". The next one does so with "gems". Keep them in step if a currency's text changes.
inline constexpr Name REWARDED_ADS_WATCH_EARN_COINS = "rewarded_ads.watch.earn_coins";
inline constexpr Name REWARDED_ADS_WATCH_EARN_GEMS = "rewarded_ads.watch.earn_gems";
inline constexpr Name REWARDED_ADS_SHOW = "rewarded_ads.show";

inline constexpr Name MEDIATION_ADS_SHOW = "mediation_ads.show";

// The names with a dot cover the request, the response and the verification. IAP_PURCHASE_ATTEMPT,
// "iap_purchase_attempt", and IAP_REVENUE, "__iap__", lie outside this family, so a filter on
// "iap." doesn't show them.
inline constexpr Name IAP_VERIFIED = "iap.verified";
inline constexpr Name IAP_REQUEST = "iap.request";
inline constexpr Name IAP_RESPONSE = "iap.response";

inline constexpr Name TRADES_BLINDTRADE_BUTTON_SELECT = "trades.blindtrade_button.select";
inline constexpr Name TRADES_INCOMING_TRADE_SELECT = "trades.incoming_trade.select";
inline constexpr Name TRADES_OUTGOING_TRADE_SELECT = "trades.outgoing_trade.select";
inline constexpr Name TRADES_TRADE_TAB_SELECT = "trades.trade_tab.select";
inline constexpr Name TRADES_TRADEFEED_TAB_SELECT = "trades.tradefeed_tab.select";
// This and the three names after it put the result in the past tense: accepted, declined,
// countered, proposed. The pressed buttons are reported by the tradetable family, for example
// "tradetable.accept_button.select", so a press and a result can be told apart.
inline constexpr Name TRADES_TRADE_ACCEPTED = "trades.trade_accepted";
inline constexpr Name TRADES_TRADE_DECLINED = "trades.trade_declined";
inline constexpr Name TRADES_TRADE_COUNTERED = "trades.trade_countered";
inline constexpr Name TRADES_TRADE_PROPOSED = "trades.trade_proposed";
inline constexpr Name TRADES_SORT_VIEWED = "trades.sort.viewed";

inline constexpr Name TRADETABLE_VIEW_CHANGE_BUTTON_SELECT = "tradetable.view_change_button.select";
inline constexpr Name TRADETABLE_ACCEPT_BUTTON_SELECT = "tradetable.accept_button.select";
inline constexpr Name TRADETABLE_POST_COMMENT = "tradetable.post_comment";
inline constexpr Name TRADETABLE_MAXIMIZE_COMMENTS_CLICKED = "tradetable.maximize_comments.Clicked";
inline constexpr Name TRADETABLE_MINIMIZE_COMMENTS_CLICKED = "tradetable.minimize_comments.Clicked";
// A second button in accepting a trade, separate from TRADETABLE_ACCEPT_BUTTON_SELECT. Counting
// both as acceptances would count a trade twice when both were pressed.
inline constexpr Name TRADETABLE_ACCEPT_TRADE_OK_BUTTON_SELECT = "tradetable.accept_trade_ok_button.select";
inline constexpr Name TRADETABLE_REVISE_BUTTON_SELECT = "tradetable.revise_button.select";
inline constexpr Name TRADETABLE_DECLINE_BUTTON_SELECT = "tradetable.decline_button.select";
inline constexpr Name TRADETABLE_EDIT_BUTTON_SELECT = "tradetable.edit_button.select";
inline constexpr Name TRADETABLE_DELETE_BUTTON_SELECT = "tradetable.delete_button.select";
inline constexpr Name TRADETABLE_NEW_TRADE_BUTTON_SELECT = "tradetable.new_trade_button.select";
inline constexpr Name TRADETABLE_TRADE_AGAIN_BUTTON_SELECT = "tradetable.trade_again_button.select";

inline constexpr Name BLINDTRADE_FIND_USER_BUTTON_SELECT = "blindtrade.find_user_button.select";
inline constexpr Name BLINDTRADE_SELECT_TRADE_PARTNER = "blindtrade.select_trade_partner";

// The action has the same ending in both families, "select_trade_partner", and the family tells
// the kind of trade. Filter on the ending to get both, or on the whole text for one.
inline constexpr Name OPENTRADE_SELECT_TRADE_PARTNER = "opentrade.select_trade_partner";

inline constexpr Name MAIL_CLAIM = "Mail.Claim";
// Four families have a link_clicked event: store, article, campaigns and this one, which alone
// among them has a capital in its text. A search that minds case has to write "Mail".
inline constexpr Name MAIL_LINK_CLICKED = "Mail.link_clicked";

inline constexpr Name TIMED_CLAIMABLE_CLAIM = "timed_claimable.claim";

inline constexpr Name COLLECTION_FILTERED = "collection.filtered";
inline constexpr Name COLLECTION_FLIP_ALL_CARDS = "collection.flip_all_cards";
inline constexpr Name COLLECTION_TOGGLE_TAGS_EYES_BUTTON = "collection.toggle_tags_eyes_button";

// The four names that begin "card.added_to_" count additions. They say nothing of cards taken off
// a list, so a list's present contents can't be worked out from them.
inline constexpr Name CARD_ADDED_TO_FAVORITES = "card.added_to_favorites";
inline constexpr Name CARD_ADDED_TO_TRADE_LIST = "card.added_to_trade_list";
inline constexpr Name CARD_ADDED_TO_WISH_LIST = "card.added_to_wish_list";
inline constexpr Name CARD_ADDED_TO_BOOKMARKS = "card.added_to_bookmarks";
// Locking and unlocking are two events, not one event with a value. Whether a card is locked
// follows from the later of the two reported for it.
inline constexpr Name CARD_LOCKED_FROM_TRADE = "card.locked_from_trade";
inline constexpr Name CARD_UNLOCKED_FROM_TRADE = "card.unlocked_from_trade";
inline constexpr Name CARD_VIEWED_CARD_FULLSCREEN = "card.viewed_card_fullscreen";
inline constexpr Name CARD_CLICKED_MORE_INFO = "card.clicked_more_info";
inline constexpr Name CARD_CLICKED_DYNAMIC_STORE = "card.clicked_dynamic_store";
inline constexpr Name CARD_CLICKED_TRADE_MENU = "card.clicked_trade_menu";
inline constexpr Name CARD_FLIPPED_TO_BACK = "card.flipped_to_back";
// A prefix of CARD_VIEWED_CARD_FULLSCREEN, "card.viewed_card_fullscreen". Match the whole text, or
// the fullscreen views are counted here as well.
inline constexpr Name CARD_VIEWED_CARD = "card.viewed_card";
inline constexpr Name CARD_ADD_TO_EXISTING_CURATED_COLLECTION = "card.add_to_existing_curated_collection";
// This ends in "_clicked" and stands for the click. The addition itself has its own name in
// another family, CURATED_COLLECTIONS_COLLECTIBLE_ADDED_TO_NEW_COLLECTION.
inline constexpr Name CARD_ADD_TO_NEW_CURATED_COLLECTION_CLICKED =
    "card.add_to_new_curated_collection_clicked";
inline constexpr Name CARD_ADD_TO_NEW_TIMELINE_POST_CLICKED = "card.add_to_new_timeline_post_clicked";

inline constexpr Name ANNOUNCEMENTS_RATED_APP = "Announcements.RatedApp";
inline constexpr Name ANNOUNCEMENTS_FEEDBACK_RECEIVED = "Announcements.FeedbackReceived";
inline constexpr Name ANNOUNCEMENTS_DISMISSED = "Announcements.Dismissed";
inline constexpr Name ANNOUNCEMENTS_GET_STARTED = "Announcements.GetStarted";

inline constexpr Name NAV_MENU_CLICKED = "nav_menu.Clicked";
// The names after NAV_MENU_CLICKED follow one form: NAV_MENU_HEADER, the entry's word,
// CLICKED_SUFFIX. For "wheel" that gives "nav_menu." + "wheel" + ".Clicked". The word is the
// menu's own: the wheel's other events begin with "prize_wheel.", so don't take it from there.
inline constexpr Name NAV_MENU_WHEEL_CLICKED = "nav_menu.wheel.Clicked";
inline constexpr Name NAV_MENU_STORE_CLICKED = "nav_menu.store.Clicked";
// Not the same as NAV_MENU_TRADE_BUTTON_CLICKED, "nav_menu_trade_button_clicked", which has
// underscores throughout and so doesn't begin with NAV_MENU_HEADER.
inline constexpr Name NAV_MENU_TRADE_CLICKED = "nav_menu.trade.Clicked";
inline constexpr Name NAV_MENU_AWARDS_CLICKED = "nav_menu.awards.Clicked";
inline constexpr Name NAV_MENU_COLLECTION_CLICKED = "nav_menu.collection.Clicked";
inline constexpr Name NAV_MENU_MISSIONS_CLICKED = "nav_menu.missions.Clicked";
inline constexpr Name NAV_MENU_NEWS_CLICKED = "nav_menu.news.Clicked";
inline constexpr Name NAV_MENU_HOME_CLICKED = "nav_menu.home.Clicked";
inline constexpr Name NAV_MENU_SETTINGS_CLICKED = "nav_menu.settings.Clicked";
inline constexpr Name NAV_MENU_PROFILE_CLICKED = "nav_menu.profile.Clicked";
inline constexpr Name NAV_MENU_FUSION_CLICKED = "nav_menu.fusion.Clicked";
inline constexpr Name NAV_MENU_CONTESTS_CLICKED = "nav_menu.contests.Clicked";
inline constexpr Name NAV_MENU_TIMELINE_CLICKED = "nav_menu.timeline.Clicked";
inline constexpr Name NAV_MENU_CAMPAIGNS_CLICKED = "nav_menu.campaigns.Clicked";

inline constexpr Name ARTICLE_VIEWED_ARTICLE = "article.viewed_article";
inline constexpr Name ARTICLE_VIEWED_COMMENTS = "article.viewed_comments";
inline constexpr Name ARTICLE_VIEW_FILTER_OPTIONS = "article.view_filter_options";
inline constexpr Name ARTICLE_SET_FILTER_OPTIONS = "article.set_filter_options";
inline constexpr Name ARTICLE_LIKED_ARTICLE = "article.liked_article";
inline constexpr Name ARTICLE_UNLIKED_ARTICLE = "article.unliked_article";
inline constexpr Name ARTICLE_LINK_CLICKED = "article.link_clicked";
// Start and completion are separate events, and so are the two kinds of error, in loading and in
// playback. A video that is begun and broken off can thus show up as played without a matching
// completion.
inline constexpr Name ARTICLE_VIDEO_HAS_BEEN_PLAYED = "article.video.has_been_played";
inline constexpr Name ARTICLE_VIDEO_HAS_BEEN_COMPLETED = "article.video.has_been_completed";
inline constexpr Name ARTICLE_VIDEO_LOADING_ERROR = "article.video.loading_error";
inline constexpr Name ARTICLE_VIDEO_PLAYBACK_ERROR = "article.video.playback_error";

inline constexpr Name ARTICLE_DETAIL_CLICKED_CARD = "article_detail.clicked_card";

inline constexpr Name FEED_POSTED_COMMENT = "Feed.posted_comment";
inline constexpr Name FEED_DELETED_COMMENT = "Feed.deleted_comment";
inline constexpr Name FEED_LIKED_COMMENT = "Feed.liked_comment";
inline constexpr Name FEED_FLAGGED_COMMENT = "Feed.flagged_comment";
inline constexpr Name FEED_TRADE_CLICKED = "Feed.trade_clicked";
inline constexpr Name FEED_ATTEMPT_TO_COMMENT = "Feed.attempt_to_comment";
// The second word is written "sortFilter" here. The profile, curated collection and timeline
// families write "sort_filter", so a search across families has to allow for both.
inline constexpr Name FEED_SORT_FILTER = "Feed.sortFilter";
inline constexpr Name FEED_COMMENT_CLICKED = "Feed.comment.clicked";
inline constexpr Name FEED_COMMENT_REPLIED = "Feed.comment.replied";
// Replies to a threaded comment are kept apart from FEED_COMMENT_REPLIED, "Feed.comment.replied".
// A total of replies needs both texts.
inline constexpr Name FEED_THREADED_COMMENT_REPLIED = "Feed.threaded_comment.replied";
inline constexpr Name FEED_THREADED_COMMENT_LIKED = "Feed.threaded_comment.liked";
inline constexpr Name FEED_THREADED_COMMENT_TRADE = "Feed.threaded_comment.trade";

inline constexpr Name INBOX_CLICKED = "Inbox.clicked";

inline constexpr Name SETTINGS_CHANGED_SETTING = "settings.changed_setting";

inline constexpr Name CONTESTS_JOIN_SEE_DETAILS = "contests.join.see_details";
// The second word names the place. Feed, prizes, schedule and eligible cards occur under both
// "contest_details" and "joined", so the same tap has two names, and choosing the wrong constant
// files it under the other place.
inline constexpr Name CONTESTS_CONTEST_DETAILS_JOIN_CLICKED = "contests.contest_details.join_clicked";
inline constexpr Name CONTESTS_CONTEST_DETAILS_FEED_CLICKED = "contests.contest_details.feed_clicked";
inline constexpr Name CONTESTS_CONTEST_DETAILS_PRIZES_CLICKED = "contests.contest_details.prizes_clicked";
inline constexpr Name CONTESTS_CONTEST_DETAILS_SCHEDULE_CLICKED = "contests.contest_details.schedule_clicked";
inline constexpr Name CONTESTS_CONTEST_DETAILS_ELIGIBLE_CARDS_CLICKED =
    "contests.contest_details.eligible_cards_clicked";
inline constexpr Name CONTESTS_JOINED_VIEW_LINEUP_CLICKED = "contests.joined.view_lineup_clicked";
inline constexpr Name CONTESTS_JOINED_EDIT_LINEUP_CLICKED = "contests.joined.edit_lineup_clicked";
inline constexpr Name CONTESTS_JOINED_FEED_CLICKED = "contests.joined.feed_clicked";
inline constexpr Name CONTESTS_JOINED_PRIZES_CLICKED = "contests.joined.prizes_clicked";
inline constexpr Name CONTESTS_JOINED_SCORING_CLICKED = "contests.joined.scoring_clicked";
inline constexpr Name CONTESTS_JOINED_STANDINGS_CLICKED = "contests.joined.standings_clicked";
inline constexpr Name CONTESTS_JOINED_ELIGIBLE_CARDS_CLICKED = "contests.joined.eligible_cards_clicked";
inline constexpr Name CONTESTS_JOINED_SCHEDULE_CLICKED = "contests.joined.schedule_clicked";
inline constexpr Name CONTESTS_JOINED_INVITE_FRIENDS_CLICKED = "contests.joined.invite_friends_clicked";
inline constexpr Name CONTESTS_JOINED_SEE_DETAILS_CLICKED = "contests.joined.see_details_clicked";
inline constexpr Name CONTESTS_JOINED_CLAIM_PRIZE = "contests.joined.claim_prize";
inline constexpr Name CONTESTS_LINEUP_SCHEDULE_CLICKED = "contests.lineup.schedule_clicked";
inline constexpr Name CONTESTS_LINEUP_EDIT_LINEUP_CLICKED = "contests.lineup.edit_lineup_clicked";
inline constexpr Name CONTESTS_LINEUP_EDIT_LINEUP_SLOT_CLICKED = "contests.lineup.edit_lineup_slot_clicked";
inline constexpr Name CONTESTS_STANDINGS_USER_CLICKED = "contests.standings.user_clicked";
inline constexpr Name CONTESTS_STANDINGS_PRIZES_CLICKED = "contests.standings.prizes_clicked";
inline constexpr Name CONTESTS_SCORING_SCHEDULE_CLICKED = "contests.scoring.schedule_clicked";
inline constexpr Name CONTESTS_SCORING_SCORING_INFO_CLICKED = "contests.scoring.scoring_info_clicked";
// Confirming a lineup and confirming an edit are two events. Add CONTESTS_LINEUP_CONFIRM_EDIT to
// get all confirmations.
inline constexpr Name CONTESTS_LINEUP_CONFIRM_LINEUP = "contests.lineup.confirm_lineup";
inline constexpr Name CONTESTS_LINEUP_CONFIRM_EDIT = "contests.lineup.confirm_edit";
inline constexpr Name CONTESTS_CONTEST_DETAILS_JOIN_GATE_POPUP_DISPLAYED =
    "contests.contest_details.join_gate_popup.displayed";
inline constexpr Name CONTESTS_CONTEST_DETAILS_JOIN_GATE_POPUP_DISMISS =
    "contests.contest_details.join_gate_popup.dismiss";
inline constexpr Name CONTESTS_CONTEST_DETAILS_JOIN_GATE_POPUP_STORE =
    "contests.contest_details.join_gate_popup.store";

inline constexpr Name CURATED_COLLECTIONS_COLLECTIONS_SHOWN = "curated_collections.collections_shown";
inline constexpr Name CURATED_COLLECTIONS_COLLECTION_DETAILS_SHOWN =
    "curated_collections.collection_details_shown";
inline constexpr Name CURATED_COLLECTIONS_COLLECTIONS_COLLECTION_CLICKED =
    "curated_collections.collections.collection_clicked";
// The second word is the plural "collections" here and the singular in the next constant. The
// likes, unlikes, views of likes and featured collectible events come in such pairs, whose
// identifiers differ by one S. The compiler accepts either, so check that letter when using them.
inline constexpr Name CURATED_COLLECTIONS_COLLECTIONS_LIKE_CLICKED =
    "curated_collections.collections.like_clicked";
inline constexpr Name CURATED_COLLECTIONS_COLLECTION_LIKE_CLICKED =
    "curated_collections.collection.like_clicked";
inline constexpr Name CURATED_COLLECTIONS_COLLECTIONS_UNLIKE_CLICKED =
    "curated_collections.collections.unlike_clicked";
inline constexpr Name CURATED_COLLECTIONS_COLLECTION_UNLIKE_CLICKED =
    "curated_collections.collection.unlike_clicked";
inline constexpr Name CURATED_COLLECTIONS_COLLECTIONS_VIEW_LIKES_CLICKED =
    "curated_collections.collections.view_likes_clicked";
inline constexpr Name CURATED_COLLECTIONS_COLLECTION_VIEW_LIKES_CLICKED =
    "curated_collections.collection.view_likes_clicked";
inline constexpr Name CURATED_COLLECTIONS_COLLECTIONS_SET_FEATURED_COLLECTIBLE_CLICKED =
    "curated_collections.collections.set_featured_collectible_clicked";
inline constexpr Name CURATED_COLLECTIONS_COLLECTION_SET_FEATURED_COLLECTIBLE_CLICKED =
    "curated_collections.collection.set_featured_collectible_clicked";
inline constexpr Name CURATED_COLLECTIONS_COLLECTION_ADD_COLLECTIBLES_CLICKED =
    "curated_collections.collection.add_collectibles_clicked";
inline constexpr Name CURATED_COLLECTIONS_COLLECTIONS_CREATE_CLICKED =
    "curated_collections.collections.create_clicked";
inline constexpr Name CURATED_COLLECTIONS_COLLECTIONS_CREATED = "curated_collections.collections.created";
inline constexpr Name CURATED_COLLECTIONS_COLLECTIONS_DUPLICATED =
    "curated_collections.collections.duplicated";
inline constexpr Name CURATED_COLLECTIONS_COLLECTION_DELETED = "curated_collections.collection.deleted";
inline constexpr Name CURATED_COLLECTIONS_COLLECTIONS_MODE_SWITCHED =
    "curated_collections.collections.mode_switched";
inline constexpr Name CURATED_COLLECTIONS_COLLECTION_VIEW_ODE_SWITCHED =
    "curated_collections.collection.view_ode_switched";
inline constexpr Name CURATED_COLLECTIONS_COLLECTIBLE_ADDED_TO_EXISTING_COLLECTION =
    "curated_collections.collectible_added_to_existing_collection";
inline constexpr Name CURATED_COLLECTIONS_COLLECTIBLE_ADDED_TO_NEW_COLLECTION =
    "curated_collections.collectible_added_to_new_collection";
inline constexpr Name CURATED_COLLECTIONS_SEARCH = "curated_collections.search";
inline constexpr Name CURATED_COLLECTIONS_SORT_FILTER = "curated_collections.sort_filter";

inline constexpr Name CURATED_COLLECTION_COLLECTION_CHANGES_APPLIED =
    "curated_collection.collection.changes_applied";
// The click on delete. The deletion has another name in the plural family,
// CURATED_COLLECTIONS_COLLECTION_DELETED, so clicks that led to nothing show as a difference
// between the two.
inline constexpr Name CURATED_COLLECTION_COLLECTION_DELETE_CLICKED =
    "curated_collection.collection.delete_clicked";
inline constexpr Name CURATED_COLLECTION_COLLECTION_DUPLICATE_CLICKED =
    "curated_collection.collection.duplicate_clicked";
// The family is singular here. With its dot, "curated_collection." doesn't match the
// "curated_collections." names; without the dot it would match both families.
inline constexpr Name CURATED_COLLECTION_SEARCH = "curated_collection.search";
inline constexpr Name CURATED_COLLECTION_SORT_FILTER = "curated_collection.sort_filter";

inline constexpr Name COLLECTOR_TIMELINE_POSTS_SHOWN = "collector_timeline.posts_shown";
inline constexpr Name COLLECTOR_TIMELINE_POSTS_TRADE_CLICKED = "collector_timeline.posts.trade_clicked";
inline constexpr Name COLLECTOR_TIMELINE_ADD_POST_CLICKED = "collector_timeline.add_post_clicked";
inline constexpr Name COLLECTOR_TIMELINE_POST_DELETED = "collector_timeline.post_deleted";
inline constexpr Name COLLECTOR_TIMELINE_POST_MAXIMIZED = "collector_timeline.post_maximized";
inline constexpr Name COLLECTOR_TIMELINE_POST_MINIMIZED = "collector_timeline.post_minimized";
inline constexpr Name COLLECTOR_TIMELINE_POST_WISHLIST_OPEN = "collector_timeline.post_wishlist_open";
inline constexpr Name COLLECTOR_TIMELINE_POST_TRADELIST_OPEN = "collector_timeline.post_tradelist_open";
inline constexpr Name COLLECTOR_TIMELINE_POST_CURATED_COLLECTION_OPEN =
    "collector_timeline.post_curated_collection_open";
// The text has the plural "posts." before the action, while the events on deleting, maximising or
// flagging begin "post_". A filter on "collector_timeline.post" gets both kinds, and one on
// "collector_timeline.posts." leaves the second kind out.
inline constexpr Name COLLECTOR_TIMELINE_POSTS_LIKE_CLICKED = "collector_timeline.posts.like_clicked";
inline constexpr Name COLLECTOR_TIMELINE_POSTS_UNLIKE_CLICKED = "collector_timeline.posts.unlike_clicked";
inline constexpr Name COLLECTOR_TIMELINE_POSTS_VIEW_LIKES_CLICKED =
    "collector_timeline.posts.view_likes_clicked";
inline constexpr Name COLLECTOR_TIMELINE_ADD_POST_ADD_COLLECTIBLES_CLICKED =
    "collector_timeline.add_post.add_collectibles_clicked";
inline constexpr Name COLLECTOR_TIMELINE_POST_FLAGGED = "collector_timeline.post_flagged";
inline constexpr Name COLLECTOR_TIMELINE_USER_MUTED = "collector_timeline.user_muted";
inline constexpr Name COLLECTOR_TIMELINE_USER_UNMUTED = "collector_timeline.user_unmuted";
inline constexpr Name COLLECTOR_TIMELINE_POST_MENU_OPEN = "collector_timeline.post_menu_open";
inline constexpr Name COLLECTOR_TIMELINE_SEARCH = "collector_timeline.search";
inline constexpr Name COLLECTOR_TIMELINE_SORT_FILTER = "collector_timeline.sort_filter";
inline constexpr Name COLLECTOR_TIMELINE_POST_ADDED = "collector_timeline.post_added";
// Posts added from the tradelist, the wishlist and "cdv" have a word between the family and
// "post_added". The event above has none, so it is not a prefix of these, and a total of added
// posts has to take in all four.
inline constexpr Name COLLECTOR_TIMELINE_TRADELIST_POST_ADDED = "collector_timeline.tradelist.post_added";
inline constexpr Name COLLECTOR_TIMELINE_WISHLIST_POST_ADDED = "collector_timeline.wishlist.post_added";
inline constexpr Name COLLECTOR_TIMELINE_CDV_POST_ADDED = "collector_timeline.cdv.post_added";
inline constexpr Name COLLECTOR_TIMELINE_TIMELINE_FEED_FOLLOW_USERS_CLICKED =
    "collector_timeline.timeline_feed_follow_users.clicked";

// This one ends in the capital ".Clicked", while the rest of the family is in lower case.
// USER_PERFORM_SEARCH, "user.perform_search", is a separate event in another family.
inline constexpr Name SEARCH_SAVE_FROM_INFO_CLICKED = "search.save_from_info.Clicked";
inline constexpr Name SEARCH_ENTERED = "search.entered";
inline constexpr Name SEARCH_PINNED = "search.pinned";
inline constexpr Name SEARCH_UNPINNED = "search.unpinned";
inline constexpr Name SEARCH_REMOVED = "search.removed";

inline constexpr Name CAMPAIGNS_DETAILS_CLICKED = "campaigns.details.clicked";
inline constexpr Name CAMPAIGNS_DETAILS_JOIN_CLICKED = "campaigns.details.join_clicked";
inline constexpr Name CAMPAIGNS_CAMPAIGN_JOINED_TIER_CLICKED = "campaigns.campaign_joined.tier_clicked";
// A click on an objective. Claiming its reward has the longer name that follows,
// "objective_reward_claim_clicked". The two part after "objective_", so neither is a prefix of the
// other and a filter on "objective_clicked" doesn't count claims.
inline constexpr Name CAMPAIGNS_CAMPAIGN_JOINED_OBJECTIVE_CLICKED =
    "campaigns.campaign_joined.objective_clicked";
inline constexpr Name CAMPAIGNS_CAMPAIGN_JOINED_OBJECTIVE_REWARD_CLAIM_CLICKED =
    "campaigns.campaign_joined.objective_reward_claim_clicked";
inline constexpr Name CAMPAIGNS_CAMPAIGN_JOINED_RESTART_CLICKED = "campaigns.campaign_joined.restart_clicked";
inline constexpr Name CAMPAIGNS_LINK_CLICKED = "campaigns.link_clicked";
}  // namespace Corvid::AnalyticsConstants
