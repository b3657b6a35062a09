/*
 * Gives the block data their two ways in: records name the fields that content may write, and
 * constructors let code fill the same structs. The constructors take strings, lists and references
 * by value and move them into place, so a caller can give up its own without a copy. A button's
 * Action has no field in its record and can come from code alone, while its OnClick event has the
 * key "clicked".
 */
#include "app/ui/tooltips/TooltipData.h"

#include "engine/base/records/FieldList.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

RECORD(TooltipTextBlockData, FIELD(Term, "term"), FIELD(Parameters, "parameters"),
       FIELD(Alignment, "alignment"))
RECORD(TooltipImageBlockData, FIELD(Image, "image"), FIELD(TitleTerm, "titleTerm"),
       FIELD(BodyTerm, "bodyTerm"), FIELD(Alignment, "alignment"))
RECORD(TooltipDividerBlockData, FIELD(Display, "display"))
RECORD(TooltipTemplateBlockData, FIELD(Template, "template"), FIELD(Alignment, "alignment"),
       FIELD(Stretch, "stretch"), FIELD(Title, "title"), FIELD(Subtitle, "subtitle"))
RECORD(TooltipButtonData, FIELD(Term, "term"), FIELD(Type, "type"), FIELD(OnClick, "clicked"))
RECORD(TooltipButtonBlockData, FIELD(ButtonData, "buttons"))

TooltipTextBlockData::TooltipTextBlockData(std::string term, std::vector<std::string> parameters,
                                           Align alignment)
    : Term(std::move(term)), Parameters(std::move(parameters)), Alignment(alignment) {}

TooltipImageBlockData::TooltipImageBlockData(Sprite image, std::string titleTerm, std::string bodyTerm,
                                             Align alignment)
    : Image(std::move(image)),
      TitleTerm(std::move(titleTerm)),
      BodyTerm(std::move(bodyTerm)),
      Alignment(alignment) {}

TooltipTemplateBlockData::TooltipTemplateBlockData(Ref<SceneObject> original, Align alignment, bool stretch,
                                                   std::string title, std::string subtitle)
    : Template(std::move(original)),
      Alignment(alignment),
      Stretch(stretch),
      Title(std::move(title)),
      Subtitle(std::move(subtitle)) {}

// Both texts are replaced together: an empty subtitle wipes out one that was set before.
void TooltipTemplateBlockData::AddTitle(std::string title, std::string subtitle) {
  Title = std::move(title);
  Subtitle = std::move(subtitle);
}

// Makes a block with a single button; for several, pass a list to the other constructor. The
// designated initializers must keep the order in which TooltipButtonData declares its fields.
TooltipButtonBlockData::TooltipButtonBlockData(std::string term, std::function<void()> action,
                                               TooltipButtonData::Style style)
    : ButtonData{{.Term = std::move(term), .Action = std::move(action), .Type = style}} {}
}  // namespace Corvid
