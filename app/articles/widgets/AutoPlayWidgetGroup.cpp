/*
 * Keeps the films of an article from playing over each other. Each widget reports when it comes
 * into or leaves sight and when it starts or stops; the group notes this per member. A report
 * about sight leads to Resume, which may start one film, and a report of a start pauses the
 * others.
 */
#include "app/articles/widgets/AutoPlayWidgetGroup.h"

#include "engine/base/SortStably.h"

namespace Corvid {
AutoPlayWidgetGroup::Member* AutoPlayWidgetGroup::Find(const Ref<IAutoPlayWidget>& widget) {
  // Destroyed widgets are dropped here, on each search. This can move the members, so a returned
  // pointer holds only until the next Find or change of the list.
  std::erase_if(widgets, [](const Member& member) { return !member.Widget; });
  const auto found = std::ranges::find(widgets, widget, &Member::Widget);
  return found == widgets.end() ? nullptr : &*found;
}

void AutoPlayWidgetGroup::AddWidget(const Ref<IAutoPlayWidget>& widget) {
  // Adding a widget twice would make it report twice, so the second call does nothing.
  if (!widget || Find(widget)) return;
  widgets.push_back({widget});
  Listen(widget->Playing, &AutoPlayWidgetGroup::OnPlaying);
  Listen(widget->ReadyToPlay, &AutoPlayWidgetGroup::OnReadyToPlay);
  // The widget's place comes with its next report.
  if (widget->IsReadyToPlay()) OnReadyToPlay(widget, 0, true);
}

void AutoPlayWidgetGroup::RemoveWidget(const Ref<IAutoPlayWidget>& widget) {
  if (!Find(widget)) return;
  widget->Playing.Remove(this, &AutoPlayWidgetGroup::OnPlaying);
  widget->ReadyToPlay.Remove(this, &AutoPlayWidgetGroup::OnReadyToPlay);
  std::erase_if(widgets, [&](const Member& member) { return member.Widget == widget; });
}

void AutoPlayWidgetGroup::OnReadyToPlay(const Ref<IAutoPlayWidget>& widget, int siblingIndex,
                                        bool isVisible) {
  if (Member* member = Find(widget)) member->Place = isVisible ? std::optional(siblingIndex) : std::nullopt;
  Resume();
}

// A widget that begins to play reports it at once, and so may change the list: this goes through a copy.
void AutoPlayWidgetGroup::Resume() {
  if (std::ranges::any_of(widgets, &Member::IsPlaying)) return;
  std::vector<Member> inSight = widgets;
  std::erase_if(inSight, [](const Member& member) { return !member.Place; });
  // The lowest sibling index goes first. With places 4 and 1, the film at 1 is asked first, and
  // the one at 4 only if that one declines.
  SortStably(inSight, {}, &Member::Place);
  for (const Member& member : inSight)
    if (member.Widget && member.Widget->AutoPlay()) return;
}

void AutoPlayWidgetGroup::OnPlaying(const Ref<IAutoPlayWidget>& widget, bool isPlaying) {
  Member* member = Find(widget);
  if (!member) return;
  // Marked before the others are paused, so a Resume that runs meanwhile finds a film playing and
  // starts none.
  member->IsPlaying = isPlaying;
  if (isPlaying) PauseAllBut(widget);
}

void AutoPlayWidgetGroup::Pause() {
  // No live widget equals the empty reference, so each playing one is paused.
  PauseAllBut({});
}

void AutoPlayWidgetGroup::PauseAllBut(const Ref<IAutoPlayWidget>& widget) {
  for (const Member& member : std::vector<Member>(widgets))
    if (member.IsPlaying && member.Widget && member.Widget != widget) member.Widget->AutoPause();
}
}  // namespace Corvid
