// CustomizationOptions: the avatars and titles that there are, by id and in the server's order.
//
//   const auto avatar = options->Get<AvatarCustomizationDefinition>(id);
#pragma once
#include "app/Corvid.h"
#include "app/profile/customization/CustomizationDefinition.h"

namespace Corvid {
// T is CustomizationDefinition or one of its kinds. What isn't found is logged.
class CustomizationOptions {
 public:
  static constexpr char TYPE_AVATAR[] = "avatar", TYPE_USERTITLE1[] = "user_title1",
                        TYPE_USERTITLE2[] = "user_title2";

  explicit CustomizationOptions(const std::vector<CustomizationDefinitionData>& datas) { Update(datas); }

  // One that is there already keeps its place.
  void Update(const std::vector<CustomizationDefinitionData>& datas);
  void AddOrReplaceAvatar(const CustomizationDefinitionData& data);
  void AddOrReplaceUserTitle(const CustomizationDefinitionData& data);

  template <class T>
  std::shared_ptr<T> Get(const std::string& id) const;
  // Without those that aren't found.
  template <class T>
  std::vector<std::shared_ptr<T>> GetList(const std::vector<std::string>& ids) const;
  // Those whose name contains the filter, in any case.
  template <class T>
  std::vector<std::shared_ptr<T>> GetAll(const std::string& filter = {}) const;
  template <class T>
  std::shared_ptr<T> GetDefault() const;

  bool HasCustomizationDefinition(const std::string& id) const { return definitions.contains(id); }
  bool HasCustomizationsDefinitions(const std::vector<std::string>& ids) const;
  bool HasCustomizationsDefinitions(const CustomizationIds& idsByType) const;

 private:
  OrderedMap<std::string, std::shared_ptr<CustomizationDefinition>> definitions;
};
}  // namespace Corvid
