// HomeQuestions: what comes up when a user comes home: the privacy question, once after each login of a
// registered user the question of age, and then the bonuses that wait.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class UrlBuilder;

class HomeQuestions final : public Component {
  void OnCreated() override;
  void OnTabSelected(const UrlBuilder& url);
  Task<> AskInTurn();

  Routine asking{this};
  Task<bool> nextLogin;  // until then nobody is asked for the age again
};
}  // namespace Corvid
