// FTUEManager: what the first-run pages say.
#pragma once
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/base/Singleton.h"

namespace Corvid {
enum class FtuePageType { FirstPage, FtuePage, FinalPage, LoginSelection };

struct FirstRunPage {
  std::string Title, Body;
  std::vector<std::string> Icons;  // by name
  std::string MeshId;              // which group of cards stands above it
  FtuePageType PageType = FtuePageType::FirstPage;
};

class FTUEManager final : public StartupSingleton<FTUEManager>, public IStartupSystemAsync {
 public:
  FTUEManager();
  Task<bool> StartupAsync() override;
  const std::vector<FirstRunPage>& GetPages() const { return pages; }

 private:
  void BuildPages();

  std::vector<FirstRunPage> pages;
};
}  // namespace Corvid
