// ProfileStatusIndicator: the dot that tells whether a collector is online or away. Offline there is none.
#pragma once
#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
enum class OnlineStatus { Online, Away, Offline };

class ProfileStatusIndicator final : public Component {
 public:
  void InitStatus(OnlineStatus status);
  // Reads the server's word for a status. An empty word leaves the dot as it is.
  OnlineStatus InitStatus(std::string_view status);

  // Shows what the signed-in user has chosen to appear as, in a label and a dot. Either may be absent.
  static void ShowPreference(const Ref<Text>& label, const Ref<ProfileStatusIndicator>& indicator);

 private:
  void OnCreated() override { InitStatus(shown); }

  Ref<Picture> onlineImage, awayImage;
  OnlineStatus shown = OnlineStatus::Offline;
};
}  // namespace Corvid
