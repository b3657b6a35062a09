/*
 * Hands selection and deselection to the linked object by Pointer::SendUp, each call wrapped in
 * Pass.
 */
#include "app/shelf/input/PointerEventLink.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/input/Pointer.h"

namespace Corvid {

COMPONENT(PointerEventLink, FIELD(link))

void PointerEventLink::OnSelect() {
  Pass([this] { Pointer::SendUp(link, &SelectHandler::OnSelect); });
}

void PointerEventLink::OnDeselect() {
  Pass([this] { Pointer::SendUp(link, &SelectHandler::OnDeselect); });
}
}  // namespace Corvid
