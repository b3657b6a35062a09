// The reference data that cards point to by id.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/effects/VfxRecords.h"
#include "app/collectibles/models/BaseDTO.h"

namespace Corvid {
// Like the other records with an Id here, it is pointed to by that Id: a card stores ParallelId
// and finds the record when asked.
struct ParallelDTO : BaseDTO {
  std::string Name, Abbreviation, Tag;
  int Color = 0;  // 0xRRGGBB
  double CollectionValueBonus = 0;
  bool PlayCelebrationFx = false;
};

// LeagueId is the Id of a LeagueDTO, which AffiliationModel::GetLeague looks up.
struct AffiliationDTO : BaseDTO {
  std::string Name, Alias;
  int Color = 0;  // 0xRRGGBB
  std::string Location, LeagueId, Image;
  bool ShowAffiliationInCDV = false;
  std::string ExternalKey;
};

struct LeagueDTO : BaseDTO {
  std::string Name, ShortName, Nickname, Key, Status, Image;
  int SortKey = 0;
  std::string Application;
};

struct DesignationDTO : BaseDTO {
  std::string Name, Abbreviation, AlsoKnownAs, PrimaryImage, SecondayImage;
  bool CanBeFavorited = false;
  int SortKey = 0;
  std::string App;
};

struct TemplateDTO : BaseDTO {
  std::string Name, Description;
  int Key = 0;  // the number that card views look up
  bool IsBack = false;
};

// Card views receive Template and not the Id, through CollectibleModel::GetUITemplateId. Mesh
// templates work the same way.
struct UITemplateDTO : BaseDTO {
  std::string Template;
};

struct MeshTemplateDTO : BaseDTO {
  std::string Template;
};

// The records refer to each other by id and not by pointer, so the lists can be filled in any
// order.
struct BinderContextDTO {
  std::vector<AffiliationDTO> Affiliations;
  std::vector<DesignationDTO> Designations;
  std::vector<ParallelDTO> Parallels;  // in the order they are shown
  std::vector<LeagueDTO> Leagues;
  std::vector<TemplateDTO> Templates;
  std::vector<UITemplateDTO> UITemplates;
  std::vector<MeshTemplateDTO> MeshTemplates;
  std::vector<CollectibleVfxDefinitionDTO> VfxDefinitions;
};
}  // namespace Corvid
