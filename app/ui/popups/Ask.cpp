#include "app/ui/popups/Ask.h"

#include "app/ui/popups/PopupManager.h"

namespace Corvid {
namespace {
// Only a popup's callbacks hold the open answer: when they go uncalled, nobody has answered.
template <class T>
class Question {
 public:
  explicit Question(T unanswered) : answer(std::make_shared<Completion<T>>(nullptr, unanswered)) {}

  void AnswerAfter(PopupCallback& callback, T value) const {
    callback = [answer = answer, own = std::move(callback), value] {
      if (own) own();
      answer->Complete(value);
    };
  }
  Task<T> Answer() const { return answer->Answer(); }

 private:
  std::shared_ptr<Completion<T>> answer;
};

// The popup's data lives as long as the caller's co_await, so it must keep no callback, shown or not.
template <class Data, class Shown>
void HandOver(Data& data, Shown (PopupManager::*show)(Data)) {
  PopupManager::Instance().Try(show, std::exchange(data, {}));
}
}  // namespace

Task<PopupAnswer> Ask(PopupData data) {
  const Question question(PopupAnswer::Unanswered);
  question.AnswerAfter(data.confirmCallback, PopupAnswer::Confirmed);
  if (data.cancelCallback || !data.cancelText.empty())
    question.AnswerAfter(data.cancelCallback, PopupAnswer::Cancelled);
  question.AnswerAfter(data.fullscreenDismissCallback, PopupAnswer::Dismissed);
  question.AnswerAfter(data.timoutCallback, PopupAnswer::Dismissed);
  HandOver(data, &PopupManager::Instantiate);
  return question.Answer();
}

Task<std::optional<int>> Ask(PopupWindowData data) {
  const Question<std::optional<int>> question(std::nullopt);
  for (int i = 0; PopupButtonData & button : data.Buttons) question.AnswerAfter(button.OnButtonClicked, i++);
  if (data.OnFullScreenButtonClicked) question.AnswerAfter(data.OnFullScreenButtonClicked, BESIDE_BUTTONS);
  HandOver(data, &PopupManager::ShowConfigurablePopup);
  return question.Answer();
}

Task<> AskToTryAgain() {
  const auto answer = std::make_shared<Completion<>>(nullptr);
  PopupManager::Instance()->DisplayTryAgainServerErrorPopup([answer] { answer->Complete(); });
  return answer->Answer();
}
}  // namespace Corvid
