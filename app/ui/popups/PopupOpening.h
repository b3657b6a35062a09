// PopupOpening: how PopupManager makes a popup, for the files that define its calls.
#pragma once
#include "app/net/Owed.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/PopupRefusal.h"
#include "engine/scene/Content.h"
#include "engine/ui/input/Heed.h"

namespace Corvid {

template <class T>
Ref<T> PopupManager::Make(const std::string& file, bool barsScreen) const {
  if (IsAppCovered() || PopupRefusal::IsOn() || Owed::IsSilent()) return {};
  if (barsScreen) Pointer::Rest();
  return Clone(Content::Template(file), canvas)->template Get<T>();
}

template <class T, class... A>
Ref<T> PopupManager::Open(const std::string& file, A&&... arguments) const {
  const Ref<T> popup = Make<T>(file);
  if (popup) popup->Initialize(std::forward<A>(arguments)...);
  return popup;
}
}  // namespace Corvid
