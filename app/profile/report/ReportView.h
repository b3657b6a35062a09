// ReportView: the controls of the report form.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class Working;

class ReportView final : public Component {
 public:
  Ref<Toggle> hateSpeech, scamTalk, spam, bullying, userImage, other;
  Ref<TextInput> inputField;
  Ref<Button> cancelButton, reportButton;
  Ref<Text> inputCharCountText;
  Ref<Working> sending;
};
}  // namespace Corvid
