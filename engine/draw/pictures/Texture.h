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
  // Makes a transparent texture. One of 0 x 0 is the empty texture, which draws nothing.
  static std::shared_ptr<Texture> Make(int width, int height);
  static std::shared_ptr<Texture> Make(Bitmap pixels);
  // Reads the bytes of a picture on the worker pool, as ReadPicture does. Absent when it can't.
  static Task<std::shared_ptr<Texture>> Read(std::string bytes);

  // Changes the picture of a texture that may be shown already. The answer tells whether the bytes were a
  // picture. If they weren't, the texture stays as it was.
  // Of two replacements the one that was begun last counts.
  Task<bool> Replace(std::string bytes);
  void Replace(Bitmap pixels);

  std::string Name;

  int GetWidth() const;
  int GetHeight() const;
  // How many bytes the texture takes in the graphics memory.
  std::size_t GetBytes() const;
  // The pixel at a place that is counted from the lower left corner. Transparent outside the picture.
  Color Pixel(int x, int y) const;
  // Absent while the texture is empty.
  const std::shared_ptr<Surface>& GetSurface() const { return surface; }

  // Grows whenever a texture gets another size, as those do that arrive later. What was laid out around one
  // may then be out of date.
  static std::uint64_t SizeChanges() { return sizeChanges; }

 protected:
  void Hold(std::shared_ptr<Surface> value);

 private:
  std::shared_ptr<Surface> surface;
  int replacements = 0;
  static inline std::uint64_t sizeChanges = 0;
};

// Reads the name of a picture's file under content/, for example "pictures/frame.png". All who name the same
// file share its texture.
void ReadValue(std::shared_ptr<Texture>& value, const Json& json, Reading& reading);
void WriteValue(const std::shared_ptr<Texture>& value, Json& json);
}  // namespace Engine
