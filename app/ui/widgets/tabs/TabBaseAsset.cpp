/*
 * Reads a tab asset from the name of its file, and writes it back as that name. Each kind
 * registers its type and a cast to the base at start-up, and reading picks the kind by the key it
 * finds in the file.
 */
#include "app/ui/widgets/tabs/TabBaseAsset.h"

#include "app/core/text/TermLookup.h"
#include "engine/base/TypeName.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/records/Reading.h"
#include "engine/scene/ContentFile.h"

namespace Corvid {
RECORD(TabSO::DataObject, FIELD(titleTerm))
RECORD(TabSO, FIELD(tabDataObject))
static const bool tabSOIsKnown = TabBaseAsset::Register<TabSO>();

// A static inside the function is made at first use, so kinds can register from static
// initialisers in whatever order these run.
std::vector<TabBaseAsset::Kind>& TabBaseAsset::Kinds() {
  static std::vector<Kind> kinds;
  return kinds;
}

bool TabBaseAsset::Register(Kind kind) {
  Kinds().push_back(kind);
  return true;
}

// A tab's file has one key, which names the kind of tab.
void ReadValue(std::shared_ptr<TabBaseAsset>& value, const Json& json, Reading& reading) {
  if (!json.is_string()) return reading.Expected("the name of a tab's file", json);
  const std::string path(json.get_string());
  const std::shared_ptr<const ContentFile> file = ContentFile::Load(path);
  if (!file) return reading.Report("there is no tab '" + path + "'");
  for (const TabBaseAsset::Kind& kind : TabBaseAsset::Kinds()) {
    // The first registered kind whose type name is a key of the file wins.
    if (!file->GetJson().get_object().contains(TypeName(*kind.Type->type))) continue;
    const std::shared_ptr<void> asset = reading.FindAsset(path, *kind.Type);
    if (!asset) return;
    value = kind.Typed(asset);
    // WriteValue gives this path back, so a value that was read can be written again.
    value->name = path;
    return;
  }
  reading.Report("'" + path + "' is no tab");
}

void WriteValue(const std::shared_ptr<TabBaseAsset>& value, Json& json) {
  json = value ? Json(value->GetName()) : Json();
}

std::string TabSO::DataObject::GetTitle() const {
  return TermLookup::Get(titleTerm);
}
}  // namespace Corvid
