#include "app/net/NetworkUtility.h"

#include <fmt/format.h>

#include "app/account/AuthorizationManager.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/config/GameConfig.h"
#include "app/core/device/SystemUtils.h"
#include "app/core/log/AppLog.h"
#include "app/core/storage/VenzoPlayerPrefs.h"
#include "app/net/CorvidWebRequest.h"
#include "app/net/ErrorCodes.h"
#include "app/net/QevServerHelper.h"
#include "engine/base/Crypto.h"
#include "engine/base/text/Text.h"

namespace Corvid {
bool NetworkUtility::IsInternetReachable() {
  return Http::IsOnline();
}

// ---- The request

static std::optional<std::string> CreateServiceUri(const std::string& endpoint) {
  static constexpr std::string_view SEPARATOR = "://";
  const std::size_t at = endpoint.find(SEPARATOR);
  if (at == endpoint.npos) {
    AppLog::LogError("The endpoint '" + endpoint + "' names no service: write service://path");
    return {};
  }
  const bool isProd = GameConfig::GetEnv() == GameConfig::Environment::Prod;
  return fmt::format("https://{}{}{}{}", endpoint.substr(0, at),
                     isProd ? "" : "-" + GameConfig::GetEnvStringLower(),
                     ConfigManager::Get(ConfigSection::API, "ServicesHostSuffix", std::string()),
                     endpoint.substr(at + SEPARATOR.size()));
}

std::optional<std::string> NetworkUtility::CreateUri(const std::string& endpoint, Server server) {
  if (server == Server::Brantle) return CreateServiceUri(endpoint);
  std::string uri = GameConfig::URLWithEndPoint(endpoint, server == Server::Legacy);
  if (!uri.empty()) return uri;
  AppLog::LogError("Server " + EnumName(server) + " is not supported!");
  return {};
}

static bool CanSend(HttpVerb verb, RequestBody body, Server server) {
  const bool isForm = server == Server::Legacy && body;
  if (verb == HttpVerb::Get && body) {
    AppLog::LogError("A Get cannot take a request!");
    return false;
  }
  if (verb == HttpVerb::None || (isForm && verb != HttpVerb::Post)) {
    AppLog::LogError("Method Type (" + EnumName(verb) + ") has not been implemented!");
    return false;
  }
  return true;
}

std::shared_ptr<CorvidWebRequest> NetworkUtility::CreateWebRequest(const std::string& endpoint, HttpVerb verb,
                                                                   RequestBody body, Server server,
                                                                   std::optional<int> timeout) {
  if (!CanSend(verb, body, server)) return nullptr;
  std::optional<std::string> uri = CreateUri(endpoint, server);
  if (!uri) return nullptr;
  if (!timeout || *timeout < 0)
    timeout = ConfigManager::Get(ConfigSection::UI, "ServerTimeout", DefaultServiceTimeoutSeconds);

  Http::Request request{
      .Verb = ToUpper(EnumName(verb)), .Address = std::move(*uri), .Timeout = double(*timeout)};
  request.Body = server == Server::Legacy ? body.AsForm() : body.AsJson();
  if (server == Server::Legacy && body) request.BodyType = LegacyContentType;
  return std::make_shared<CorvidWebRequest>(std::move(request), server, endpoint);
}

// ---- Its headers

std::string NetworkUtility::GenerateSignature(const std::vector<std::string>& inputs) {
  return QevServerHelper::GenerateHMACSHA256Signature(
      fmt::to_string(fmt::join(inputs, "")),
      ConfigManager::Get(ConfigSection::Application, "RequestSigningKey", std::string()));
}

static NetworkUtility::Headers CreateCurrentHeaders() {
  const std::string nonce = NewGuid(), time = std::to_string(SystemUtils::GetUnixTimeStamp()),
                    device = SystemUtils::GetDeviceId(), model = SystemUtils::GetDeviceModelVersion(),
                    system = SystemUtils::GetOS();
  return {{"Content-Type", "application/json"},
          {"X-VENZO-SENDER", "corvid"},
          {"X-VENZO-APP", GameConfig::GetAppStringLower()},
          {"X-VENZO-REQUEST", ToUpper(NewGuid())},
          {NetworkUtility::AUTH_HEADER, AuthorizationManager::GetJwt()},
          {"X-VENZO-NONCE", nonce},
          {"X-VENZO-TS", time},
          {"X-VENZO-VER", GameConfig::ApplicationVersion},
          {"X-VENZO-UID", device},
          {"X-VENZO-DMV", model},
          {"X-VENZO-SIG", NetworkUtility::GenerateSignature({nonce, time, device, model, system})},
          {"X-VENZO-OS", system},
          {"X-VENZO-OSV", SystemUtils::GetOsVersion()}};
}

static NetworkUtility::Headers CreateOlderHeaders() {
  const std::string nonce = ToUpper(NewGuid()), name = VenzoPlayerPrefs::p_Name.GetValue(),
                    time = std::to_string(SystemUtils::GetUnixTimeStamp()),
                    device = SystemUtils::GetDeviceId(), model = SystemUtils::GetDeviceModelVersion(),
                    system = SystemUtils::GetOS();
  return {
      {"X-ZEB-SENDER", EscapeUrl(name)},
      {"X-ZEB-SIG", QevServerHelper::GenerateSignatureForStrings({nonce, name, time, device, model, system})},
      {"X-ZEB-TS", time},
      {"X-ZEB-NONCE", nonce},
      {"X-ZEB-VER", GameConfig::ApplicationVersion},
      {"X-ZEB-UID", device},
      {"X-ZEB-DMV", model},
      {"X-ZEB-OSV", SystemUtils::GetOsVersion()},
      {"X-ZEB-OS", system},
      {"profile_id", VenzoPlayerPrefs::p_ProfileId.GetValue()},
      {"X-ZEB-LANG", SystemUtils::GetDeviceLanguage()},
      {"X-ZEB-DEVICE_LANG", SystemUtils::GetDeviceLanguage()},
      {"X-ZEB-APP-NAME", GameConfig::GetAppStringUpper()},
      {"VNZ-APP-NAME", GameConfig::GetAppStringLower()}};
}

NetworkUtility::Headers NetworkUtility::CreateHeaders(Server server) {
  Headers headers = server == Server::Brantle ? CreateCurrentHeaders() : CreateOlderHeaders();
  std::erase_if(headers, [](const auto& header) { return header.second.empty(); });
  return headers;
}

// ---- Its answer

bool ResponseInfo::IsUnanswered() const {
  static constexpr int MULTIPLE_CHOICES = 300;
  if (*this || IsCancelled() || GetError() || Info.WasOffline) return false;
  return Info.ResponseCode < MULTIPLE_CHOICES || Info.ResponseCode == ErrorCodes::BAD_GATEWAY ||
         Info.ResponseCode == ErrorCodes::GATEWAY_TIMEOUT;
}

static void CheckRefusal(ResponseInfo& result, const Error& error) {
  result.Message = error.CustomMessage + " - " + error.Reason;
  if (error.VenzoCode == ErrorCodes::MAINTENANCE_MODE) {
    result.Code = GeneralResponseCode::UNDER_MAINTENANCE;
    result.Message.insert(0, "Under maintenance // ");
  } else if (error.CustomMessage == ErrorCodes::TOO_LATE_MESSAGE) {
    result.Code = GeneralResponseCode::CLOCK_ERROR;
    result.Message.insert(0, "Clock error // ");
  } else {
    result.ErrorCode = error.VenzoCode;
  }
}

// The body may hold tokens: only its length is told.
static void CheckTransfer(ResponseInfo& result) {
  const IWebRequestInfo& info = result.Info;
  if (info.Text.empty() && info.ResponseCode == 0) {
    result.Code = GeneralResponseCode::NO_INTERNET;
    result.Message = "can't connect - " + info.Error;
  } else if (info.Server != Server::Brantle && info.ResponseCode == ErrorCodes::MAINTENANCE_OR_UPDATE) {
    result.Code = GeneralResponseCode::UNDER_MAINTENANCE;
    result.Message = fmt::format("{} - Under maintenance // {}", info.ResponseCode, info.Error);
  } else {
    result.Message = fmt::format("{} - {} // {} bytes", info.ResponseCode, info.Error, info.Text.size());
  }
}

bool NetworkUtility::CheckResponse(ResponseInfo& result, bool lacksData) {
  result.Code = GeneralResponseCode::UNKNOWN_ERROR;
  if (const std::optional<Error> error = result.GetError())
    CheckRefusal(result, *error);
  else if (!result.Info.Error.empty())
    CheckTransfer(result);
  else if (result.Info.ResponseCode == 0)
    result.Message = "unknown error";
  else if (lacksData || (!result.Response && !result.Info.Text.empty()))
    result.Message = "failed to parse the response";
  else
    result.Code = GeneralResponseCode::SUCCESS;
  return bool(result);
}

bool NetworkUtility::CheckIdListIncluded(const std::vector<std::string>& idList,
                                         const std::vector<std::vector<std::string>>& requestDataIdLists) {
  std::unordered_set<std::string_view> asked;
  for (const std::vector<std::string>& ids : requestDataIdLists) asked.insert(ids.begin(), ids.end());
  return std::ranges::all_of(idList, [&](const std::string& id) { return asked.contains(id); });
}
}  // namespace Corvid
