// WebPage: shows pages of the web, follows their links and remembers the way. It knows no scripts, forms or
// flexbox. It fetches over https alone, and tells a server nothing about the user.
//
// It is the content of a ScrollArea above it, and makes itself as large as the page.
#pragma once
#include <chrono>
#include <map>

#include "engine/base/Latest.h"
#include "engine/ui/Visual.h"
#include "engine/ui/input/PointerEvent.h"

namespace Engine {
class ScrollArea;
class Texture;
class WebDocument;

class WebPage final : public Visual, public ClickHandler {
 public:
  // Whether the address is one that this page loads.
  static bool CanLoad(const std::string& address);

  WebPage() { TakesTouches = true; }

  // Loads an address as the next of the history.
  // Ends in `Loaded` or `Failed`, unless another load comes first.
  void Load(std::string address);
  // Shows a page that is there already, as the next of the history.
  void Load(std::string name, std::string html);
  // Shows nothing, and forgets the history.
  void Clear();

  bool CanGoBack() const { return place > 0; }
  bool CanGoForward() const { return place + 1 < int(history.size()); }
  void GoBack();
  void GoForward();

  std::string GetAddress() const { return history.empty() ? "" : history[size_t(place)].Address; }
  std::string GetTitle() const;
  // The link under a pixel of the screen. Empty when there is none.
  std::string LinkAt(Vector2 pixel) const;

  Event<std::string> Started, Loaded;  // with the address, which a server may change in between
  Event<std::string> Failed;           // with what went wrong
  Event<std::string> Hooked;           // a link of another kind than https was tapped

  void OnClick(PointerEvent& event) override;
  void OnLateFrame() override;

 private:
  struct Visit {
    std::string Address;
    std::optional<std::string> Html;
    std::optional<double> Scrolled;  // units from the top, when it was left
  };

  void Add(Visit visit);
  void GoTo(int index);
  // Pages that lead on to one another share the time of one: `taken` is what those before have used.
  Task<> Open(Visit visit, Latest::Run run, int redirects = 0, std::chrono::nanoseconds taken = {});
  Task<> FetchPictures(Latest::Run run);
  Task<> FetchPicture(std::string address, Latest::Run run);
  Task<> Unpack(AnyTask former, std::string address, std::string bytes, Latest::Run run);
  // False when the page has failed instead.
  bool SetDocument(std::shared_ptr<WebDocument> value);
  void Follow(const std::string& link);

  Ref<ScrollArea> GetScrollArea() const;
  Vector2 GetWindow() const;
  // How far down the place lies that the address names, in units.
  double DepthOf(const std::string& address) const;
  double GetScrolled() const;
  void ScrollTo(double top);
  void ScrollBack();
  bool IsLaid() const;
  // These are false when the page has failed.
  bool Lay();
  bool PaintStrips(int from, int to);
  bool GiveUp();
  void Draw(Painter& painter) override;

  std::vector<Visit> history;
  int place = -1;
  Latest loading;

  std::shared_ptr<WebDocument> document;
  std::size_t asked = 0;  // how many of its pictures
  AnyTask unpacking;      // the latest of them
  Vector2 laidFor;        // the window
  bool hasNewPictures = false;
  double picturesDue = 0;            // the real time at which they are laid out
  std::optional<double> returnedTo;  // units from the top, while the reader stays there
  double pixelsPerUnit = 1;
  std::map<int, std::shared_ptr<Texture>> strips;  // those in view, by their number from the top
};
}  // namespace Engine
