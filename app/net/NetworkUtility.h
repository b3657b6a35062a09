// NetworkUtility: where every server request is made, with its address, body, time-out and signed headers,
// and where its answer is condensed. Features use it through Call.
#pragma once
#include <map>

#include "app/net/RequestBody.h"
#include "app/net/ResponseInfo.h"
#include "engine/base/Queue.h"
#include "engine/base/Time.h"

namespace Corvid {
class CorvidWebRequest;

class NetworkUtility {
 public:
  using Server = Corvid::Server;
  using HttpVerb = Corvid::HttpVerb;
  using Headers = std::vector<std::pair<std::string, std::string>>;

  static constexpr int DefaultServiceTimeoutSeconds = 15;
  static constexpr const char* LegacyContentType = "application/x-www-form-urlencoded";
  static constexpr const char* AUTH_HEADER = "X-VENZO-AUTH";

  static bool IsInternetReachable();

  // Null when no such request can be made, which is logged as an error.
  static std::shared_ptr<CorvidWebRequest> CreateWebRequest(const std::string& endpoint, HttpVerb verb,
                                                            RequestBody body, Server server,
                                                            std::optional<int> timeout = {});
  static std::shared_ptr<CorvidWebRequest> CreateGetWebRequest(const std::string& endpoint, Server server) {
    return CreateWebRequest(endpoint, HttpVerb::Get, {}, server);
  }
  static std::shared_ptr<CorvidWebRequest> CreatePostWebRequest(const std::string& endpoint, RequestBody body,
                                                                Server server,
                                                                std::optional<int> timeout = {}) {
    return CreateWebRequest(endpoint, HttpVerb::Post, body, server, timeout);
  }
  static std::optional<std::string> CreateUri(const std::string& endpoint, Server server);
  // Made afresh for each sending: request id, nonce,
  // time stamp, signature, and the access token of this moment.
  static Headers CreateHeaders(Server server);
  static std::string GenerateSignature(const std::vector<std::string>& inputs);

  // Fills in the result's code, the server's own code and the message. `lacksData` means that data were
  // expected and none came.
  static bool CheckResponse(ResponseInfo& result, bool lacksData = false);

  // A group holds callers whose requests are answered together.
  // A stack holds all groups of a service, by their frame.
  template <class Data, class Result>
  using Group = std::vector<std::pair<Data, std::function<void(Result)>>>;
  template <class Data, class Result>
  using RequestStack = std::map<std::int64_t, Group<Data, Result>>;

  // Joins this frame's group, else a waiting group that covers the request already. Otherwise it opens a
  // group, which `onGrouped` gets at the end of the frame. The stack must be a member of `owner`.
  template <class Data, class Result>
  static void GroupAndExecuteAtEndOfFrame(
      Ref<Object> owner, std::type_identity_t<Data> requestData, RequestStack<Data, Result>& requestStack,
      const std::type_identity_t<std::function<bool(const Data&, const std::vector<Data>&)>>& onCheckIncluded,
      std::type_identity_t<std::function<void(Group<Data, Result>)>> onGrouped,
      std::type_identity_t<std::function<void(Result)>> onCompleted) {
    const auto covers = [&](const auto& waiting) {
      std::vector<Data> asked;
      for (const auto& [data, completed] : waiting.second) asked.push_back(data);
      return onCheckIncluded(requestData, asked);
    };
    const std::int64_t frame = FrameNumber();
    auto group = requestStack.find(frame);
    if (group == requestStack.end() && onCheckIncluded) group = std::ranges::find_if(requestStack, covers);
    if (group == requestStack.end()) {
      group = requestStack.try_emplace(frame).first;
      // The stack is a member of the owner, and so lives as long.
      Post([owner, stack = &requestStack, frame, onGrouped = std::move(onGrouped)] {
        if (!owner) return;
        auto due = stack->extract(frame);
        if (due && onGrouped) onGrouped(std::move(due.mapped()));
      });
    }
    group->second.emplace_back(std::move(requestData), std::move(onCompleted));
  }
  // Whether each id is in at least one of the lists.
  static bool CheckIdListIncluded(const std::vector<std::string>& idList,
                                  const std::vector<std::vector<std::string>>& requestDataIdLists);
};
}  // namespace Corvid
