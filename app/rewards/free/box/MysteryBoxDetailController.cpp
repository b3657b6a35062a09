/*
 * Fills one set's entry in the mystery box popup and ranks its variants by how complete the user's
 * collection is. Initialize flattens the waves into variantsList, whose first element goes to
 * topVariant. The rest get cells when the panel is maximized, and lose them when it is minimized.
 * Both steps read the same sorted list, so its order decides what is seen first.
 */
#include "app/rewards/free/box/MysteryBoxDetailController.h"

#include "app/core/config/URLs.h"
#include "app/core/text/TermLookup.h"
#include "app/net/pictures/TextureFetchAsync.h"
#include "app/ui/widgets/figures/ComplexMeter.h"
#include "app/ui/widgets/panels/ExpandablePanel.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(MysteryBoxVariantView, FIELD(title), FIELD(complexMeter))
COMPONENT(MysteryBoxDetailController, FIELD(title), FIELD(description), FIELD(noVariantsText),
          FIELD(textureFetch), FIELD(button), FIELD(expandablePanel), FIELD(viewAllVariantsButton),
          FIELD(topVariant), FIELD(variantTemplate))

namespace {
// Looks the fallback term up only when the text is empty, so a set or variant without a name still
// gets a readable line.
std::string TextOr(const std::string& text, const char* fallbackTerm) {
  return text.empty() ? TermLookup::Get(fallbackTerm) : text;
}

// The cast comes before the division, so 3 of 4 gives 0.75 and not 0. A variant without a card
// count is rated 0, which avoids dividing by zero and puts it among the least complete.
double CompletionOf(const MysteryBoxDetailVariantsModel& variant) {
  return variant.MaxCardCount > 0 ? double(variant.OwnedCollectibles) / variant.MaxCardCount : 0;
}

// The fullest variants come first. Those that are equally full stay in their order.
std::vector<MysteryBoxDetailVariantsModel> GenerateVariantsList(const MysteryBoxDetailSummaryModel& summary) {
  std::vector<MysteryBoxDetailVariantsModel> sorted;
  // Each variant is inserted at its sorted place. With std::greater, upper_bound finds the spot
  // after those equally full: 0.5, 0.9 and a second 0.5 end as 0.9, the first 0.5, the second 0.5.
  // A lower_bound would turn equals around.
  for (const MysteryBoxDetailWavesModel& wave : summary.Waves)
    for (const MysteryBoxDetailVariantsModel& variant : wave.Variants)
      sorted.insert(std::ranges::upper_bound(sorted, CompletionOf(variant), std::greater(), CompletionOf),
                    variant);
  return sorted;
}
}  // namespace

void MysteryBoxVariantView::Init(const MysteryBoxDetailVariantsModel& variant) {
  title->SetText(TextOr(variant.VariantName, "Sets/VARIANT_NOT_FOUND"));
  complexMeter->SetProgress(variant.OwnedCollectibles, variant.MaxCardCount);
}

void MysteryBoxDetailController::OnCreated() {
  // The template is a part of the scene itself, so it is hidden before it can appear as an empty
  // variant.
  variantTemplate.Show(false);
  variantCells = TemplateList(variantTemplate, {}, TemplateList<MysteryBoxVariantView>::Surplus::Destroy);
  Listen(button->Clicked, &MysteryBoxDetailController::OnSelect);
  Listen(expandablePanel->OnMaximize, &MysteryBoxDetailController::ViewAllVariants);
  Listen(expandablePanel->OnMinimize, &MysteryBoxDetailController::ClearAllVariants);
}

void MysteryBoxDetailController::Initialize(const MysteryBoxDetailSummaryModel& summary,
                                            Handler<void()> selectedCallback) {
  onSelect = std::move(selectedCallback);
  title->SetText(TextOr(summary.SetName, "Sets/SET_NOT_FOUND"));
  description->SetText(TextOr(summary.SetDescription, "Sets/DEFAULT_SET_DESC"));
  textureFetch->Init(URLs::GetSetCollectionImageUrl(summary.SetImage));
  // The picture isn't waited for, so the texts and variants below are filled in while it loads.
  Forget(textureFetch->Fetch());

  variantsList = GenerateVariantsList(summary);
  noVariantsText.Show(variantsList.empty());
  topVariant.Show(!variantsList.empty());
  // A single variant is already on show in topVariant, so there is more to view from two up.
  viewAllVariantsButton.Show(variantsList.size() > 1);
  // front() needs an element, hence the test.
  if (!variantsList.empty()) topVariant->Init(variantsList.front());
}

void MysteryBoxDetailController::ViewAllVariants() {
  // The first variant is in topVariant already. Of three variants the last two get cells, and cell
  // 0 shows variantsList[1].
  const std::span others = std::span(variantsList).subspan(1);
  variantCells.Resize(int(others.size()),
                      [&](const Ref<MysteryBoxVariantView>& cell, int i) { cell->Init(others[size_t(i)]); });
}
}  // namespace Corvid
