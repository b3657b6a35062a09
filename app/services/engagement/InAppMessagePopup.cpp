/*
 * Fills a popup from a message, then answers once the user has left it by either button. The texts
 * are there at once, while the picture is fetched on the side and may come later or not at all.
 * Both buttons end in Leave, which completes the answer that Present's caller awaits.
 */
#include "app/services/engagement/InAppMessagePopup.h"

#include "app/net/pictures/TextureManager.h"
#include "engine/base/records/FieldList.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/KeepAspect.h"

namespace Corvid {
RECORD(InAppMessage, FIELD(Trigger, "event"), FIELD(PictureUrl, "picture"), FIELD(Title, "title"),
       FIELD(Body, "text"), FIELD(ButtonText, "button"), FIELD(Link, "link"))
COMPONENT(InAppMessagePopup, FIELD(picture), FIELD(titleText), FIELD(bodyText), FIELD(buttonText),
          FIELD(actionButton), FIELD(closeButton))

Task<bool> InAppMessagePopup::Present(const InAppMessage& message) {
  FillOrRemove(titleText, message.Title);
  FillOrRemove(bodyText, message.Body);
  buttonText->SetText(message.ButtonText);
  // Without a text there is no action button, and the message can only be closed, which answers
  // false.
  actionButton.Show(!message.ButtonText.empty());
  actionButton->Clicked.Add(this, [this] { Leave(true); });
  closeButton->Clicked.Add(this, [this] { Leave(false); });
  // Not awaited, so a slow picture holds up neither the texts nor the buttons.
  Forget(ShowPicture(message.PictureUrl));
  return answer.Answer();
}

// The picture's room is kept as long as it may come, and given up when it can't be had.
Task<> InAppMessagePopup::ShowPicture(std::string address) {
  const Ref<SceneObject> room = picture->GetObject()->GetParent();
  const Ref<TextureManager> textures = TextureManager::Instance();
  FetchedTexture fetched;
  if (textures && !address.empty()) fetched = co_await textures->FetchTextureAsync(address);
  if (fetched.MayCome) fetched = co_await textures->FetchLaterAsync(GetObject(), address);
  const TextureHandle& texture = fetched.Texture;
  room.Show(bool(texture));
  if (!texture) co_return;
  // The ratio is set before the picture is shown. A texture of 800 by 400 gives 2.
  picture->GetObject()->Get<KeepAspect>()->SetRatio(double(texture->GetWidth()) / texture->GetHeight());
  picture->SetTexture(texture);
  picture.Show();
}

// Closes first, so that the popup is already on its way out when the waiting code goes on.
void InAppMessagePopup::Leave(bool isChosen) {
  Close();
  answer.Complete(isChosen);
}
}  // namespace Corvid
