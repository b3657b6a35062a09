// SetView: a set by its picture and name: a row of the sets screen, and the head of the set's own.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/sets/SetLevelView.h"
#include "app/ui/lists/paged/IPagedCellController.h"

namespace Corvid {
class TextureFetchAsync;
struct SetModel;

class SetView final : public SetLevelView, public IPagedCellController<SetModel> {
 public:
  void Initialize(const SetModel& set) override;
  void SetDescriptionVisible(bool visible);
  // Gives the picture back.
  void Cleanup();

 private:
  void SetImage(const std::string& name);
  void SetDescription(const std::string& text);

  Ref<Text> date, description;
  Ref<TextureFetchAsync> textureFetch;
};
}  // namespace Corvid
