// Shader: makes a program of the graphics driver from its two sources.
#pragma once
#include <string>

namespace Engine {
// 0 when the driver refuses it; the log then tells what it said of the program of this name.
unsigned LinkProgram(const std::string& name, const std::string& vertexShader,
                     const std::string& fragmentShader);
}  // namespace Engine
