// The pages of announcements. Each has a title, a text and one of the buttons that lead out of it.
#pragma once
#include "app/home/sections/announcements/AnnouncementModel.h"
#include "engine/scene/TemplateList.h"

namespace Corvid {
class AnnouncementSpotlightPage : public Component {
 public:
  enum class Type { Exit, Back, Rate };
  using Action = Handler<void()>;

 protected:
  void OnCreated() override;
  void Init(const std::string& titleText, const std::string& bodyText, Type type, Action typeCb);

 private:
  void OnType() { onType(); }

  Ref<Text> title, body;
  std::vector<Ref<Button>> typeButtons;
  Action onType;
};

// A page with a question and two answers.
class ChoiceSpotlightPage final : public AnnouncementSpotlightPage {
 public:
  void Init(const AnnouncementPageData& page, Action accept, Action cancel, Type type, Action typeCb = {});

 private:
  void OnCreated() override;
  void OnAccept() { onAccept(); }
  void OnCancel() { onCancel(); }

  Ref<Button> acceptButton, cancelButton;
  Ref<Text> acceptText, cancelText;
  Action onAccept, onCancel;
};
using EmailOptInSpotlightPage = ChoiceSpotlightPage;
using RateAndReviewSpotlightPage = ChoiceSpotlightPage;

class PollSpotlightOptionButton final : public Component {
 public:
  using OptionHandler = Handler<void(const std::string& id, const std::string& key)>;

  void Init(const std::string& announcementId, const PollOptionData& option, const OptionHandler& chosen);

 private:
  void OnCreated() override;
  void OnOption() { onOption(); }

  Ref<Button> button;
  Ref<Text> text;
  Handler<void()> onOption;
};

// A page with a question, any number of answers, and a button to rate the app all the same.
class PollSpotlightPage final : public AnnouncementSpotlightPage {
 public:
  void Init(const std::string& announcementId, const PollPageData& poll, Action rate,
            const PollSpotlightOptionButton::OptionHandler& chosen, Type type, Action typeCb);

 private:
  void OnCreated() override;
  void OnRate() { onRate(); }

  Ref<PollSpotlightOptionButton> buttonTemplate;
  Ref<Button> rateAndReviewButton;
  Ref<Text> rateAndReviewButtonText;

  TemplateList<PollSpotlightOptionButton> buttons;
  Action onRate;
};
}  // namespace Corvid
