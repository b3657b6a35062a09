/*
 * Runs the screen on which the user writes a post. The entry popup holds the text and the chosen
 * items; this controller fills it, opens a picker for more items, and on submit checks the text,
 * sends the post and leads the user on. Initialize comes first, since it stores the data that the
 * later steps read. While picking, the items from before are kept, so that a picker that ends
 * without a choice can be undone.
 */
#include "app/social/timeline/editor/CollectorTimelinePostEditorController.h"

#include <fmt/ranges.h>

#include "app/account/AuthorizationManager.h"
#include "app/collectibles/picker/CollectiblesSelectionSceneData.h"
#include "app/collectibles/removable/IRemovableCollectiblesController.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/text/CensorshipManager.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/rewards/picker/ItemsSelectionPopupController.h"
#include "app/routes/LayoutDefinitions.h"
#include "app/services/AnalyticsManager.h"
#include "app/social/curated/ICollectionInfo.h"
#include "app/social/timeline/CollectorTimelineService.h"
#include "app/social/timeline/editor/PostEntryPopup.h"
#include "app/social/timeline/posts/CollectorTimelinePostsController.h"
#include "app/ui/formatting/RichTextExtensions.h"
#include "app/ui/formatting/UIUtility.h"
#include "app/ui/loading/LoadingLease.h"
#include "app/ui/navigation/Navigator.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/screens/FailureText.h"
#include "engine/base/text/Text.h"
#include "engine/draw/text/Markup.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(CollectorTimelinePostEditorController, BASE(ScreenControllerBase), FIELD(itemsSelectionPopup),
          FIELD(postEntryPopup))

namespace {
constexpr int MOST_ITEMS = 20;  // that the popup takes, whatever the setting

// A setting below 1 means no limit, so callers test for that before they compare.
int GetItemLimit() {
  return ConfigManager::Get(ConfigSection::Config, "CollectorTimelinePostCollectiblesLimit", MOST_ITEMS);
}

// What the user has written, as it goes to the server.
struct PostInfo final : ITimelinePostBaseInfo {
  const std::string& GetText() const override { return Text; }
  const std::vector<RedeemableItemData>& GetItems() const override { return Items; }
  const std::string& GetCuratedCollectionId() const override { return CuratedCollectionId; }
  std::optional<int> GetTotalNumber() const override { return TotalNumber; }
  TimelinePostInfoType GetType() const override { return Type; }

  std::string Text;
  RedeemableItems Items;
  std::string CuratedCollectionId;
  // Kept apart from the size of Items, which Send may cut short. Stays empty for a post without
  // items.
  std::optional<int> TotalNumber;
  TimelinePostInfoType Type = TimelinePostInfoType::Regular;
};

// All cards can be shown, owned or not, but those that nobody can have yet.
CollectiblesSelectionData CardsToPickFrom() {
  using enum CollectibleLayerType;
  const ProfileViewModel me;
  return {
      .InitializationData = {.pageCount = 75,
                             .profileId = me.Id,
                             .permanentFiltersDict = {{"availability",
                                                       boost::json::object{{"ne", "coming_soon"}}}},
                             .retainCategoryFilterKey = true,
                             .saveSortFilterFeatureKey = "CollectorTimelinePostsController",
                             .collectibleCreationData = {.AllowRotation = true,
                                                         .LayerTypes = {Count, Need, Status, Selection, Type},
                                                         .SelectionOverrideLimit = 1,
                                                         .SelectionMode = CollectibleSelectionMode::Single},
                             .collectibleDetailMode = CollectibleDetailModeData::CollectorTimeline},
      .CollectionModes = OwnCollectionModes(),
      .DefaultCollectionModeIndex = 1,
      .MaxInstanceCount = 1,
      .MinimumSelectCount = 1,
      .ShowEditingSelectionCounter = false};
}

// Counts copies and not entries: a card taken three times and another taken once make 4.
// currentItemCount, by contrast, counts entries.
int CountCopies(const RedeemableItems& items) {
  int count = 0;
  for (const RedeemableItemData& item : items) count += item.Count;
  return count;
}

RedeemableItems ItemsOfCards(const CardCounts& cards) {
  RedeemableItems items;
  for (const auto& [card, count] : cards) items.emplace_back(card, count);
  return items;
}
}  // namespace

