// The ways in which a collection is shown: the binder's modes, and the screens that its settings name.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// The keys of BinderSettingsDTO::Screens. One key may serve several screens.
struct ScreenTypes {
  static constexpr char ALL_COLLECTION[] = "ALL_COLLECTION";
  static constexpr char MY_COLLECTION[] = "MY_COLLECTION";
  static constexpr char MY_LOCKED[] = "MY_LOCKED";
  static constexpr char MY_FAVORITED[] = "MY_FAVORITED";
  static constexpr char MY_WISHLIST[] = "MY_WISHLIST";
  static constexpr char MY_FLAGGED[] = "MY_FLAGGED";
  static constexpr char MY_TRADELIST[] = "MY_TRADELIST";
  static constexpr char OTHER_COLLECTION[] = "OTHER_COLLECTION";
  static constexpr char OTHER_LOCKED[] = "OTHER_LOCKED";
  static constexpr char OTHER_FAVORITED[] = "OTHER_FAVORITED";
  static constexpr char OTHER_WISHLIST[] = "OTHER_WISHLIST";
  static constexpr char OTHER_TRADELIST[] = "OTHER_TRADELIST";
  static constexpr char CARDGET_TARGETED[] = "TRADE_GET_TARGETED";
  static constexpr char CARDGET_BLIND[] = "TRADE_GET_BLIND";
  static constexpr char CARDSGIVE_BLIND[] = "TRADE_GIVE_BLIND";
  static constexpr char CARDSGIVE_TARGETED[] = "TRADE_GIVE_TARGETED";
  static constexpr char FUSION[] = "FUSION";
  static constexpr char CONTESTS[] = "CONTEST_LINEUP";
  static constexpr char SETS[] = "sets";

  static constexpr auto& MY_FAVORITES = MY_FAVORITED;
  static constexpr auto& UNLOCKED = FUSION;
  static constexpr auto& FLAGGED = MY_FLAGGED;
};

class CollectionMode {
 public:
  static constexpr char ALL_CARDS[] = "all";
  static constexpr char MY_CARDS[] = "mine";
  static constexpr char LOCKED[] = "locked";
  static constexpr char UNLOCKED[] = "unlocked";
  static constexpr char FAVORITES[] = "favorites";
  static constexpr char WISHLIST[] = "wishlist";
  static constexpr char TRADELIST[] = "tradelist";
  static constexpr char FLAGGED[] = "flagged";

  CollectionMode(std::string screenType, std::string labelTerm)
      : screenType(std::move(screenType)), labelTerm(std::move(labelTerm)) {}

  const std::string& GetScreenType() const { return screenType; }
  // The label in the language that the app has at this moment.
  std::string GetLabel() const;

 private:
  std::string screenType, labelTerm;
};

// The user's own cards in all ways, and everybody's.
std::vector<CollectionMode> OwnCollectionModes();
}  // namespace Corvid
