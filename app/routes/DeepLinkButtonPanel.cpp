/*
 * Fills a container with pooled buttons, one for each link that passes the filters and has words
 * to show. Each Show ends in Build, which chooses the entries, adds the buttons and then fits the
 * grid to their number. The grid's first column count and spacing are kept by OnCreated, and later
 * layouts are worked out from those and not from the current values.
 */
#include "app/routes/DeepLinkButtonPanel.h"

#include "app/core/config/GameConfig.h"
#include "app/routes/DeepLinkButton.h"
#include "app/routes/DeepLinkConstants.h"
#include "app/routes/DeepLinkManager.h"
#include "engine/base/math/Number.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Screen.h"
#include "engine/ui/layout/Grid.h"

namespace Corvid {
COMPONENT(DeepLinkButtonPanel, FIELD(deepLinkButtonTemplate), FIELD(container), FIELD(grid),
          FIELD(adjustHorizontalSpacing), FIELD(constraintCount), FIELD(maxButtonCount),
          FIELD(applySortingAsInFilter), FIELD(deepLinkKeyFilter), FIELD(deepLinkKeyBlackList))

// On screens of a wider shape than this the columns move apart.
static constexpr Vector2 NARROW_SCREEN{1125, 2436};

void DeepLinkButtonPanel::OnCreated() {
  Check(container, "container");
  Check(deepLinkButtonTemplate, "deepLinkButtonTemplate");
  deepLinkButtonTemplate.Show(false);
  if (!grid) return;
  // The larger of the grid's own columns and constraintCount counts, and never less than 1, since
  // CountColumns divides by it.
  initialConstraintCount = std::max({grid->GetColumns(), constraintCount, 1});
  initialHorizontalSpacing = grid->GetSpacing().X;
  grid->SetColumns(initialConstraintCount);
}

int DeepLinkButtonPanel::Show(const std::vector<std::string>& links, TextLookup* deepLinkTextLookup,
                              bool clear) {
  std::vector<DeeplinkModel> models;
  for (const std::string& link : links) models.emplace_back(DeeplinkDTO{.Url = link});
  return Build(models, deepLinkTextLookup, clear);
}

int DeepLinkButtonPanel::Show(const std::vector<DeeplinkDTO>& records, TextLookup* deepLinkTextLookup) {
  return Show(std::vector<DeeplinkModel>(records.begin(), records.end()), deepLinkTextLookup);
}

int DeepLinkButtonPanel::Show(const std::vector<DeeplinkModel>& models, TextLookup* deepLinkTextLookup) {
  return Build(models, deepLinkTextLookup, true);
}

int DeepLinkButtonPanel::Build(const std::vector<DeeplinkModel>& models, TextLookup* lookup, bool clear) {
  // This goes first because the layout below needs what OnCreated records.
  EnsureCreated();
  if (!deepLinkButtonTemplate) return 0;
  // Without clearing, the new buttons join those already shown, and the answer counts them all.
  if (clear) RemoveButtons();
  if (container) AddButtons(Choose(models), lookup);
  container.Show(!deepLinkButtons.empty());
  UpdateGreedSpacing();
  if (grid) grid->SetColumns(CountColumns());
  return int(deepLinkButtons.size());
}

std::vector<DeepLinkButtonPanel::Entry> DeepLinkButtonPanel::Choose(
    const std::vector<DeeplinkModel>& models) const {
  std::vector<Entry> entries;
  for (const DeeplinkModel& model : models) {
    if (!IsAllowed(model.GetUrl())) continue;
    const std::string host = DeepLinkManager::GetDeepLinkWithoutArgument(model.GetUrl());
    // Where a host words its single links differently, "sets:5" gets the kind "sets:" and "sets"
    // stays "sets", so the two are numbered apart. A host can't contain a colon, so the kinds
    // never collide.
    const bool leadsToOne = model.HasArguments() && deepLinkButtonTemplate->SupportsPluralFor(host);
    entries.push_back({model, host, leadsToOne ? host + ":" : host});
  }
  if (applySortingAsInFilter && !deepLinkKeyFilter.empty()) SortAsInFilter(entries);
  return entries;
}

bool DeepLinkButtonPanel::IsAllowed(const std::string& link) const {
  // The black list wins over the filter.
  if (link.empty() || std::ranges::count(deepLinkKeyBlackList, link) > 0) return false;
  return deepLinkKeyFilter.empty() || std::ranges::count(deepLinkKeyFilter, link) > 0;
}

void DeepLinkButtonPanel::SortAsInFilter(std::vector<Entry>& entries) const {
  std::vector<Entry> unsorted = std::exchange(entries, {});
  for (const std::string& host : deepLinkKeyFilter) {
    // Links of one host keep their order among themselves. They are taken out once copied, so a
    // host that is listed twice in the filter doesn't show them twice.
    const auto isOfHost = [&](const Entry& entry) { return entry.Host == host; };
    std::ranges::copy_if(unsorted, std::back_inserter(entries), isOfHost);
    std::erase_if(unsorted, isOfHost);
  }
}

void DeepLinkButtonPanel::AddButtons(const std::vector<Entry>& entries, TextLookup* lookup) {
  const bool hasContests = GameConfig::HasContestsFor(GameConfig::GetBundle());
  std::map<std::string, unsigned> lastNumbers;
  for (const Entry& entry : entries) {
    // Only buttons that are really shown use up the limit, those of an earlier call included.
    if (maxButtonCount > 0 && std::ssize(deepLinkButtons) >= maxButtonCount) return;
    if (entry.Host == DeepLinkConstants::CONTESTS && !hasContests) continue;
    std::optional<unsigned> number;
    // A link that is the only one of its kind gets no number; three of a kind get 1, 2 and 3.
    if (!entry.Host.empty() && std::ranges::count(entries, entry.Kind, &Entry::Kind) > 1)
      number = ++lastNumbers[entry.Kind];

    const Ref<DeepLinkSimpleButton> button = deepLinkButtonPool.Acquire(deepLinkButtonTemplate, container);
    Listen(button->DeeplinkClicked, &DeepLinkButtonPanel::OnDeeplinkClicked);
    // A button without words goes back to the pool, and the panel never shows it.
    if (button->Initialize(entry.Host, entry.Model, number, lookup))
      deepLinkButtons.push_back(button);
    else
      deepLinkButtonPool.Release(button);
  }
}

void DeepLinkButtonPanel::RemoveButtons() {
  for (const auto& button : std::exchange(deepLinkButtons, {})) deepLinkButtonPool.Release(button);
}

void DeepLinkButtonPanel::OnDeeplinkClicked(const DeeplinkModel& model) {
  DeeplinkClicked.Raise(model.GetUrl(), model);
}

// There is one column fewer where that keeps a button from standing alone in the last of a few rows.
int DeepLinkButtonPanel::CountColumns() const {
  const int columns = initialConstraintCount, count = int(deepLinkButtons.size());
  // With 3 columns, 4 buttons become two rows of 2. 7 buttons keep 3 columns, because 2 would
  // leave one alone as well, and so do 13, which already fill four rows.
  const bool isLastAlone = columns >= 2 && count / columns <= 3 && count % columns == 1;
  return isLastAlone && count % (columns - 1) != 1 ? columns - 1 : columns;
}

void DeepLinkButtonPanel::UpdateGreedSpacing() {
  if (!adjustHorizontalSpacing || !grid || initialConstraintCount <= 1 || deepLinkButtons.empty()) return;
  const Vector2 screen = Screen::GetPixels();
  // The width is scaled to the height of the narrow screen: 1536 by 2048 counts as 1827 wide, 702
  // more than 1125. With 3 columns a fifth of that, 140.4, is added to the first spacing, up to
  // three times that spacing. A narrower screen gives a negative amount, and the first spacing
  // stays.
  const double extraWidth = screen.X * NARROW_SCREEN.Y / screen.Y - NARROW_SCREEN.X;
  const double least = initialHorizontalSpacing;
  grid->SetSpacing(
      {Clamp(least + extraWidth / (initialConstraintCount + 2), least, 3 * least), grid->GetSpacing().Y});
}
}  // namespace Corvid
