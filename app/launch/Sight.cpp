/*
 * Finds what is on the screen by text or by object path, and works out where a tap has to go to
 * reach it. FindShown gathers candidates in drawing order, FindInView picks a pixel in the part
 * that can be seen, and AimAtObject checks who would take a tap there. AimAt adds settling and
 * scrolling when the first look fails. An Aim holds either a pixel or the reason for the miss.
 * Positions are in pixels with Y going up; only DescribeScreen turns them into units from the top.
 */
#include "app/launch/Sight.h"

#include "app/ui/input/PointerForwarder.h"
#include "engine/draw/space/Camera.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Clip.h"
#include "engine/ui/Group.h"
#include "engine/ui/Screen.h"
#include "engine/ui/controls/Control.h"
#include "engine/ui/controls/Scrolling.h"
#include "engine/ui/input/Gesture.h"
#include "engine/ui/input/Veil.h"

namespace Corvid {
namespace {
using Objects = std::vector<Ref<SceneObject>>;

// An object's place in the order of drawing. Unset below a canvas that is switched off.
std::optional<std::pair<double, double>> LayerOf(const Ref<SceneObject>& object) {
  for (Ref<SceneObject> at = object; at; at = at->GetParent())
    if (const Ref<Canvas> canvas = at->Get<Canvas>(); canvas && !canvas->IsEnabled()) return std::nullopt;
  const Ref<Canvas> nearest = object->GetAbove<Canvas>();
  // Without a canvas above it, an object ranks as if camera and canvas both had order 0.
  if (!nearest) return std::pair(0, 0);
  const Ref<Camera> camera = nearest->GetCamera() ? nearest->GetCamera() : Camera::Main();
  // Pairs compare by the camera first, so the canvas only decides between objects of equal camera
  // order.
  return std::pair<double, double>(camera ? camera->GetOrder() : 0, nearest->GetOrder());
}

// Finds the fitting objects among all that are shown, the uppermost first.
template <class T>
Objects FindShown(const std::function<bool(const Ref<T>&)>& fits) {
  // Entries of one layer keep the order in which they were met, and the list is read backwards: of
  // two objects on the same canvas, the later one in the tree comes first.
  std::multimap<std::pair<double, double>, Ref<SceneObject>> byLayer;
  for (const Ref<Scene>& scene : Scenes::GetAll())
    for (const Ref<SceneObject>& root : scene->GetRoots())
      for (const Ref<T>& each : root->GetAllBelow<T>())
        if (const auto layer = fits(each) ? LayerOf(each->GetObject()) : std::nullopt)
          byLayer.emplace(*layer, each->GetObject());
  Objects found;
  for (auto each = byLayer.rbegin(); each != byLayer.rend(); ++each) found.push_back(each->second);
  return found;
}

// The object's name, behind those of so many objects above it.
std::string PathOf(const Ref<SceneObject>& object, std::ptrdiff_t parents) {
  const Ref<SceneObject> parent = parents > 0 ? object->GetParent() : nullptr;
  return (parent ? PathOf(parent, parents - 1) + '/' : "") + object->GetName();
}

// The whole text has to match, with case; a part of it isn't enough.
Objects FindShowing(const std::string& words) {
  return FindShown<Text>([&](const Ref<Text>& text) { return text->GetText() == words; });
}

Objects FindTargets(const std::string& target) {
  // Texts go first, so a shown text that itself begins with "@" is found as a text and not taken
  // for a path.
  if (Objects texts = FindShowing(target); !texts.empty() || !target.starts_with('@')) return texts;
  return FindShown<Rectangle>([&](const Ref<Rectangle>& each) {
    // The slashes tell how many parents to compare: "@Row/Head" has one, so an object matches if
    // its own name and its parent's read "Row/Head", wherever that parent lies.
    return PathOf(each->GetObject(), std::ranges::count(target, '/')) == target.substr(1);
  });
}

// The object must have a Rectangle.
Box BoxOf(const Ref<SceneObject>& object) {
  return object->Get<Rectangle>()->GetOnScreen();
}

Box WholeScreen() {
  return {0, 0, Screen::GetPixels().X, Screen::GetPixels().Y};
}

// The middle of what the screen's edges and the clips leave of an object. A control in space has no such box.
std::optional<Vector2> FindInView(const Ref<SceneObject>& object) {
  if (!object->Get<Rectangle>()) return std::nullopt;
  Box seen = BoxOf(object).Intersection(WholeScreen());
  // The walk begins at the object itself, so its own clip and group count too. A group hides it
  // only at an opacity of exactly 0; one that is fading still counts as seen.
  for (Ref<SceneObject> at = object; at; at = at->GetParent()) {
    if (at->Get<Clip>()) seen = seen.Intersection(BoxOf(at));
    if (const Ref<Group> group = at->Get<Group>(); group && group->GetOpacity() == 0) return std::nullopt;
  }
  return seen.IsEmpty() ? std::nullopt : std::optional(seen.Center());
}

Ref<SceneObject> FindUppermost(Vector2 pixel) {
  const Objects hits = ObjectsAt(pixel);
  return hits.empty() ? nullptr : hits.front();
}

Ref<SceneObject> FindTapTaker(Vector2 pixel) {
  const Ref<SceneObject> hit = FindUppermost(pixel);
  // A click handler anywhere above the hit goes before a press handler, even if the latter is
  // nearer.
  const Ref<SceneObject> clicked = Pointer::FindUp<Engine::ClickHandler>(hit);
  return clicked ? clicked : Pointer::FindUp<PressHandler>(hit);
}

// A caption lies in its control, or beside one that covers their row.
bool BelongsTo(const Ref<SceneObject>& object, const Ref<SceneObject>& taker) {
  // Without this limit, a container that fills the screen would pass for a row, and any caption in
  // it would belong to any button. At a height of 1170 pixels a row has to be lower than 585.
  static constexpr double HIGHEST_ROW = 0.5;  // of the screen
  if (object->IsBelow(*taker) || taker->IsBelow(*object)) return true;
  const Ref<SceneObject> row = taker->GetParent();
  return row && row->Get<Rectangle>() && object->IsBelow(*row) &&
         BoxOf(row).Height < WholeScreen().Height * HIGHEST_ROW;
}

// A tooltip's ground hands taps on to the element that the tooltip points at.
Ref<SceneObject> FindBehind(const Ref<SceneObject>& taker) {
  const Ref<PointerForwarder> ground = taker->Get<PointerForwarder>();
  return ground ? ground->GetTarget(false) : nullptr;
}

// FindBuried recognises this kind of miss by these opening words, so both have to go on using this
// one constant.
constexpr std::string_view ELSEWHERE = "the tap would go to @";

Aim AimAtObject(const Ref<SceneObject>& object) {
  const std::optional<Vector2> pixel = FindInView(object);
  if (!pixel) return {.Miss = "it is out of view"};
  if (const Ref<SceneObject> taker = FindTapTaker(*pixel)) {
    const Ref<SceneObject> behind = FindBehind(taker);
    if (BelongsTo(object, taker) || (behind && BelongsTo(object, behind))) return {pixel};
  }
  const Ref<SceneObject> hit = FindUppermost(*pixel);
  // If the uppermost object there is one that holds this one, or if there is none, nothing lies in
  // the way: the object just has no handler. Otherwise the one in the way is named with two
  // parents.
  if (!hit || object->IsBelow(*hit)) return {.Miss = "it takes no tap"};
  return {.Miss = std::string(ELSEWHERE) + PathOf(hit, 2)};
}

// Aims at the first object that can be reached. When none can, the uppermost tells why.
Aim AimAtAny(const Objects& objects) {
  for (const Ref<SceneObject>& object : objects)
    if (Aim aim = AimAtObject(object); aim.Pixel) return aim;
  return objects.empty() ? Aim{.Miss = "nothing shows it"} : AimAtObject(objects.front());
}

// A long list makes its rows only as they come into view.
bool ScrollPageDown() {
  // The list is sought from the middle of the screen upwards through the parents; the nearest
  // vertical one moves by the height of its viewport. False also ends the search in AimAt.
  for (Ref<SceneObject> at = FindUppermost(WholeScreen().Center()); at; at = at->GetParent())
    if (const Ref<ScrollArea> area = at->Get<ScrollArea>(); area && area->Vertical && area->Viewport)
      return ScrollBy(*area, {0, -area->Viewport->GetOnScreen().Height});
  return false;
}

bool IsCovered(const Ref<SceneObject>& object, Vector2 pixel) {
  const Ref<SceneObject> hit = FindUppermost(pixel);
  // Only a higher layer covers. Something uppermost on the same layer may be the control's own
  // part or a neighbour, and isn't reported.
  return hit && hit->Get<Rectangle>() && LayerOf(hit) > LayerOf(object);
}

std::string Describe(const Ref<SceneObject>& object) {
  const Ref<Text> text = object->Get<Text>();
  return text && !text->GetText().empty() ? '"' + text->GetText() + '"' : '@' + PathOf(object, 1);
}
}  // namespace

Ref<Text> FindText(const std::string& words) {
  const Objects found = FindShowing(words);
  return found.empty() ? nullptr : found.front()->Get<Text>();
}

std::vector<Sighting> LookAtScreen() {
  const auto hasWords = [](const Ref<Text>& text) { return !text->GetText().empty(); };
  Objects objects = FindShown<Text>(hasWords);
  // A control with words below it is already listed by its text, so only the wordless ones are
  // added, by their paths.
  std::ranges::copy(FindShown<Control>([&](const Ref<Control>& control) {
                      return std::ranges::none_of(control->GetObject()->GetAllBelow<Text>(), hasWords);
                    }),
                    std::back_inserter(objects));
  std::vector<Sighting> seen;
  for (const Ref<SceneObject>& object : objects)
    if (const std::optional<Vector2> pixel = FindInView(object))
      seen.push_back({*pixel, Describe(object) + (IsCovered(object, *pixel) ? " (covered)" : "")});
  return seen;
}

std::string DescribeScreen() {
  // The tuple's order sorts by height first and then from left to right, and equal lines merge
  // into one. Each line is printed as X,Y, the form that "--tap" takes.
  std::set<std::tuple<long, long, std::string>> lines;  // from the top
  for (const auto& [pixel, what] : LookAtScreen()) {
    const Vector2 place = pixel / Screen::GetPixelsPerUnit();
    lines.emplace(std::lround(Screen::GetUnits().Y - place.Y), std::lround(place.X), what);
  }
  std::string all;
  for (const auto& [y, x, what] : lines) all += fmt::format("{:>4},{:<4} {}\n", x, y, what);
  return all;
}

// It tries in stages, each only if the one before found no pixel: as the screen stands, after
// settling, and after scrolling. The paging stops as soon as the target exists, even out of view,
// and the last stage then brings it to the middle.
Aim AimAt(const std::string& target, const std::function<void()>& settle) {
  static constexpr int MOST_PAGES = 30;
  if (Aim aim = AimAtAny(FindTargets(target)); aim.Pixel) return aim;
  settle();
  for (int page = 0; page < MOST_PAGES && FindTargets(target).empty() && ScrollPageDown(); ++page) settle();
  const Objects found = FindTargets(target);
  if (Aim aim = AimAtAny(found); aim.Pixel || found.empty()) return aim;
  ScrollToMiddle(found.front());
  settle();
  // The target is looked up again, since settling after the scroll may have replaced the objects
  // found before.
  return AimAtAny(FindTargets(target));
}

// Lists usable controls whose tap something else would take, even after they were scrolled to the
// middle. Those that are out of view or take no tap aren't counted.
std::vector<std::string> FindBuried(const std::function<void()>& settle) {
  std::vector<std::string> buried;
  for (const Ref<SceneObject>& object :
       FindShown<Control>([](const Ref<Control>& control) { return control->IsUsable(); })) {
    const auto isBuried = [&] { return object && AimAtObject(object).Miss.starts_with(ELSEWHERE); };
    if (!isBuried()) continue;
    ScrollToMiddle(object);
    settle();
    if (isBuried()) buried.push_back('@' + PathOf(object, 2) + ": " + AimAtObject(object).Miss);
  }
  return buried;
}

Aim AimAt(Vector2 pixel) {
  if (!WholeScreen().Contains(pixel)) return {.Miss = "that is off the screen"};
  // While a veil is shown, a tap is let through even where no object would take it.
  if (!FindTapTaker(pixel) && Veil::GetShown().empty()) return {.Miss = "nothing takes a tap there"};
  return {pixel};
}
}  // namespace Corvid
