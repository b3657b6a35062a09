// InGameDebugger: finds what stays in memory that shouldn't. For developers and tests: the app never calls
// it.
//
//   const Ref<InGameDebugger> debugger = InGameDebugger::Setup();
//   debugger->GenerateSnapshot(1, ObjectType::All);
//   … open a screen and leave it …
//   debugger->GenerateSnapshot(2, ObjectType::All);
//   debugger->GenerateDiff(1, 2);
//   AppLog::Log(debugger->ReportDiff(ObjectType::SceneObject | ObjectType::Texture2D));
#pragma once
#include <array>

#include "app/services/debug/MemorySnapshot.h"
#include "engine/scene/Component.h"

namespace Corvid {
class InGameDebugger final : public SceneSingleton<InGameDebugger> {
 public:
  // Makes the debugger, if there is none. It stays to the app's end.
  static Ref<InGameDebugger> Setup();

  // A watched object moves to the lost ones once it is gone. Adding and removing one look for such objects.
  void AddTrackObject(Ref<Object> object);
  void RemoveTrackObject(const Ref<Object>& object);
  void MoveLostObjects();
  const std::vector<Ref<Object>>& GetTrackedObjects() const { return trackedObjects; }
  const std::vector<Ref<Object>>& GetLostTrackedObjects() const { return lostTrackedObjects; }

  // Gives back the assets that nobody holds. Each snapshot does so first.
  static void ForceGC();
  static MemorySnapshot GenerateSnapshot(ObjectType types);
  // Slots go from 0 to 9.
  void GenerateSnapshot(size_t slot, ObjectType types) { snapshot.at(slot) = GenerateSnapshot(types); }
  const MemorySnapshot& GenerateDiff(size_t earlierSlot, size_t laterSlot);

  std::string ReportSnapshot(size_t slot, ObjectType types, ReportStyle style = {}) const;
  std::string ReportDiff(ObjectType types, ReportStyle style = {}) const { return diff.Report(types, style); }
  // The sums of all objects that there are now.
  static std::string ReportUsage(const std::string& header);
  static std::int64_t GetMemorySize(const std::vector<Ref<Object>>& objects);

  void OnStarted() override;

 private:
  bool autoGenerateFirstSnapshot = true;  // of the textures, into slot 0
  std::vector<Ref<Object>> trackedObjects, lostTrackedObjects;
  std::array<MemorySnapshot, 10> snapshot;
  MemorySnapshot diff;
};
}  // namespace Corvid
