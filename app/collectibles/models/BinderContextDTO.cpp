/*
 * Ties the members of the reference records to their keys in the binder's JSON. Each list entry
 * pairs a member with a key, so a member can be renamed freely, while a changed key changes what
 * is read. BASE takes in the fields of BaseDTO, whose own list stands with the card records.
 * BinderContextDTO has no id of its own and gathers the others as lists.
 */
#include "app/collectibles/models/BinderContextDTO.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
// Keys and members do not always match in name: PlayCelebrationFx is read from
// "animation_enabled", and both Application and App, in different records, come from "app".
RECORD(ParallelDTO, BASE(BaseDTO), FIELD(Name, "name"), FIELD(Abbreviation, "abbr"), FIELD(Tag, "tag"),
       FIELD(Color, "color"), FIELD(CollectionValueBonus, "collection_value_bonus"),
       FIELD(PlayCelebrationFx, "animation_enabled"))

RECORD(AffiliationDTO, BASE(BaseDTO), FIELD(Name, "name"), FIELD(Alias, "alias"), FIELD(Color, "color"),
       FIELD(Location, "location"), FIELD(LeagueId, "league_id"), FIELD(Image, "image"),
       FIELD(ShowAffiliationInCDV, "show_affiliation_in_cdv"), FIELD(ExternalKey, "external_key"))

RECORD(LeagueDTO, BASE(BaseDTO), FIELD(Name, "name"), FIELD(ShortName, "short_name"),
       FIELD(Nickname, "nickname"), FIELD(Key, "key"), FIELD(Status, "status"), FIELD(Image, "image"),
       FIELD(SortKey, "sort_key"), FIELD(Application, "app"))

RECORD(DesignationDTO, BASE(BaseDTO), FIELD(Name, "name"), FIELD(Abbreviation, "abbr"),
       FIELD(AlsoKnownAs, "aka"), FIELD(PrimaryImage, "primary_image"),
       FIELD(SecondayImage, "secondary_image"), FIELD(CanBeFavorited, "can_be_fav"),
       FIELD(SortKey, "sort_key"), FIELD(App, "app"))

RECORD(TemplateDTO, BASE(BaseDTO), FIELD(Name, "name"), FIELD(Description, "description"), FIELD(Key, "key"),
       FIELD(IsBack, "back"))

RECORD(UITemplateDTO, BASE(BaseDTO), FIELD(Template, "template"))
RECORD(MeshTemplateDTO, BASE(BaseDTO), FIELD(Template, "template"))

RECORD(BinderContextDTO, FIELD(Affiliations, "affiliations"), FIELD(Designations, "designations"),
       FIELD(Parallels, "parallels"), FIELD(Leagues, "leagues"), FIELD(Templates, "templates"),
       FIELD(UITemplates, "ui_templates"), FIELD(MeshTemplates, "mesh_templates"),
       FIELD(VfxDefinitions, "vfx_definitions"))
}  // namespace Corvid
