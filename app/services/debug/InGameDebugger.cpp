/*
 * Watches chosen objects until they are gone, and keeps memory snapshots in numbered slots to
 * compare them. Unless switched off, starting fills slot 0 with the textures. GenerateDiff stores
 * its result in diff, which is what ReportDiff writes, so it has to run first.
 */
#include "app/services/debug/InGameDebugger.h"

#include "engine/scene/Assets.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(InGameDebugger, FIELD(autoGenerateFirstSnapshot))

Ref<InGameDebugger> InGameDebugger::Setup() {
  return Instance() ? Instance() : SceneObject::Make("InGameDebugger")->Add<InGameDebugger>();
}

void InGameDebugger::OnStarted() {
  if (autoGenerateFirstSnapshot) GenerateSnapshot(0, ObjectType::Texture2D);
}

void InGameDebugger::AddTrackObject(Ref<Object> object) {
  MoveLostObjects();
  trackedObjects.push_back(std::move(object));
}

void InGameDebugger::RemoveTrackObject(const Ref<Object>& object) {
  // Goes first so that objects already gone are listed as lost; the erase below then only meets
  // living ones.
  MoveLostObjects();
  std::erase(trackedObjects, object);
}

void InGameDebugger::MoveLostObjects() {
  const auto isLost = [](const Ref<Object>& object) { return !object; };
  // Copying has to come before erasing, or the lost references would vanish from both lists. A
  // null reference that was added counts as lost too.
  std::ranges::copy_if(trackedObjects, std::back_inserter(lostTrackedObjects), isLost);
  std::erase_if(trackedObjects, isLost);
}

void InGameDebugger::ForceGC() {
  ReleaseUnused();
}

MemorySnapshot InGameDebugger::GenerateSnapshot(ObjectType types) {
  ForceGC();
  return MemorySnapshot::Take(types);
}

const MemorySnapshot& InGameDebugger::GenerateDiff(size_t earlierSlot, size_t laterSlot) {
  // at() throws std::out_of_range for a slot above 9.
  return diff = snapshot.at(laterSlot).Since(snapshot.at(earlierSlot));
}

std::string InGameDebugger::ReportSnapshot(size_t slot, ObjectType types, ReportStyle style) const {
  return snapshot.at(slot).Report(types, style);
}

std::string InGameDebugger::ReportUsage(const std::string& header) {
  return "@ " + header + '\n' + GenerateSnapshot(ObjectType::All).Report(ObjectType::All, {.OnlySum = true});
}

std::int64_t InGameDebugger::GetMemorySize(const std::vector<Ref<Object>>& objects) {
  // A set, so an object listed twice is counted once. Null references are skipped, and objects no
  // longer alive add nothing.
  std::set<std::uint64_t> ids;
  for (const Ref<Object>& object : objects)
    if (object) ids.insert(object->GetId());
  std::int64_t bytes = 0;
  for (const LiveObject& object : LiveObjects()) bytes += ids.contains(object.Id) ? object.Bytes : 0;
  return bytes;
}
}  // namespace Corvid
