// The wire records of what is on sale: a store has categories, those have products, and those have items.
#pragma once
#include "app/profile/customization/CustomizationData.h"
#include "app/rewards/Redeemable.h"
#include "app/store/CurrencyCostData.h"

namespace Corvid {
struct StoreItemData {
  std::string Id;
  int PurchaseLimit = 0;  // for each user; 0: none
  std::optional<RedeemableData> Redeemable;
  CurrencyCostData CurrencyCost;
  std::optional<std::string> Status;
  std::string SoldOutUntil;
};

// What categories and products have in common.
struct StoreListingData {
  std::string Application, Name, Description, Image, Status;
  int SortOrder = 0;
  std::vector<std::string> ProfileTags, ProfileTagsRestricted;  // a user needs all of these, none of those
  std::string InternalTag;  // the tag by which the app knows the category or product
  std::string ReleaseDate, ExpirationDate, LastModificationDate, CreationDate;
};

struct ProductData : StoreListingData {
  std::string Id;
  int Year = 0;
  std::vector<StoreItemData> StoreItems;
  std::string SpecialProduct;
  std::vector<std::string> MetaPackIds;
  std::vector<std::string> Destinations;  // deep links
};

struct CategoryData : StoreListingData {
  std::string ID;
  std::vector<std::string> Types;  // the types of the stores to which the category belongs
  std::vector<ProductData> Products;
};

struct StoreProfileData {
  CountsById PurchaseCounts;  // how often the user has bought each item
};

struct StoreData {
  Corvid::StoreProfileData StoreProfileData;
  std::vector<CategoryData> Categories;
  PackDefinitionsById PackDefinitions;
  std::vector<CustomizationDefinitionData> CustomizationDefinitions;
};

// Products without categories, with as much about them as was asked for.
struct ProductListData {
  std::vector<ProductData> Products;
  PackDefinitionsById PackDefinitions;
  Corvid::StoreProfileData StoreProfileData;
};
using DynamicStoreData = ProductListData;
}  // namespace Corvid
