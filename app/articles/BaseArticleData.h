// BaseArticleData: what other records tell of an article.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct BaseArticleData {
  std::string Id, Title;
};
}  // namespace Corvid
