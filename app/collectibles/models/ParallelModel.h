// ParallelModel: how rare a print of a card is.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/models/BinderContextDTO.h"
#include "engine/base/math/Color.h"

namespace Corvid {
// Writes 255 as "#0000ff": the binder sends its colours as numbers.
std::string HexColorOf(int color);

class ParallelModel {
 public:
  ParallelModel(ParallelDTO dto, int sortIndex) : dto(std::move(dto)), sortIndex(sortIndex) {}

  const std::string& GetId() const { return dto.Id; }
  const std::string& GetName() const { return dto.Name; }
  const std::string& GetAbbreviation() const { return dto.Abbreviation; }
  const std::string& GetTag() const { return dto.Tag; }
  double GetCollectionValueBonus() const { return dto.CollectionValueBonus; }
  bool PlayCelebrationFx() const { return dto.PlayCelebrationFx; }
  std::string GetHexColor() const { return HexColorOf(dto.Color); }
  Color GetColor() const { return Color::Parse(GetHexColor()).value_or(CLEAR); }

  // The parallel's place in the binder context's list.
  int GetSortIndex() const { return sortIndex; }
  void SetSortIndex(int index) { sortIndex = index; }

  bool Equals(const ParallelModel* other) const { return other && GetId() == other->GetId(); }
  // -1, 0 or 1: by place, then name, then id. A missing parallel comes last.
  int CompareTo(const ParallelModel* other) const;

 private:
  ParallelDTO dto;
  int sortIndex;
};
}  // namespace Corvid
