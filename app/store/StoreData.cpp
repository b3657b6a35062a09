/*
 * Maps the members of the store records to the keys under which they travel on the wire. The
 * records nest from the whole store through its categories and products down to the single item,
 * and a product looked up by id has the same form as one inside a category. Category and product
 * take in the keys of their common listing through BASE, so a key added to the listing reaches
 * both.
 */
#include "app/store/StoreData.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
// A member without a FIELD entry has no key here, so a new member needs one.
RECORD(StoreItemData, FIELD(Id, "id"), FIELD(PurchaseLimit, "purchase_limit"),
       FIELD(Redeemable, "redeemable"), FIELD(CurrencyCost, "currency_cost"), FIELD(Status, "status"),
       FIELD(SoldOutUntil, "sold_out_until"))
RECORD(StoreListingData, FIELD(Application, "app"), FIELD(Name, "name"), FIELD(Description, "des"),
       FIELD(Image, "img"), FIELD(Status, "status"), FIELD(SortOrder, "sort_order"),
       FIELD(ProfileTags, "profile_tags"), FIELD(ProfileTagsRestricted, "restricted_profile_tags"),
       FIELD(InternalTag, "internal_tag"), FIELD(ReleaseDate, "release_at"),
       FIELD(ExpirationDate, "expires_at"), FIELD(LastModificationDate, "modified_at"),
       FIELD(CreationDate, "created_at"))
RECORD(ProductData, FIELD(Id, "id"), FIELD(Year, "year"), FIELD(StoreItems, "store_items"),
       FIELD(SpecialProduct, "special_product"), FIELD(MetaPackIds, "meta_pack_ids"),
       FIELD(Destinations, "destinations"), BASE(StoreListingData))
RECORD(CategoryData, FIELD(ID, "id"), FIELD(Types, "type_ids"), FIELD(Products, "products"),
       BASE(StoreListingData))
RECORD(StoreProfileData, FIELD(PurchaseCounts, "store_item_purchases"))
RECORD(StoreData, FIELD(StoreProfileData, "profile_data"), FIELD(Categories, "categories"),
       FIELD(PackDefinitions, "pack_definitions"),
       FIELD(CustomizationDefinitions, "customization_definitions"))
RECORD(ProductListData, FIELD(Products, "products"), FIELD(PackDefinitions, "pack_definitions"),
       FIELD(StoreProfileData, "profile_data"))
}  // namespace Corvid
