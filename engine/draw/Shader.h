// Shader: makes a program of the graphics driver from its two sources.
#pragma once
#include <string>

namespace Engine {
// Answers 0 when the driver refuses the program. The log then tells what it said, under this name.
unsigned LinkProgram(const std::string& name, const std::string& vertexShader,
                     const std::string& fragmentShader);
}  // namespace Engine