void CollectorTimelinePostEditorController::OnScreenCreated() {
  Listen(postEntryPopup->AddItemClicked, &CollectorTimelinePostEditorController::AddItems);
  Listen(postEntryPopup->ItemRemoved, &CollectorTimelinePostEditorController::OnItemRemoved);
  Listen(postEntryPopup->OnSubmit, &CollectorTimelinePostEditorController::Add);
  Listen(postEntryPopup->OnCancel, &CollectorTimelinePostEditorController::OnCancel);
}

// Takes a copy of the record, because sending and cancelling use its callbacks long after this
// call.
void CollectorTimelinePostEditorController::Initialize(const Data& record) {
  // Holds when the setting is missing.
  static constexpr int USUAL_LENGTH = 200;
  EnsureCreated();
  data = record;
  currentItemCount = int(data.Collectibles.size());
  postEntryPopup->Init(
      data.PostType,
      ConfigManager::Get(ConfigSection::Config, "CollectorTimelinePostCharacterLimit", USUAL_LENGTH),
      CollectorTimelinePostsController::CacheTag, MOST_ITEMS);
  postEntryPopup->SetItems(ItemsOfCards(data.Collectibles));
  postEntryPopup->SetCuratedCollection(data.Collection);
  // A user who hasn't been warned of the rules yet gets them on top of the editor, which is
  // already filled. The callback given there leaves the editor just as cancelling does.
  if (AuthorizationManager::Instance()->HasWarnedCommentRules()) return;
  PopupManager::Instance()->InstantiateCommunityGuidelinesPopup(
      {}, [self = Ref(this)] { self.Try(&CollectorTimelinePostEditorController::OnCancel); });
}

// The opener hears of it before the screen goes back.
void CollectorTimelinePostEditorController::OnCancel() {
  if (data.OnCancel) data.OnCancel();
  NavigateBack();
}

// ---- Picking

void CollectorTimelinePostEditorController::AddItems() {
  // With a limit of 20, 19 copies still open a picker, while 20 bring up the message instead. With
  // a limit of 0 a picker opens at any count.
  const int limit = GetItemLimit(), count = CountCopies(postEntryPopup->GetData());
  if (limit >= 1 && count >= limit) return ShowItemLimit(limit, count);
  // Stays off until OnComplete, so that the button can't start a second picker over the first.
  postEntryPopup->SetAddItemsButtonEnabled(false);
  // What OnComplete puts back when the picker fails or ends with nothing chosen.
  initialItems = postEntryPopup->GetData();
  const auto most = limit >= 1 ? std::optional(limit) : std::nullopt;
  // With a popup on this screen the user picks cards, avatars and trophies, and each change shows
  // at once. Without one, a separate screen offers cards only and reports just its end.
  if (itemsSelectionPopup) {
    RedeemableItemsSelectionPopupData request{
        {.OnSelectionChanged = {this, &CollectorTimelinePostEditorController::OnSelectionChanged},
         .OnComplete = {this, &CollectorTimelinePostEditorController::OnComplete},
         .SelectedItems = initialItems,
         .SelectCount = most,
         .MinimumSelectCount = 1}};
    request.CollectiblesData = CardsToPickFrom();
    request.AvatarsData.emplace();
    request.TrophiesData.emplace();
    itemsSelectionPopup->Show(std::move(request));
  } else {
    CollectiblesSelectionSceneData request{
        CardsToPickFrom(), {this, &CollectorTimelinePostEditorController::OnCollectiblesComplete}};
    request.SelectCount = most;
    request.PreviewModes = {ViewMode::GRID, ViewMode::ICONS};
    // That screen knows cards only, so other items aren't marked as selected there.
    for (const RedeemableItemData& item : initialItems)
      if (item.GetCollectible()) request.SelectedCollectibles.Add(item.GetCollectible(), item.Count);
    Navigator::Open(LayoutDefinitions::GetCollectiblesSelectionScreen("CollectorTimeline/SELECT_COLLECTIBLES",
                                                                      std::move(request)));
  }
  AnalyticsManager::TrackEvent(AnalyticsConstants::COLLECTOR_TIMELINE_ADD_POST_ADD_COLLECTIBLES_CLICKED);
}

