// ITimelinePostInfo: what is known of a post on the collector timeline.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(TimelinePostInfoType, Regular, WishList, TradeList, Curated)

class ITimelinePostInfo {
 public:
  virtual ~ITimelinePostInfo() = default;
  virtual const std::string& GetId() const = 0;
  virtual TimelinePostInfoType GetType() const = 0;
  virtual const std::string& GetText() const = 0;
  // Of those of its items that are cards.
  virtual std::vector<std::string> GetCollectibleIds() const = 0;
};
}  // namespace Corvid
