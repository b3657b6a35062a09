// Popup: base of all that the popup service shows. It is cloned hidden, filled, shown, and closes itself when
// the user has answered.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class Popup : public Component {
 public:
  // Absent from here on, while its picture fades out. Nobody is called.
  virtual void Close();

 protected:
  // Calls back, if there is whom, and closes.
  template <class Callback, class... A>
  void Answer(Callback callback, const A&... arguments) {
    if (callback) callback(arguments...);
    Close();
  }
};
}  // namespace Corvid
