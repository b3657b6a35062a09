// Reading: what a field may ask for while it is read from JSON. Data from servers asks for nothing and is
// forgiven everything; authored content brings references, names of the theme, and reports each mistake.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <utility>

#include "engine/base/records/Json.h"

namespace Engine {
class Object;
struct AssetKind;
struct AuthoredListener;

class Reading {
 public:
  Reading() = default;
  Reading(const Reading&) = delete;
  virtual ~Reading() = default;

  // The object or component at this path that fits. Null when there is none.
  virtual Object* FindObject(std::string_view /*path*/, bool (* /*fits*/)(Object&),
                             std::string_view /*type*/) {
    return nullptr;
  }
  virtual AuthoredListener FindListener(std::string_view text);
  virtual std::shared_ptr<void> FindAsset(std::string_view /*path*/, const AssetKind& /*kind*/) {
    return nullptr;
  }
  // What a name of the theme stands for ("accent", "radius.panel"). Null when there is no such name. Without
  // a name, all that the theme has of this kind.
  virtual const Json* FindInTheme(std::string_view /*kind*/, std::string_view /*name*/) { return nullptr; }

  virtual void Report(std::string /*mistake*/) {}
  virtual bool IsHeard() const { return false; }  // whether a report reaches anybody
  // To be called when the value is of another kind than `what`.
  void Expected(std::string_view what, const Json& found);
  // Whether the value that was just read is of another kind, and so counts as missing. Tells it only once.
  bool WasOfAnotherKind() { return std::exchange(isOfAnotherKind, false); }
  // The value itself, or what its text names in the theme. Null for a name that the theme lacks, which is
  // reported with the names that there are.
  const Json* Named(std::string_view kind, const Json& value);
  void ExpectedName(std::string_view kind, const Json& found, std::string_view orElse = {});

  // Names the place of the field that is being read, for messages.
  virtual void Enter(std::string_view /*field*/) {}
  virtual void Leave() {}

 private:
  bool isOfAnotherKind = false;
};
}  // namespace Engine
