// Phone: the device that the app runs on, and what it tells the app.
#pragma once
#include <memory>
#include <string>

#include "engine/base/Event.h"

union SDL_Event;

namespace Engine::Phone {
int GetMemory();  // megabytes
std::string GetModel();
std::string GetType();           // "Handheld", "Desktop"
std::string GetSystem();         // "Linux"
std::string GetSystemVersion();  // "Debian GNU/Linux 12 (bookworm)"
std::string GetDeviceId();       // random, the same for as long as the app is installed

std::string GetAppVersion();
void SetAppVersion(std::string version);

void Buzz();  // once, where there is something that can

bool IsKeyboardShown();   // whether the keyboard on the screen is shown
int GetKeyboardHeight();  // pixels, 0 while it is hidden

// Ends the app after this frame.
void Quit();
bool IsQuitting();

inline Event<bool> FocusChanged;  // has it now
inline Event<bool> PauseChanged;  // sleeps now
inline Event<> LowMemory;
inline Event<> QuitBegun;

// For whoever takes the window's events from their queue: all events pass by here.
void Hear(const SDL_Event& event);

// What differs from one kind of device to another.
class Device {
 public:
  virtual ~Device() = default;
  virtual int Memory() = 0;
  virtual std::string Model() = 0;
  virtual std::string Type() { return "Handheld"; }
  virtual std::string System() = 0;
  virtual std::string SystemVersion() = 0;
  virtual void Buzz() = 0;
  virtual int KeyboardHeight() = 0;
};
// Puts another device in place of this machine, until the app ends.
void Use(std::shared_ptr<Device> device);
}  // namespace Engine::Phone
