// Texture: a picture that can be drawn. Shared by all who show it, and freed with the last of them.
#pragma once
#include <memory>
#include <string>

#include "engine/base/Task.h"
#include "engine/base/math/Color.h"
#include "engine/base/records/Json.h"
#include "engine/draw/pictures/Bitmap.h"

namespace Engine {
class Reading;
class Surface;

class Texture : public std::enable_shared_from_this<Texture> {
 public:
  // A clear one. 0 x 0 is the empty texture, which draws nothing.
  static std::shared_ptr<Texture> Make(int width, int height);
  static std::shared_ptr<Texture> Make(Bitmap pixels);
  // From the bytes of a PNG or JPEG file, read on the worker pool; absent when they are neither or damaged.
  static Task<std::shared_ptr<Texture>> Read(std::string bytes);

  // The same for one that is shown already. The answer tells whether the bytes were a picture; if not, it
  // stays as it was. Of two replacements the one begun last counts.
  Task<bool> Replace(std::string bytes);
  void Replace(Bitmap pixels);

  std::string Name;

  int GetWidth() const;
  int GetHeight() const;
  // What it takes in the graphics memory.
  std::size_t GetBytes() const;
  // Counted from the lower left corner; clear outside.
  Color Pixel(int x, int y) const;
  // Absent while it is empty.
  const std::shared_ptr<Surface>& GetSurface() const { return surface; }

  // Grows whenever one of them gets another size, as those do that arrive later: what was laid out around
  // them may be out of date.
  static std::uint64_t SizeChanges() { return sizeChanges; }

 protected:
  void Hold(std::shared_ptr<Surface> value);

 private:
  std::shared_ptr<Surface> surface;
  int replacements = 0;
  static inline std::uint64_t sizeChanges = 0;
};

// A picture's file under content/, for example "pictures/frame.png". Who names the same one shares it.
void ReadValue(std::shared_ptr<Texture>& value, const Json& json, Reading& reading);
void WriteValue(const std::shared_ptr<Texture>& value, Json& json);
}  // namespace Engine
