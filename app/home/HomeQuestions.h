// HomeQuestions: what a user is asked on coming home: the privacy question, and once after each login of a
// registered user, the question of age.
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
