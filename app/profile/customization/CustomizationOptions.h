// CustomizationOptions: the avatars and titles that there are, by id and in the server's order.
//
//   const auto avatar = options->Get<AvatarCustomizationDefinition>(id);
#pragma once
#include "app/Corvid.h"
#include "app/profile/customization/CustomizationDefinition.h"

namespace Corvid {
// T is CustomizationDefinition or one of its kinds. A definition that isn't found is logged.
class CustomizationOptions {
 public:
  static constexpr char TYPE_AVATAR[] = "avatar", TYPE_USERTITLE1[] = "user_title1",
                        TYPE_USERTITLE2[] = "user_title2";

  explicit CustomizationOptions(const std::vector<CustomizationDefinitionData>& datas) { Update(datas); }

  // A definition that is there already keeps its place.
  void Update(const std::vector<CustomizationDefinitionData>& datas);
  void AddOrReplaceAvatar(const CustomizationDefinitionData& data);
  void AddOrReplaceUserTitle(const CustomizationDefinitionData& data);

  template <class T>
  std::shared_ptr<T> Get(const std::string& id) const {
    return std::static_pointer_cast<T>(Find(id, KIND<T>));
  }
  // Definitions that aren't found are left out.
  template <class T>
  std::vector<std::shared_ptr<T>> GetList(const std::vector<std::string>& ids) const {
    std::vector<std::shared_ptr<T>> found;
    for (const std::string& id : ids)
      if (auto definition = Get<T>(id)) found.push_back(std::move(definition));
    return found;
  }
  // All definitions whose name contains the filter, in any case.
  template <class T>
  std::vector<std::shared_ptr<T>> GetAll(const std::string& filter = {}) const {
    return GetList<T>(IdsOf(KIND<T>, filter));
  }
  template <class T>
  std::shared_ptr<T> GetDefault() const {
    return std::static_pointer_cast<T>(FindDefault(KIND<T>));
  }

  bool HasCustomizationDefinition(const std::string& id) const { return definitions.contains(id); }
  bool HasCustomizationsDefinitions(const std::vector<std::string>& ids) const;
  bool HasCustomizationsDefinitions(const CustomizationIds& idsByType) const;

 private:
  struct Kind {
    const std::type_info& Type;
    bool (*Fits)(const CustomizationDefinition&);
  };
  template <class T>
  static constexpr Kind KIND{typeid(T), [](const CustomizationDefinition& definition) {
                               return dynamic_cast<const T*>(&definition) != nullptr;
                             }};

  std::shared_ptr<CustomizationDefinition> Find(const std::string& id, const Kind& kind) const;
  std::shared_ptr<CustomizationDefinition> FindDefault(const Kind& kind) const;
  std::vector<std::string> IdsOf(const Kind& kind, const std::string& filter) const;

  OrderedMap<std::string, std::shared_ptr<CustomizationDefinition>> definitions;
};
}  // namespace Corvid
