// The buttons that stand for a link: the simple one is worded by its screen, DeepLinkButton has an icon and
// words of its own for each host. Neither follows the link: that is for whoever listens.
#pragma once
#include "app/ui/navigation/DeeplinkModel.h"
#include "engine/draw/pictures/Sprite.h"
#include "engine/scene/Component.h"

namespace Corvid {
class TextLookup;

class DeepLinkSimpleButton : public Component {
 public:
  Engine::Event<const DeeplinkModel&> DeeplinkClicked;

  // False when there are no words for this link. The number tells the link from others of its kind. The
  // lookup, if there is one, has texts by host.
  bool Initialize(const std::string& link, std::optional<unsigned> number, TextLookup* textLookup);
  bool Initialize(const std::string& deeplinkType, DeeplinkModel model, std::optional<unsigned> number,
                  TextLookup* textLookup);
  // Whether a link to one thing of this host reads otherwise than a link to all of them.
  virtual bool SupportsPluralFor(const std::string& /*deeplinkType*/) const { return false; }

  void OnCreated() override;

 protected:
  virtual bool InitView(const std::string& deeplinkType, std::optional<unsigned> number,
                        TextLookup* textLookup);
  // The link's own title goes before these words. False when nothing is shown.
  bool ShowLabel(std::string words, std::optional<unsigned> number);

  DeeplinkModel deeplink;

 private:
  void OnClicked();

  Ref<Text> text;
  Ref<Button> button;
};

class DeepLinkButton final : public DeepLinkSimpleButton {
 public:
  struct InfoMap {
    std::string Key;  // a host
    Sprite Icon;
    std::string Text;  // a term
    bool IsTextPlural = false;
  };

  bool SupportsPluralFor(const std::string& deeplinkType) const override;

 private:
  bool InitView(const std::string& deeplinkType, std::optional<unsigned> number,
                TextLookup* textLookup) override;
  InfoMap FindInfo(const std::string& deeplinkType) const;
  std::string Translate(const InfoMap& info) const;
  void ShowIcon(const Sprite& icon);

  Ref<Picture> image;
  Ref<SceneObject> imageRoot;
  Sprite defaultIcon;
  std::vector<InfoMap> infoMap;
};
}  // namespace Corvid
