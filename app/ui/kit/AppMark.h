// AppMark: the app's mark, a bird of two quarter discs and a beak. While something is awaited it lights up by
// turns.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "engine/ui/Visual.h"

namespace Engine {
struct Bitmap;
}

namespace Corvid {
// The mark on its ground, as a phone's home screen shows it.
Bitmap DrawAppIcon(int pixels);

BOOST_DEFINE_ENUM_CLASS(MarkLight, Both, Body, Beak)

class AppMark : public Visual {
 public:
  // Which part of the mark is lit.
  MarkLight GetLight() const { return light; }
  void SetLight(MarkLight value);
  // While this is set, the mark lights its body, then its beak, then both, over and over.
  bool Loading = false;

  void OnEnabled() override;
  void OnLateFrame() override;

 protected:
  void Draw(Painter& painter) override;

 private:
  MarkLight light = MarkLight::Both;
  std::optional<Color> body, beak;  // unset: as everywhere
  double began = 0;
};
}  // namespace Corvid
