/*
 * Registers the report form's controls by member name, so that ReportController can reach them
 * through its view; renaming a member changes the name registered here.
 */
#include "app/profile/report/ReportView.h"

#include "app/ui/kit/Working.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/TextInput.h"
#include "engine/ui/controls/Toggle.h"

namespace Corvid {
COMPONENT(ReportView, FIELD(hateSpeech), FIELD(scamTalk), FIELD(spam), FIELD(bullying), FIELD(userImage),
          FIELD(other), FIELD(inputField), FIELD(cancelButton), FIELD(reportButton),
          FIELD(inputCharCountText), FIELD(sending))
}  // namespace Corvid
