// TabBaseAsset: what a tab of a configured page is called, and what it is for: a file of its own. Pages tell
// tabs apart by it, since all that name one file share one asset.
//
//   // content/settings/tabs/Daily.json
//   { "TabSO": { "tabDataObject": { "titleTerm": "Missions/DAILY" } } }
#pragma once
#include "app/Corvid.h"
#include "engine/base/records/Record.h"

namespace Engine {
class Reading;
}

namespace Corvid {
class TabBaseDataObject {
 public:
  virtual ~TabBaseDataObject() = default;
  // The title on the tab's button.
  virtual std::string GetTitle() const = 0;
};

// What a tab's list is narrowed to.
struct TabBaseFilter {};

class TabBaseAsset {
 public:
  virtual ~TabBaseAsset() = default;
  virtual const TabBaseDataObject& GetDetails() const = 0;
  // The name of the asset's file.
  const std::string& GetName() const { return name; }

  // Each kind of asset registers itself, so that a field may name a file of any kind.
  template <class T>
  static bool Register() {
    return Register({&ASSET_KIND_OF<T>, [](const std::shared_ptr<void>& asset) {
                       return std::shared_ptr<TabBaseAsset>(std::static_pointer_cast<T>(asset));
                     }});
  }

 private:
  struct Kind {
    const AssetKind* Type;
    std::shared_ptr<TabBaseAsset> (*Typed)(const std::shared_ptr<void>& asset);
  };
  static bool Register(Kind kind);
  static std::vector<Kind>& Kinds();
  friend void ReadValue(std::shared_ptr<TabBaseAsset>& value, const Json& json, Reading& reading);

  std::string name;
};
void ReadValue(std::shared_ptr<TabBaseAsset>& value, const Json& json, Reading& reading);
void WriteValue(const std::shared_ptr<TabBaseAsset>& value, Json& json);

// The plain kind of tab asset, which has a title and nothing else.
class TabSO final : public TabBaseAsset {
 public:
  class DataObject final : public TabBaseDataObject {
   public:
    std::string titleTerm;
    std::string GetTitle() const override;
  };

  const DataObject& GetDetails() const override { return tabDataObject; }

 private:
  DataObject tabDataObject;
};
}  // namespace Corvid
