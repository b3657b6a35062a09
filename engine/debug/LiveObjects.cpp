/*
 * Lists what the engine holds and reads the memory figures of the process. A walk over all objects
 * describes each one and notes its materials in their census; textures, materials and sounds are
 * then added from their censuses. Materials must therefore be listed after the walk, or those it
 * finds would be absent.
 */
#include "engine/debug/LiveObjects.h"

#include <fstream>
#include <malloc.h>
#include <unistd.h>

#include "engine/base/Census.h"
#include "engine/base/TypeName.h"
#include "engine/device/Sound.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/draw/space/Mesh.h"
#include "engine/draw/space/Particles.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Visual.h"

namespace Engine {
namespace {
using LiveKind = LiveObject::Kind;

// This makes 176400 bytes for each second of a sound's Length.
constexpr double BYTES_A_SECOND_OF_SOUND = 44100 * 2 * 2;  // as the mixer holds it

// The object itself isn't among the names, and it must not be null.
std::vector<std::string> NamesAbove(const Ref<SceneObject>& object) {
  std::vector<std::string> names;
  for (Ref<SceneObject> above = object->GetParent(); above; above = above->GetParent())
    names.push_back(above->GetName());
  return names;
}

// Particles and meshes are asked for first, because they would pass as plain components too.
LiveKind KindOfComponent(const Ref<Object>& component) {
  if (component.As<Particles>()) return LiveKind::Particles;
  return component.As<Mesh>() ? LiveKind::Mesh : LiveKind::Component;
}

LiveObject DescribeObject(const Ref<Object>& object) {
  // The cast to void* finds the start of the whole object, whatever base it is seen through, and
  // malloc needs exactly that address. Memory that its members allocated isn't counted.
  LiveObject live{.Id = object->GetId(),
                  .Name = TypeName(*object),
                  .Bytes = std::int64_t(malloc_usable_size(dynamic_cast<void*>(&*object)))};
  // The scene object whose ancestors are listed: the object itself, or the holder of a component.
  // A component without a holder gets neither.
  Ref<SceneObject> place = object.As<SceneObject>();
  if (place) {
    live.Is = LiveKind::SceneObject;
    live.Name = place->GetName();
  } else if (const Ref<Component> component = object.As<Component>()) {
    live.Is = KindOfComponent(object);
    place = component->GetObject();
    if (place) live.Holder = place->GetName();
  }
  if (place) live.Ancestors = NamesAbove(place);
  return live;
}

void NoteMaterialsOf(const Ref<Object>& object) {
  if (const Ref<Visual> visual = object.As<Visual>()) Census<Material>::Note(visual->GetMaterial());
  if (const Ref<Particles> sparks = object.As<Particles>()) Census<Material>::Note(sparks->GetMaterial());
  if (const Ref<Mesh> mesh = object.As<Mesh>())
    std::ranges::for_each(mesh->GetMaterials(), Census<Material>::Note);
}
}  // namespace

std::vector<LiveObject> LiveObjects() {
  std::vector<LiveObject> all;
  for (const Ref<Object>& object : AllObjects()) {
    all.push_back(DescribeObject(object));
    NoteMaterialsOf(object);
  }
  // The two empty braces stand for Holder and Ancestors, so that the size lands in Width and
  // Height.
  for (const auto& [id, texture] : Census<Texture>::All())
    all.push_back({id,
                   LiveKind::Texture,
                   texture->Name,
                   std::int64_t(texture->GetBytes()),
                   {},
                   {},
                   texture->GetWidth(),
                   texture->GetHeight()});
  for (const auto& [id, material] : Census<Material>::All())
    all.push_back({id, LiveKind::Material, material->GetLookName(), sizeof(Material)});
  for (const auto& [id, samples] : Census<const Sound::Samples>::All())
    all.push_back(
        {id, LiveKind::Sound, samples->Name, std::int64_t(samples->Length * BYTES_A_SECOND_OF_SOUND)});
  std::ranges::sort(all, {}, &LiveObject::Id);
  return all;
}

MemoryUse GetMemoryUse() {
  const struct mallinfo2 heap = mallinfo2();
  std::int64_t reservedPages = 0, residentPages = 0;
  // The first two numbers are the pages reserved and resident. If they can't be read, both stay 0.
  std::ifstream("/proc/self/statm") >> reservedPages >> residentPages;
  const std::int64_t page = sysconf(_SC_PAGESIZE);
  // Large blocks that malloc maps on their own are missing from `arena` and `uordblks`, so
  // `hblkhd` is added to both.
  return {std::int64_t(heap.arena + heap.hblkhd), std::int64_t(heap.uordblks + heap.hblkhd),
          residentPages * page, reservedPages * page};
}
}  // namespace Engine