void CollectorTimelinePostEditorController::ShowItemLimit(int limit, int count) {
  const std::string message = TermLookup::GetPlural(
      "CollectorTimeline/MSG_MAX_COLLECTIBLES_LIMIT_EXCEEDED_TEMPLATE_PLURAL", count - limit);
  ShowMessage(AddPostResultCode::COLLECTIBLES_LIMIT_EXCEEDED,
              TermLookup::Get("CollectorTimeline/TITLE_MAX_COLLECTIBLES_LIMIT_EXCEEDED"), {},
              Format(message, limit));
}

// The old count is swapped out for the new one in the same step. The last argument is true only
// when the list grew: from 2 to 3 entries it is, from 3 to 2 or for an exchange it isn't.
void CollectorTimelinePostEditorController::OnSelectionChanged(const RedeemableItems& items) {
  const int before = std::exchange(currentItemCount, int(items.size()));
  postEntryPopup->SetItems(items, {}, currentItemCount > before);
}

// Both pickers end here. An empty choice counts as none, even with SUCCESS, and brings back the
// items from before.
void CollectorTimelinePostEditorController::OnComplete(const RedeemableItems& items, GeneralResponseCode code,
                                                       const std::string&) {
  const bool isAccepted = code == GeneralResponseCode::SUCCESS && !items.empty();
  postEntryPopup->SetAddItemsButtonEnabled(true);
  postEntryPopup->SetItems(isAccepted ? items : initialItems);
  // Read back from the popup, so that it fits whichever of the two lists was set.
  currentItemCount = int(postEntryPopup->GetData().size());
  initialItems.clear();
}

// Brings the cards of the separate screen into the form that the popup gives, so that both share
// one ending.
void CollectorTimelinePostEditorController::OnCollectiblesComplete(const CardCounts& cards,
                                                                   GeneralResponseCode code,
                                                                   const std::string& message) {
  OnComplete(ItemsOfCards(cards), code, message);
}

// Keeps the picker popup in step by position, which needs both lists in the same order. The
// separate screen keeps no list here that would need it.
void CollectorTimelinePostEditorController::OnItemRemoved(int index, const RedeemableItemData&) {
  if (itemsSelectionPopup) itemsSelectionPopup->RemoveItem(index);
  --currentItemCount;
}

// ---- Sending

