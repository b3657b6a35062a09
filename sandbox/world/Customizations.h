// Customizations: the avatars and titles that collectors choose from.
#pragma once
#include "sandbox/storage/Collection.h"

namespace Sandbox {

inline const Collection CUSTOMIZATION_DEFINITIONS{
    "customization_definitions",
    {{"name"}, {"customization_type"}, {"status"}, {"acquisition"}, {"is_default", Kind::Truth}},
    {.Search = {"name"}}};

namespace World {

// How many avatars everybody may choose. Marlow and his partner in trade wear the first two.
constexpr int FREE_AVATARS = 8;
std::string AvatarId(int number);
// How many titles everybody may choose, for each place: the "first" and the "second".
constexpr int FREE_TITLES = 3;
std::string TitleId(std::string_view place, int number);

}  // namespace World
}  // namespace Sandbox
