/*
 * Shares by saving copies into a local folder, after a popup has asked the user. LocalShareSheet
 * registers its Device with Share when created; Device then opens a popup for each request and
 * returns that popup's answer. OnShare saves, completes the answer, closes the popup and tells the
 * user how it went.
 */
#include "app/social/sharing/LocalShareSheet.h"

#include "app/core/text/TermLookup.h"
#include "app/social/sharing/ShareToSocialMediaManager.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/draw/text/Markup.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(LocalShareSheet, FIELD(popupTemplate))
COMPONENT(ShareSheetPopup, FIELD(picture), FIELD(titleText), FIELD(messageText), FIELD(shareButton),
          FIELD(cancelButton))

class LocalShareSheet::Device final : public Share::Device {
 public:
  explicit Device(Ref<LocalShareSheet> sheet) : sheet(std::move(sheet)) {}

  Task<Share::Result> Show(Share::Request request) override {
    // Each request gets its own clone of the template, so requests and answers don't mix.
    return Clone(sheet->popupTemplate, sheet->GetObject())->Initialize(std::move(request));
  }

 private:
  Ref<LocalShareSheet> sheet;
};

void LocalShareSheet::OnCreated() {
  Share::Use(std::make_shared<Device>(this));
}

Task<Share::Result> ShareSheetPopup::Initialize(Share::Request value) {
  request = std::move(value);
  const std::string app = ShareToSocialMediaManager::FindAppName(request.Target);
  titleText->SetTerm(app.empty() ? "Sharing/SHEET_TITLE" : "Sharing/SHEET_TITLE_TARGET", app);
  FillOrRemove(messageText, request.Text);
  Wire(shareButton, &ShareSheetPopup::OnShare);
  Listen(cancelButton->Clicked, &Popup::Close);
  // Without files the picture's whole parent is hidden, not just the picture.
  if (request.Files.empty())
    picture->GetObject()->GetParent().Show(false);
  else
    Forget(ShowPicture());
  return answer.Answer();
}

Task<> ShareSheetPopup::ShowPicture() {
  // Only the first file is previewed, however many are shared. One that can't be read is passed on
  // as empty bytes.
  const auto texture = co_await Texture::Read(Files::Read(request.Files.front().Path).value_or(""));
  picture.Try(&Picture::SetTexture, texture);
}

// A shared file replaces no earlier one: "Image.png" is followed by "2-Image.png".
static bool SaveShared(const std::string& name, const std::string& bytes) {
  const Files::Path folder = LocalShareSheet::FOLDER;
  Files::Path copy = folder / name;
  // The number goes in front, which keeps the extension intact. With "Image.png" and "2-Image.png"
  // there, the next copy is "3-Image.png".
  for (int number = 2; Files::Has(copy); ++number) copy = folder / Format("{0}-{1}", number, name);
  return Files::MakeFolder(folder) && Files::Write(copy, bytes);
}

static bool SaveCopy(const Share::File& file) {
  const std::optional<std::string> bytes = Files::Read(file.Path);
  // An unreadable file counts as not saved, and nothing is written for it.
  return bytes && SaveShared(file.Name, *bytes);
}

void ShareSheetPopup::OnShare() {
  // Stops at the first failure: if the second of three files fails, the first copy stays, the
  // third isn't tried and the result is false.
  const bool isSaved = request.Files.empty() ? SaveShared("Text.txt", request.Text)
                                             : std::ranges::all_of(request.Files, SaveCopy);
  const std::string folder = (Files::GetDataFolder() / LocalShareSheet::FOLDER).string();
  answer.Complete(Share::Result{isSaved, request.Target});
  Close();
  // The path is escaped so that none of its characters are read as markup in the message.
  PopupManager::Instance()->Instantiate(
      TermLookup::Get(isSaved ? "Sharing/SAVED" : "Sharing/NOT_SAVED", EscapeMarkup(folder)));
}
}  // namespace Corvid
