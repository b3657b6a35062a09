// ArticleFilterType: the kinds of news that the list can be limited to. The list opens with a vector of
// these.
#pragma once
#include "engine/base/records/Enum.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(ArticleFilterType, Content, CommunityAnnouncements, DevAnnouncements, VipInfo, Misc,
                        HowToPlay)
}
