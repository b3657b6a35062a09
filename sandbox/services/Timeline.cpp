// Timeline: posts for everybody to see, and to like. Only their author deletes them. Whose posts one doesn't
// want to see is told to services/users/Social.cpp.
#include "sandbox/world/Timeline.h"

#include <algorithm>
#include <fmt/format.h>

#include "engine/base/Crypto.h"
#include "sandbox/Service.h"
#include "sandbox/Times.h"
#include "sandbox/UserText.h"
#include "sandbox/accounts/Relations.h"
#include "sandbox/world/Checklists.h"
#include "sandbox/world/Collectors.h"
#include "sandbox/world/Customizations.h"
#include "sandbox/world/Showcases.h"
#include "sandbox/world/Trophies.h"

namespace Sandbox {
namespace {

// Lets collectors post to a common timeline, read it, and like or flag what others wrote. A stored
// post carries the full list of its likers, and Shown turns it into what the app gets, with a
// count and the latest names instead. Adding a post first gathers text and items and then checks
// that together they show something. Liking and flagging both go through GetOthers, which refuses
// one's own posts.
enum : int { TEXT_TOO_LONG = 13301, BAD_TEXT = 13302, TOO_MANY_ITEMS = 13303, ALREADY_DONE = 13304 };

// Leaves out posts that the reader has flagged and all posts of authors that the reader has muted.
// It is joined with whatever filter the request brings.
constexpr std::string_view SEEN =
    "ROW.id NOT IN (SELECT target FROM relations WHERE profile = :me AND kind = 'post_flag') AND "
    "ROW.profile_id NOT IN (SELECT target FROM relations WHERE profile = :me AND kind = 'mute')";

// ---- Reading

// Authors and likers of one answer, each read once.
class People {
 public:
  // Keeps a reference to the call, so it must not outlive it.
  explicit People(Call& call) : call(call) {}

  // The reference stays valid while further people are read, since a std::map doesn't move its
  // entries when it grows.
  const json::object& Get(std::string_view id) {
    const auto known = people.find(id);
    if (known != people.end()) return known->second;
    const json::object profile = call.Get(PROFILES, id);
    return people[std::string(id)] = {
               {"user_name", profile.at("user").at("user_name")},
               {"trader_rating", profile.at("trader_rating")},
               {"collection_value_total", profile.at("data").at("collection_value_total")},
               {"avatar_id", profile.at("customization_instance").at("avatar")}};
  }

