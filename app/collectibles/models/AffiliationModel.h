// AffiliationModel: the team or club that a card belongs to.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/models/ParallelModel.h"

namespace Corvid {
// Wraps its own copy of an AffiliationDTO and only reads from it. The string getters return
// references into that record, so they must not outlive the model. The league is looked up at each
// call.
class AffiliationModel {
 public:
  explicit AffiliationModel(AffiliationDTO dto) : dto(std::move(dto)) {}

  const std::string& GetId() const { return dto.Id; }
  const std::string& GetName() const { return dto.Name; }
  const std::string& GetAlias() const { return dto.Alias; }
  const std::string& GetLocation() const { return dto.Location; }
  const std::string& GetLeagueId() const { return dto.LeagueId; }
  const std::string& GetImage() const { return dto.Image; }
  const std::string& GetExternalKey() const { return dto.ExternalKey; }
  bool ShowAffiliation() const { return dto.ShowAffiliationInCDV; }
  std::string GetHexColor() const { return HexColorOf(dto.Color); }
  // Goes through the hex text, and falls back to CLEAR if that does not parse.
  Color GetColor() const { return Color::Parse(GetHexColor()).value_or(CLEAR); }
  std::shared_ptr<const LeagueDTO> GetLeague() const;

 private:
  AffiliationDTO dto;
};
}  // namespace Corvid
