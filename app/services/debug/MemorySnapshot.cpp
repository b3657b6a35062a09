/*
 * Records the ids of living objects by section, subtracts one record from another and writes the
 * outcome as text. Take sorts each object into the sections asked for, and Since keeps the ids
 * that the earlier snapshot lacks. Report looks those ids up among the objects alive when it is
 * called, so anything gone by then is absent from its lines, sums and counts. Take and Report both
 * walk SNAPSHOT_SECTIONS, whose order is the order of the report.
 */
#include "app/services/debug/MemorySnapshot.h"

namespace Corvid {
namespace {
struct SnapshotSection {
  ObjectType Type;
  const char *Label, *TypeName;
  std::optional<LiveObject::Kind> Kind;  // none: any

  // Every bit of the section must be asked for. SceneObject | Texture2D is 5, which includes
  // Texture2D (5 & 4 = 4) but not Meshes (5 & 8 = 0). All seven single flags make 127, which still
  // isn't All (255).
  bool IsAmong(ObjectType types) const { return (int(types) & int(Type)) == int(Type); }
  bool Holds(const LiveObject& object) const {
    using enum LiveObject::Kind;
    // Particle systems and meshes are components too, so they stand in this section as well as
    // their own. Adding up the sections would count them more than once.
    if (Kind == Component) return object.Is == Component || object.Is == Particles || object.Is == Mesh;
    return !Kind || Kind == object.Is;
  }
};

constexpr SnapshotSection SNAPSHOT_SECTIONS[] = {
    {ObjectType::All, "all", "Engine.Object", {}},
    {ObjectType::SceneObject, "sceneObjects", "Engine.SceneObject", LiveObject::Kind::SceneObject},
    {ObjectType::ParticalSystem, "particleSystems", "Engine.Particles", LiveObject::Kind::Particles},
    {ObjectType::Texture2D, "texture2Ds", "Engine.Texture", LiveObject::Kind::Texture},
    {ObjectType::Meshes, "meshes", "Engine.Mesh", LiveObject::Kind::Mesh},
    {ObjectType::AudioClip, "audioClips", "Engine.SoundClip", LiveObject::Kind::Sound},
    {ObjectType::Material, "materials", "Engine.Material", LiveObject::Kind::Material},
    {ObjectType::Component, "components", "Engine.Component", LiveObject::Kind::Component}};

std::string WriteLine(const LiveObject& object, ReportStyle style) {
  const std::string size = GenerateMemorySizeString(object.Bytes);
  // Height comes before width: a texture 256 wide and 128 high reads "128x256". Returning here
  // leaves the holder and ancestors to the other kinds.
  if (object.Is == LiveObject::Kind::Texture)
    return fmt::format("{} : {}x{} : RGBA32  ({})\n", object.Name, object.Height, object.Width, size);
  std::string line = fmt::format("{} ({})", object.Name, size);
  if (!object.Holder.empty()) line += " on " + object.Holder;
  if (!style.ShowOnlyRoot)
    for (const std::string& ancestor : object.Ancestors) line += " -> " + ancestor;
  return line + '\n';
}

std::string WriteSection(const SnapshotSection& section, const std::set<std::uint64_t>& ids,
                         const std::vector<LiveObject>& living, ReportStyle style) {
  std::string lines;
  std::int64_t bytes = 0, count = 0;
  for (const LiveObject& object : living) {
    if (!ids.contains(object.Id)) continue;
    bytes += object.Bytes;
    ++count;
    if (!style.OnlySum) lines += WriteLine(object, style);
  }
  const std::string size = GenerateMemorySizeString(bytes);
  // The sum names no type, because Report has already written the section's label in front of it.
  if (style.OnlySum) return fmt::format("Memory Usage: {} , Count: {}\n", size, count);
  return fmt::format("*** {0} ***\n{1}Memory Usage: {2}\nCount: {3}\n*** {0} ***\n\n", section.TypeName,
                     lines, size, count);
}
}  // namespace

std::string GenerateMemorySizeString(std::int64_t bytes) {
  static constexpr std::int64_t KB = 1024, MB = KB * KB;
  // Division drops the fraction: 1572864 bytes give "1Mb" and 1023 give "0kb". The size is judged
  // by abs because a difference can be negative: -2097152 gives "-2Mb".
  return std::abs(bytes) >= MB ? fmt::format("{}Mb", bytes / MB) : fmt::format("{}kb", bytes / KB);
}

MemorySnapshot MemorySnapshot::Take(ObjectType types) {
  MemorySnapshot snapshot{.Memory = GetMemoryUse()};
  for (const LiveObject& object : LiveObjects())
    for (const SnapshotSection& section : SNAPSHOT_SECTIONS)
      if (section.IsAmong(types) && section.Holds(object)) snapshot.Sections[section.Type].insert(object.Id);
  return snapshot;
}

MemorySnapshot MemorySnapshot::Since(const MemorySnapshot& earlier) const {
  const MemoryUse& before = earlier.Memory;
  // Starts from all ids of this snapshot, from which the loop takes the earlier ones. A section
  // that the earlier snapshot wasn't asked for removes nothing, so all its objects look new;
  // compare snapshots taken with the same types.
  MemorySnapshot difference{Sections,
                            {Memory.Heap - before.Heap, Memory.HeapUsed - before.HeapUsed,
                             Memory.Resident - before.Resident, Memory.Reserved - before.Reserved}};
  for (auto& [type, ids] : difference.Sections)
    for (const std::uint64_t id : earlier.GetIds(type)) ids.erase(id);
  return difference;
}

const std::set<std::uint64_t>& MemorySnapshot::GetIds(ObjectType section) const {
  // Static, so that the reference returned for an absent section stays valid.
  static const std::set<std::uint64_t> NONE;
  const auto ids = Sections.find(section);
  return ids == Sections.end() ? NONE : ids->second;
}

std::string MemorySnapshot::Report(ObjectType types, ReportStyle style) const {
  // Listed once, so that all sections describe the same moment.
  const std::vector<LiveObject> living = LiveObjects();
  std::string report;
  for (const SnapshotSection& section : SNAPSHOT_SECTIONS) {
    report += fmt::format("{}: ", section.Label);
    // A section that wasn't asked for still leaves its label, with no line break. A report on
    // textures alone begins "all: sceneObjects: particleSystems: texture2Ds: ".
    if (section.IsAmong(types)) report += WriteSection(section, GetIds(section.Type), living, style);
  }
  // These figures date from the snapshot, or are the growth between two, unlike the object lines
  // above, which use present sizes.
  for (const auto& [name, bytes] : {std::pair{"managedHeapSize", Memory.Heap},
                                    {"managedUsedSize", Memory.HeapUsed},
                                    {"totalAllocatedMemory", Memory.Resident},
                                    {"totalReservedMemory", Memory.Reserved}})
    report += fmt::format("{}: {}\n", name, GenerateMemorySizeString(bytes));
  return report;
}
}  // namespace Corvid
