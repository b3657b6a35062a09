// BaseCollectibleModel: a collectible as one user sees it, over the server's record.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/models/CollectibleDefinitionDTO.h"

namespace Corvid {
// Joins a shared, constant record with the state that may differ per model: the owner's profile id
// and five flags. Most getters read straight from the record and return references into it, so
// these hold while the record lives. The flags are copied at construction and answered from the
// copies, which lets a setter change this model without touching the record. Details come out of
// packed text through GetDetails, at the cost of a parse.
class BaseCollectibleModel {
 public:
  BaseCollectibleModel(std::shared_ptr<const CollectibleDefinitionDTO> record, std::string ownerProfileId);
  virtual ~BaseCollectibleModel() = default;

  const std::string& GetId() const { return definitionDto->Id; }
  const std::string& GetMongoId() const { return definitionDto->MongoId; }
  // Compares ids alone, so the same card read from two collectors' binders counts as equal. Null
  // equals nothing.
  bool Equals(const BaseCollectibleModel* other) const { return other && GetId() == other->GetId(); }

  const std::string& GetInternalName() const { return definitionDto->InternalName; }
  const std::string& GetPrimaryName() const { return definitionDto->PrimaryName; }
  const std::string& GetSecondaryName() const { return definitionDto->SecondaryName; }
  std::string GetFullName() const;
  const std::vector<std::string>& GetSearchFields() const { return definitionDto->SearchFields; }
  int GetYear() const { return definitionDto->Year; }

  const std::string& GetImage() const { return definitionDto->Image; }
  const std::string& GetVideo() const { return definitionDto->Video; }
  std::string GetVideoTitle() const;
  std::string GetVideoDescription() const;

  const std::string& GetPublishStatus() const { return definitionDto->PublishStatus; }
  const std::string& GetAvailability() const { return definitionDto->Availability; }
  const std::string& GetCollectibleType() const { return definitionDto->CollectibleType; }
  // A record without options counts as no award, and HideCount treats it the same way.
  bool IsAward() const { return definitionDto->Options && definitionDto->Options->IsAward; }
  bool IsUntradable() const { return definitionDto->Untradable; }

  int GetLimitedCount() const { return definitionDto->LimitedCount; }
  int GetPrintedCount() const { return definitionDto->PrintedCount; }
  int GetActiveCount() const { return definitionDto->ActiveCount; }
  int GetBurnedCount() const { return definitionDto->BurnedCount; }
  // The total is the active count as the server sent it; nothing is added up from the printed or
  // burned counts.
  int GetTotalCardInstanceCount() const { return GetActiveCount(); }
  // A limit of 0, the record's default, means that the edition is not limited.
  bool IsLimitedEdition() const { return GetLimitedCount() > 0; }
  bool HideCount() const { return definitionDto->Options && definitionDto->Options->HideCount; }

  float GetCalculatedBoost() const { return float(definitionDto->CalculatedBoost); }
  std::string GetCalculatedBoostFormatted() const { return FormatBoost(GetCalculatedBoost()); }

  // The collector from whose binder the card was read, and how many copies they have.
  const std::string& GetOwnerProfileID() const { return ownerProfileId; }
  int GetOwnedCount() const { return definitionDto->OwnedCount; }
  int GetMyOwnedCount() const { return definitionDto->MyOwnedCount; }
  bool IsMyVersionOfCollectible() const;

  // The signed-in user's flags. Whoever changed one on the server sets it here.
  bool IsLocked() const { return locked; }
  bool IsFavorited() const { return favorited; }
  bool IsWishListed() const { return wishListed; }
  bool IsTradeListed() const { return tradeListed; }
  bool IsFlagged() const { return flagged; }
  void SetLocked(bool on) { locked = on; }
  void SetFavorited(bool on) { favorited = on; }
  void SetWishListed(bool on) { wishListed = on; }
  void SetTradeListed(bool on) { tradeListed = on; }
  void SetFlagged(bool on) { flagged = on; }

 protected:
  // Writes a boost with at least one decimal: 1.5, 2.0, 1.25.
  static std::string FormatBoost(float boost);
  std::optional<DetailsDTO> GetDetails() const;

  // Never null after construction, and the getters rely on that without a check. Derived classes
  // may share ownership to keep a part of the record alive.
  std::shared_ptr<const CollectibleDefinitionDTO> definitionDto;

 private:
  std::string ownerProfileId;
  // Two models over one record each have their own flags, so a change to one does not show in the
  // other.
  bool locked, favorited, wishListed, tradeListed, flagged;
};

// A collectible that can be opened.
class CollectibleContainerModel : public BaseCollectibleModel {
 public:
  // Passes the record on as its base type; the shared pointer converts and still owns the whole
  // record.
  CollectibleContainerModel(std::shared_ptr<const OpenableCollectibleDefinitionDTO> record,
                            std::string ownerProfileId)
      : BaseCollectibleModel(std::move(record), std::move(ownerProfileId)) {}
};
}  // namespace Corvid