 private:
  Call& call;
  // std::less<> allows a search by string_view without building a string first.
  std::map<std::string, json::object, std::less<>> people;
};

// Works on its own copy of the post, so the stored one keeps its likers. With likers c, b and a,
// the app gets a count of 3 and the names of c and b. The list has the newest first, because
// SetLiked adds at the front.
json::object Shown(const Call& call, json::object post, People& people) {
  constexpr std::size_t MOST_RECENT = 2;
  // Has to be a copy, as the next line removes the original from the post.
  const json::array likers = post.at("likers").as_array();
  post.erase("likers");
  post["num_likers"] = likers.size();
  post["liked_by_me"] = std::ranges::count(likers, json::value(call.Profile())) > 0;
  json::array& recent = post["most_recent_likers"].emplace_array();
  for (std::size_t i = 0; i < std::min(MOST_RECENT, likers.size()); ++i) {
    const json::object& liker = people.Get(likers[i].as_string());
    recent.push_back({{"profile_id", likers[i]},
                      {"user_name", liker.at("user_name")},
                      {"avatar_id", liker.at("avatar_id")}});
  }
  return post;
}

json::value FindPosts(Call& call) {
  Query query = call.Asked();
  // "personal" is no field of a post but a wish for one's own posts. It is turned into a filter on
  // the author and then removed, so that it isn't searched for as a field.
  if (call.Filter("personal") == true) query.Filter["profile_id"] = call.Profile();
  query.Filter.erase("personal");
  query.Where = SEEN;
  const Found found = call.All().Find(TIMELINE_POSTS, call.Edition(), query);

  People people(call);
  json::array posts;
  json::object authors;
  for (json::value& post : call.ById(TIMELINE_POSTS, found.Ids)) {
    // Copied into a string of its own, because the post is moved away two lines further down.
    const std::string author(post.at("profile_id").as_string());
    // Keyed by author, so somebody with several posts is sent once.
    authors[author] = people.Get(author);
    posts.push_back(Shown(call, std::move(post.as_object()), people));
  }
  return {{"collector_timeline_posts",
           {{"posts", std::move(posts)}, {"profiles", std::move(authors)}, {"total_count", found.Total}}}};
}

json::value PostLikers(Call& call) {
  const json::value asked = call.Filter("collector_timeline_post_id");
  if (!asked.is_string()) throw Refusal(MISSING_FIELD, "\"filter_fields\" has to name the post.");
  const json::object post = call.Get(TIMELINE_POSTS, asked.get_string());
  json::array likers;
  // Likes have no rows of their own, so each gets an id made of the post's and the liker's.
  for (const json::value& liker : post.at("likers").as_array())
    likers.push_back({{"liker_profile_id", liker},
                      {"id", fmt::format("{}/{}", asked.get_string().c_str(), liker.as_string().c_str())}});
  return {{"collector_timeline_likers", std::move(likers)}};
}

// ---- Posting

const Collection& KindOf(const json::value& type) {
  // The type tells in which collection the id of an item has to be found.
  if (type == "collectible") return CARDS;
  if (type == "avatar") return CUSTOMIZATION_DEFINITIONS;
  if (type == "trophy") return TROPHY_DEFINITIONS;
  throw Refusal(MODEL_VALIDATION, "Only cards, avatars and trophies can be posted.");
}

json::array CheckedItems(Call& call) {
  const json::value* asked = call.Body().if_contains("items");
  // No items is allowed at this point. Whether the post needs some is decided in CheckContent.
  if (!asked || asked->is_null()) return {};
  if (!asked->is_array()) throw Refusal(MODEL_VALIDATION, "\"items\" has to be a list.");
  const json::array& items = asked->get_array();
  if (items.size() > MOST_ITEMS_IN_POST)
    throw Refusal(TOO_MANY_ITEMS, fmt::format("{} items are the most in a post.", MOST_ITEMS_IN_POST));
  for (const json::value& item : items) {
    if (!item.is_object() || item.get_object().size() != 1)
      throw Refusal(MODEL_VALIDATION, "An item is an object of one id with its type.");
    // The id is the key and the type its value, as in an object with the single entry "id of an
    // avatar": "avatar". The size was checked above, so there is a first entry.
    const auto& [id, type] = *item.get_object().begin();
    // The result isn't used: the lookup is there to refuse items that don't exist.
    call.Get(KindOf(type), id);
  }
  return items;
}

// A post about an empty list or collection has nothing to show, and is refused like one without text.
void CheckContent(Call& call, const json::object& post) {
  const std::string type = call.Text("list_type", "");
  if (!type.empty() && type != "wish" && type != "trade" && type != "curated")
    throw Refusal(MODEL_VALIDATION, "There is no such list.");
  // A post with a list type needs items, even if it has text. Without a list type, either text or
  // items will do.
  if (!post.contains("items") && (!type.empty() || !post.contains("post_text")))
    throw Refusal(MODEL_VALIDATION, "There is nothing in this post.");
  if (type != "curated") return;
  const json::object shown = call.Get(CURATED_COLLECTIONS, call.Text("curated_collection_id"));
  // Somebody else's collection is answered as if it were gone.
  if (shown.at("owner_profile_id").as_string() != call.Profile())
    throw Refusal(NOT_FOUND, "This isn't there any more.");
}

json::value AddPost(Call& call) {
  const std::string text = call.Text("post_text", ""), now = TimeText(call.Now());
  CheckUserText(
      call.GetSettings(), text,
      {.Shortest = 0, .Longest = LONGEST_TIMELINE_POST, .TooLong = TEXT_TOO_LONG, .BadWord = BAD_TEXT});
  json::object post{{"id", Engine::NewGuid()},
                    {"profile_id", call.Profile()},
                    {"created_at", now},
                    {"modified_at", now},
                    {"likers", json::array()}};
  // Empty text is left out, so that CheckContent can tell by the mere presence of the field
  // whether there is text.
  if (!text.empty()) post["post_text"] = text;
  if (json::array items = CheckedItems(call); !items.empty()) post["items"] = std::move(items);
  // Needs text and items to be in the post already, since it looks for both there.
  CheckContent(call, post);
  // Copied only after the check. A null counts as not given.
  for (const char* field : {"list_type", "curated_collection_id", "total_number"})
    if (const json::value* value = call.Body().if_contains(field); value && !value->is_null())
      post[field] = *value;
  call.Put(TIMELINE_POSTS, post);
  // A new post has no likers, so nobody is looked up here. Shown still gives it the same form as
  // the posts that FindPosts returns.
  People people(call);
  return {{"collector_timelines", {Shown(call, std::move(post), people)}}};
}

json::value DeletePosts(Call& call) {
  const json::value asked = call.Filter("id");
  // A single id is treated as a list of one. A missing filter ends up in that list as well and is
  // refused by the check for a string.
  for (const json::value& id : asked.is_array() ? asked.get_array() : json::array{asked}) {
    if (!id.is_string()) throw Refusal(MISSING_FIELD, "\"filter_fields\" has to name the posts.");
    call.TakeOwn(TIMELINE_POSTS, id.get_string(), NOT_FOUND);
    // The flags of all collectors on this post go with it. This comes after TakeOwn, so a post
    // that isn't one's own keeps its flags.
    call.All().Tables().Run("DELETE FROM relations WHERE kind = ? AND target = ?", FLAGGED_POST,
                            std::string_view(id.get_string()));
  }
  return json::object();
}

// ---- What others make of it

json::object GetOthers(Call& call, std::string_view id) {
  // Gives back the post so that SetLiked can change it. FlagPost calls this only for the refusal.
  json::object post = call.Get(TIMELINE_POSTS, id);
  if (post.at("profile_id").as_string() != call.Profile()) return post;
  throw Refusal(MODEL_VALIDATION, "This post is your own.");
}

void SetLiked(Call& call, std::string_view id, bool likes) {
  json::object post = GetOthers(call, id);
  json::array& likers = post.at("likers").as_array();
  const auto mine = std::ranges::find(likers, json::value(call.Profile()));
  const bool liked = mine != likers.end();
  // The two directions differ: liking twice is refused, while taking back a like that isn't there
  // is passed over silently on the next line.
  if (likes && liked) throw Refusal(ALREADY_DONE, "You like this post already.");
  if (likes == liked) return;
  // New likes go to the front, which Shown relies on to name the most recent ones.
  if (likes)
    likers.insert(likers.begin(), json::value(call.Profile()));
  else
    likers.erase(mine);
  call.Put(TIMELINE_POSTS, post);
  // Only a new like is told to the author, and only after it was stored. Taking one back sends
  // nothing.
  if (likes)
    call.Push(post.at("profile_id").as_string(), PushKind::social_post_liked,
              {"A new like", call.ActingAccount().Name + " likes your post.", "timeline:personal"});
}

json::value LikePosts(Call& call) {
  const json::value* preferences = call.Body().if_contains("preferences");
  if (!preferences || !preferences->is_object() || preferences->get_object().empty())
    throw Refusal(MISSING_FIELD, "\"preferences\" has to name a post, with true or false.");
  // Each key is a post's id. Any value other than true takes the like back.
  for (const auto& [id, likes] : preferences->get_object()) SetLiked(call, id, likes == true);
  return json::object();
}

json::value FlagPost(Call& call) {
  const std::string id = call.Text("post_id");
  GetOthers(call, id);
  // Set tells whether anything changed, so a second flag by the same collector is noticed here.
  if (!Relations(call.All()).Set(call.Profile(), FLAGGED_POST, id, true))
    throw Refusal(ALREADY_DONE, "You have flagged this post already.");
  return json::object();
}

void Timeline(Service& service) {
  service.Post("collector_timelines/find", FindPosts);
  service.Post("collector_timelines", AddPost);
  // Shares its path with adding a post, and only the HTTP method tells them apart.
  service.Delete("collector_timelines", DeletePosts);
  service.Post("collector_timelines/like", LikePosts);
  service.Post("collector_timelines/likers", PostLikers);
  service.Post("collector_timelines/flag", FlagPost);
}

const ServiceFile TIMELINE_FILE{"social", Timeline};

}  // namespace
}  // namespace Sandbox