Task<> CollectorTimelinePostEditorController::Send() {
  const std::string text = postEntryPopup->GetText();
  // The second check reads the text without its tags, since a bad word that is split by a tag
  // shows only then. If the first check fails the second is skipped, so the user gets one message.
  if (!CheckText(text) || !CheckText(RichTextExtensions::RemoveHtmlTags(text))) co_return;

  const auto post = std::make_shared<PostInfo>();
  post->Text = text;
  post->Type = data.PostType;
  if (data.Collection) post->CuratedCollectionId = data.Collection->GetId();
  post->Items = postEntryPopup->GetData();
  // Taken before the cut below, so that the post still tells how many there were. With 15 entries,
  // a limit of 10 and no total from the popup, 10 items go out with a total of 15.
  if (!post->Items.empty())
    post->TotalNumber = postEntryPopup->GetTotalNumber().value_or(int(post->Items.size()));
  // Cuts by entries, not by copies, and keeps the first ones.
  if (const int limit = GetItemLimit(); limit >= 1 && std::ssize(post->Items) > limit)
    post->Items.erase(post->Items.begin() + limit, post->Items.end());

  LoadingLease loading;
  const auto result = co_await CollectorTimelineService::Instance()->AddPost(post);
  // Given back before the result is handled, so that no message appears while the loading state
  // still holds.
  loading.Release();
  if (!CheckError(result.Code, result.Message)) co_return;
  // Comes before the check for visibility, because the opener should learn of the new post even if
  // the user has left.
  if (data.OnCreated && result.Value) data.OnCreated(*result.Value);
  if (!IsCanvasVisible()) co_return;  // it took so long that the user has left
  // Other kinds return to where the user came from. A curated list goes on to the user's own
  // timeline at the new post, with the stack cleared so that going back doesn't lead into the
  // editor.
  if (data.PostType != TimelinePostInfoType::Curated) co_return NavigateBack();
  Navigator::Open(LayoutDefinitions::GetCollectorTimelinePostsScreen(
                      ProfileManager::GetCurrentId(), result.Value ? result.Value->GetId() : ""),
                  {.clearStack = true});
}

// Tells the user what is wrong with the text.
bool CollectorTimelinePostEditorController::CheckText(const std::string& text) {
  // One warning at most: bad words are looked for only when the tags are in order. The tag is
  // escaped so that it is shown as text and not applied as markup.
  std::string warning;
  if (const std::optional<std::string> tag = UIUtility::TryGetInvalidRichText(text))
    warning = TermLookup::Get("CollectorTimeline/MSG_POST_TEXT_INVALID_TAG_TEMPLATE",
                              EscapeMarkup("'" + *tag + "'"));
  else if (const std::vector<std::string> words = CensorshipManager::TryGetBadWords(text); !words.empty())
    warning = TermLookup::Get("CollectorTimeline/MSG_POST_TEXT_INAPPROPRIATE_TEMPLATE",
                              fmt::format("'{}'", fmt::join(words, "', '")));
  if (warning.empty()) return true;
  // Nothing has been sent yet, so there is no code from the server to show; the warning itself
  // says what is wrong.
  ShowMessage(AddPostResultCode::UNKNOWN_ERROR, {}, {}, warning);
  return false;
}

// True only for SUCCESS. Send stops at anything else, after the user has been told, except for a
// cancelled request, which ends silently.
bool CollectorTimelinePostEditorController::CheckError(AddPostResultCode code, const std::string& message) {
  using enum AddPostResultCode;
  // Answers false in each case, so that the branches below can return it directly. Without a title
  // the message gets an empty one.
  const auto tell = [&](const char* term, const char* title = nullptr) {
    ShowMessage(code, title ? TermLookup::Get(title) : "", {}, TermLookup::Get(term));
    return false;
  };
  switch (code) {
    case SUCCESS:
      return true;
    case CANCELLED:
      return false;
    case INAPPROPRIATE_TEXT:
      return tell("CollectorTimeline/MSG_POST_TEXT_INAPPROPRIATE_OR_INVALID_TAG");
    case TOO_LONG_TEXT:
      return tell("CollectorTimeline/MSG_POST_TEXT_TOO_LONG");
    case COLLECTIBLES_LIMIT_EXCEEDED:
      return tell("CollectorTimeline/MSG_MAX_COLLECTIBLES_LIMIT_EXCEEDED",
                  "CollectorTimeline/TITLE_MAX_COLLECTIBLES_LIMIT_EXCEEDED");
    // Codes without words of their own, such as FORBIDDEN or NOT_EXISTS, are shown as a general
    // failure with the server's message passed along.
    default:
      ShowError(code, DescribeFailure(*this, "add timeline post", EnumName(code), message));
      return false;
  }
}
}  // namespace Corvid
