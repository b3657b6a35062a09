// What every header of the app begins with: `Corvid` opens `Engine`, and the engine's everyday names are
// known.
#pragma once
#include <memory>
#include <optional>
#include <stop_token>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Task.h"

namespace Engine {
class Animator;
class Button;
class Camera;
class Canvas;
class Group;
class Picture;
class Rectangle;
class SceneObject;
class ScrollArea;
class Text;
class TextInput;
class Texture;
class Toggle;
}  // namespace Engine

namespace Corvid {
using namespace Engine;

// The app has classes of these names too. The engine's are always written `Engine::Event`,
// `Engine::ClickHandler`.
class ClickHandler;
class Event;
}  // namespace Corvid
