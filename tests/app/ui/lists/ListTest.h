// ListTest: a screen to put lists on, a finger, and a server whose answers the test gives.
#pragma once
#include <deque>
#include <numeric>

#include "app/net/Request.h"
#include "app/ui/lists/paged/PagedListData.h"
#include "engine/base/records/Record.h"
#include "engine/scene/Content.h"
#include "engine/ui/Canvas.h"
#include "tests/app/AppTest.h"

namespace Corvid {
// Its items are numbers: each is its index plus `First`.
class NumberServer {
 public:
  using Page = std::optional<std::vector<int>>;
  // A request that still waits: the page, counted from 1, the token by which the caller may give
  // it up, and the completion that ends its wait.
  struct Asked {
    int Page, PageCount;
    std::stop_token Token;
    // The type is written in full because the member Page above hides the alias of that name
    // inside this struct.
    Completion<NumberServer::Page> Answer{nullptr};
  };

  int Count = 1000, First = 0;
  bool AnswersAll = false;  // whichever page is asked for
  std::deque<Asked> Open;

  // The function keeps a pointer to this server, which must therefore outlive the list that asks
  // through it.
  auto Source() {
    return [this](const IPagedRequest& request) {
      Open.push_back({request.GetPage(), request.GetPageCount(), request.GetCancellationToken()});
      return Open.back().Answer.Answer();
    };
  }
  // Those that are open now.
  std::vector<int> Answer() {
    std::vector<int> pages;
    // Takes the queue out first: completing an answer may make the list ask for its next page at
    // once, and that request then waits for the next call instead of changing the queue under the
    // loop.
    for (Asked& asked : std::exchange(Open, {})) {
      const int from = AnswersAll ? 0 : (asked.Page - 1) * asked.PageCount;
      // With a Count of 50, page 3 of 20 starts at 40 and holds 10 items. A page beyond the end is
      // empty, which is not the same as a failed one.
      std::vector<int> items(size_t(AnswersAll ? Count : std::clamp(Count - from, 0, asked.PageCount)));
      std::iota(items.begin(), items.end(), First + from);
      pages.push_back(asked.Page);
      asked.Answer.Complete(std::move(items));
    }
    return pages;
  }
  void Fail() {
    for (Asked& asked : std::exchange(Open, {})) asked.Answer.Complete(std::nullopt);
  }
};

class ListTest : public AppTest {
 protected:
  ListTest() { screen->Add<Canvas>(); }

  template <class T>
  Ref<T> Show(const std::string& name, const Ref<SceneObject>& parent = {}) const {
    // Finds the component anywhere in the clone, so it need not sit on the template's root.
    return Clone(Content::Template("lists/" + name), parent ? parent : screen)->GetBelow<T>();
  }
  // As content does.
  template <class T>
  static void Set(const Ref<T>& component, std::string_view fields) {
    // The assertion leaves only this function; the test itself runs on after a failure.
    ASSERT_TRUE(ReadRecord(TableOf<T>(), &*component, fields));
  }
  static Ref<Rectangle> RectangleOf(const Ref<Component>& component) {
    return component->GetObject()->Get<Rectangle>();
  }
  static void Drag(Vector2 from, Vector2 by, double seconds = 0.2, double rest = 0.2) {
    // Returns once the whole gesture has played. Tests that look at something while the finger is
    // down call Pointer::Drag themselves.
    Pointer::Drag(from, from + by, seconds, rest);
    while (Pointer::IsPlaying()) Step();
  }
  static PagedRequest PagesOf(int pageCount) {
    PagedRequest request;
    request.PageCount = pageCount;
    return request;
  }

  static constexpr Vector2 MIDDLE{270, 585};
  NumberServer server;
  const Ref<SceneObject> screen = SceneObject::Make("Screen");
};
}  // namespace Corvid
