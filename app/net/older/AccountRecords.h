// The records of the account calls that still go to the older servers.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// How the older servers say whether a call worked: the code is 200 if it did.
struct LegacyStatus {
  int status_code = 0;
  std::string status_msg;
};

struct UpdateSettingsData {
  static constexpr const char* Endpoint = "profile/update";
  // A setting that is unset stays as it is.
  struct RequestData {
    RequestData(bool emailOn, bool soundOn)
        : EmailOn(emailOn ? "yes" : "no"), SoundOn(soundOn ? "yes" : "no") {}
    explicit RequestData(std::string language) : Language(std::move(language)) {}

    std::optional<std::string> EmailOn, SoundOn, Language;
  };
  using ResponseData = LegacyStatus;
};

struct CheckEmailData {
  static constexpr const char* Endpoint = "fan/check_email";
  struct RequestData {
    std::string email;
  };
  struct ResponseData : LegacyStatus {
    std::string msg;  // for the user, when the address isn't free
  };
};

struct SendVerificationData {
  static constexpr const char* Endpoint = "fan/send_verify";
  struct RequestData {};
  struct ResponseData {};
};

struct GetPersonalInfoData {
  static constexpr const char* Endpoint = "auth/fan/personal_info";
  struct ResponseData {
    std::string Email, Consent;
    bool AgeVerification = false;
  };
};

struct PostPersonalInfoData {
  static constexpr const char* Endpoint = GetPersonalInfoData::Endpoint;
  struct RequestData {
    std::string Consent;  // to news by e-mail: "yes" or "no"
    bool AgeVerification = false;
  };
};

struct PostUpdateEmailData {
  static constexpr const char* Endpoint = "auth/fan/update_email";
  struct RequestData {
    std::string Email;
  };
  using ResponseData = LegacyStatus;
};
}  // namespace Corvid
