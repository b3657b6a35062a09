/*
 * Makes effects for the combinations of channel, pairing key and template id in its data, and
 * drives them through its own handler events. Initialize clears the former effects, starts one
 * load per new effect and waits for them together. Until then loadComplete is false and
 * TellChannels drops what the tracks send. Cleanup closes that gate again and tells the effects to
 * go.
 */
#include "app/collectibles/effects/CollectibleVfxGeneratorTrack.h"

#include <fmt/format.h>

#include "app/collectibles/effects/VfxController.h"
#include "app/core/log/AppLog.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(CollectibleVfxGeneratorTrack, FIELD(vfxData))

Task<TaskResult> CollectibleVfxGeneratorTrack::Initialize(std::shared_ptr<CollectibleModel> model,
                                                          VfxViewData viewData) {
  // Invalid data returns before Cleanup, so the effects of an earlier run stay as they are.
  if (vfxData.Channels.empty() || vfxData.PairingKeys.empty() || vfxData.TemplateIds.empty()) {
    AppLog::LogError("Failed to generate VFX track. Invalid VFX data: " + DescribeData());
    co_return TaskResult{false, "Invalid VFX data"};
  }
  // Must come before Begin and Generate, since it forgets the current run and its VfxCleanup would
  // also reach the new effects, which get this track as their handler.
  Cleanup();
  const Latest::Run run = generating.Begin();
  std::vector<Task<TaskResult>> loadingTasks;
  // Two channels, one key and three templates give up to six loads. Combinations without a view or
  // template are logged and left out.
  for (const int channel : vfxData.Channels)
    for (const std::string& key : vfxData.PairingKeys) Generate(channel, key, model, viewData, loadingTasks);
  if (loadingTasks.empty()) {
    AppLog::LogWarning("Failed to generate VFX track. No VFX found: " + DescribeData());
    co_return TaskResult();
  }

  const TaskResult result = co_await TaskUtility::WhenAll(std::move(loadingTasks), run.Token());
  // During the wait a Cleanup or a newer Initialize may have taken over, and an outdated run must
  // not open the gate for effects that aren't its own.
  if (!run.IsCurrent() || IsGone()) co_return TaskResult{false, "Cancelled"};
  // Set before SetVfxActive, which would otherwise do nothing. Enabling or disabling during the
  // load was dropped, so the present state is sent now, even if the result is a failure.
  loadComplete = true;
  SetVfxActive(IsActive());
  co_return result;
}

void CollectibleVfxGeneratorTrack::Generate(int channel, const std::string& pairingKey,
                                            const std::shared_ptr<CollectibleModel>& model,
                                            const VfxViewData& viewData,
                                            std::vector<Task<TaskResult>>& loadingTasks) {
  // A missing view skips all templates of this channel and key with a single warning.
  const Ref<VfxView> view = viewData.GetView(channel, pairingKey);
  if (!view)
    return AppLog::LogWarning(
        Format("Could not find VFX view: channel = {0}, pairingKey = {1}", channel, pairingKey));
  for (const std::string& id : vfxData.TemplateIds) {
    const Ref<CollectibleVfx> vfx =
        CollectibleVfxFactory::Instance()->Create(VfxTemplateType::Object, id, pairingKey, GetObject());
    if (vfx)
      loadingTasks.push_back(
          VfxController::InitializeVfxAsync(view, vfx, model, vfxData.GetModel(channel, id), this));
    else
      AppLog::LogWarning(Format("Could not find template: channel = {0}, pairingKey = {1}, templateId = {2}",
                                channel, pairingKey, id));
  }
}

std::string CollectibleVfxGeneratorTrack::DescribeData() const {
  return fmt::format("Channels = {0}, PairingKeys = {1}, TemplateIds = {2}", fmt::join(vfxData.Channels, " "),
                     fmt::join(vfxData.PairingKeys, " "), fmt::join(vfxData.TemplateIds, " "));
}

void CollectibleVfxGeneratorTrack::Cleanup() {
  generating.Forget();
  loadComplete = false;
  // Raised directly and not through TellChannels, so it also goes out while effects are still
  // loading.
  VfxCleanup.Raise();
}
}  // namespace Corvid
