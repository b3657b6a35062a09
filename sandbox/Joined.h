// Joined: the base of what a service adds to the common ground from its own file, by defining a constant.
// They join while the program loads, in any order, and are only read afterwards.
#pragma once
#include <vector>

namespace Sandbox {

template <class T>
class Joined {
 public:
  Joined(const Joined&) = delete;
  Joined& operator=(const Joined&) = delete;

  static const std::vector<const T*>& All() { return List(); }

 protected:
  Joined() { List().push_back(static_cast<const T*>(this)); }
  ~Joined() { std::erase(List(), static_cast<const T*>(this)); }

 private:
  static std::vector<const T*>& List() {
    static std::vector<const T*> all;
    return all;
  }
};

}  // namespace Sandbox
