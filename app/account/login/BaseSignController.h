// BaseSignController and BaseSignView: what the three views of the login screen have in common.
#pragma once
#include "app/account/LoginType.h"
#include "engine/scene/Component.h"

namespace Corvid {
class IIdentityProvider;

class BaseSignController : public Component {
 public:
  // Raised when a login is over. With LoginType::None it has failed or was given up, and the screen stays.
  // (Engine::OnExit, which runs something at the end of a function, is another thing.)
  Engine::Event<AuthType, LoginType> OnExit;

  virtual void Activate(AuthType authType) = 0;
  virtual void Deactivate() = 0;

  // Whether a guest is signed in. Guests whose session has expired no longer are.
  static bool IsLoggedInAsGuest();

 protected:
  // The type that a sign-in would have if it began now.
  static LoginType GetSigninType();
  // Absent for the maker's own accounts, which need no outside provider.
  static Ref<IIdentityProvider> GetProvider(AuthType authType);
  // Answers the provider's outcome. Where that is a sign-in, its type tells how it came about.
  static Task<LoginType> Authenticate(AuthType authType, bool signup);
};

class BaseSignView : public Component {
 public:
  virtual void Activate(AuthType authType) = 0;
};

// Raises one of the view's own events whenever a widget raises its event.
template <class... A>
void Relay(Component* view, Engine::Event<A...>& from, Engine::Event<A...>& own) {
  from.Add(view, [own = &own](A... values) { own->Raise(values...); });
}
}  // namespace Corvid
