// ErrorCodes: the numbers that servers answer with: HTTP statuses, then the backend's own
// (`Error::VenzoCode`).
#pragma once
#include "app/Corvid.h"

namespace Corvid::ErrorCodes {
inline constexpr int OK = 200;
inline constexpr int BAD_REQUEST = 400;
inline constexpr int MAINTENANCE_OR_UPDATE = 401;
inline constexpr int FORBIDDEN = 403;
inline constexpr int NOT_FOUND = 404;
inline constexpr int INTERNAL_SERVER_ERROR = 500;
inline constexpr int BAD_GATEWAY = 502;
inline constexpr int SERVICE_UNAVAILABLE = 503;
inline constexpr int GATEWAY_TIMEOUT = 504;

inline constexpr int CURRENCY = 10000;
inline constexpr int MODEL_VALIDATION = 10001;
inline constexpr int NOT_IMPLEMENTED = 10002;
inline constexpr int UKNOWN_STREAM_ID = 10003;
inline constexpr int JWT_EXPIRED = 10004;
inline constexpr int NOT_FOUND_IN_DATABASE = 10005;
inline constexpr int REFRESH_JWT_EXPIRED = 10006;
inline constexpr int MAINTENANCE_MODE = 10007;
inline constexpr int PACK_SOLD_OUT = 10008;
inline constexpr int NOT_ENOUGH_PACK_INSTANCES = 10009;
inline constexpr int NOT_ENOUGH_CARD_INSTANCES = 10010;
inline constexpr int NOT_ENOUGH_CURRENCY = 10011;
inline constexpr int MISSING_FIELD = 10012;
inline constexpr int FORCE_UPDATE = 10013;

inline constexpr int MINIGAMES_CLAIMABLE_PERIOD_EXCEPTION = 13301;
inline constexpr int DISPENSARY_MYSTERY_BOX_CLAIM_CANNOT_CLAIM_YET = 13400;
inline constexpr int ARCADE_PLAY_NOT_ENOUGH_RESOURCES = 13500;
inline constexpr int MISSIONS_CLAIM_NO_OBJECTS_FOUND = 13600;

inline constexpr int INVALID_AUTH_TYPE = 13900;
inline constexpr int BLOCKED_DEVICE = 13901;
inline constexpr int BLOCKED_EMAIL = 13902;
inline constexpr int MISSING_AGE_VERIFICATION = 13903;
inline constexpr int AUTH_IN_USE = 13904;
inline constexpr int USERNAME_TAKEN = 13905;
inline constexpr int INVALID_USERNAME = 13906;
inline constexpr int PROFANITY = 13907;
inline constexpr int INVALID_EMAIL_FORMAT = 13908;
inline constexpr int PASSWORD_WHITESPACE = 13909;
inline constexpr int PASSWORD_NUMBER = 13910;
inline constexpr int PASSWORD_LOWER = 13911;
inline constexpr int PASSWORD_UPPER = 13912;
inline constexpr int PASSWORD_LENGTH = 13913;
inline constexpr int NO_USER_FOR_CREDENTIALS = 13914;
inline constexpr int INVALID_CREDENTIALS = 13915;
inline constexpr int EXTERNAL_AUTH_ERROR = 13916;

// A wrong clock has no code of its own: it is known by these words.
inline constexpr std::string_view TOO_LATE_MESSAGE =
    "This request was received too long after its create and could have been tampered with";
}  // namespace Corvid::ErrorCodes
