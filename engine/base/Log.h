// Log: what the app tells about itself. From any thread; listeners hear of it on the main thread.
#pragma once
#include <string>

namespace Engine {
class Object;

enum class LogLevel { Info, Warning, Error, Exception };

void Log(LogLevel level, std::string text, const Object* about = nullptr);
}  // namespace Engine
