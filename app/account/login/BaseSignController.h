// BaseSignController and BaseSignView: what the three views of the login screen have in common.
#pragma once
#include "app/account/LoginType.h"
#include "engine/scene/Component.h"

namespace Corvid {
class IIdentityProvider;

class BaseSignController : public Component {
 public:
  // A login has finished; with LoginType::None, it has failed or was given up.
  Engine::Event<AuthType, LoginType> OnExit;

  virtual void Activate(AuthType authType) = 0;
  virtual void Deactivate() = 0;

  // Whether a guest is signed in. One whose session has expired no longer is.
  static bool IsLoggedInAsGuest();

 protected:
  // What a sign-in would count as that began now.
  static LoginType GetSigninType();
  // Absent for the maker's own accounts.
  static Ref<IIdentityProvider> GetProvider(AuthType authType);
  // The provider's outcome, with a sign-in told by its type.
  static Task<LoginType> Authenticate(AuthType authType, bool signup);
};

class BaseSignView : public Component {
 public:
  virtual void Activate(AuthType authType) = 0;
};

// Passes a widget's event on as one of the view's own.
template <class... A>
void Relay(Component* view, Engine::Event<A...>& from, Engine::Event<A...>& own) {
  from.Add(view, [own = &own](A... values) { own->Raise(values...); });
}
}  // namespace Corvid
