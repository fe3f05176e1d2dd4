// The sign-in by OAuth with PKCE, and its tokens.
#include "Core/Logger.h"
#include "Core/RecordInterface.h"
#include "Core/Shortcuts.h"
#include "Core/Singleton.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Homepage/HomepageView.h"
#include "Platform/AuthManager.h"
#include "Platform/Web/ServiceSettings.h"
#include "Shared/GPPC/CodeVerifier.h"
#include "Shared/GPPC/GooglePCInterface.h"
#include "engine/base/Settings.h"
#include "engine/net/Http.h"
#include "engine/scene/Scheduler.h"

namespace {

const char kScope[] = "openid profile  ";  // on purpose with two spaces at the end
const std::vector<std::string> kFormHeaders = {
    "Content-Type: application/x-www-form-urlencoded",
    "Accept: text/html,application/xhtml+xml,application/xml;q=0.9,*/*;q=0.8"};

std::string Form(std::initializer_list<std::pair<const char*, std::string>> fields) {
    std::string form;
    for (const auto& [name, value] : fields) {
        form += (form.empty() ? "" : "&") + std::string(name) + "=";
        for (const unsigned char c : value) {
            char code[4] = {static_cast<char>(c)};
            if (c > 127 || !(std::isalnum(c) || std::string_view("-._~").find(c) != std::string_view::npos))
                std::snprintf(code, sizeof code, "%%%02X", c);
            form += code;
        }
    }
    return form;
}

}  // namespace

GooglePCInterface* GooglePCInterface::SharedInstance() { return Singleton<GooglePCInterface>::Get(); }
void GooglePCInterface::Purge() { Singleton<GooglePCInterface>::Purge(); }
GooglePCInterface::~GooglePCInterface() { Scheduler::Get().CancelAll(this); }

void GooglePCInterface::Send(const char* what, HttpRequest request, text key, Hear hear) {
    request.url = ServiceSettings::Address(request.url);
    request.body = StrByXOR_GooglePC(request.body, key);
    Http::Send(std::move(request), [=, life = std::weak_ptr(life_)](const HttpAnswer& answer) {
        if (life.expired()) return;
        Logger::Dev(kTag, "%s response.code = %d, response.data.length = %zu", what, answer.status,
                    answer.body.size());
        const auto json =
            answer.status == 200
                ? ZRJSONUtils::CreateDocumentForObjectWithString(StrByXOR_GooglePC(answer.body, key))
                : nullptr;
        hear(json ? Value(ZRJSONUtils::RapidDocumentToValueMap(*json)) : Value(), answer.status);
    });
}

bool GooglePCInterface::LoginGooglePC(Callback done) {
    const ServiceSettings& settings = ServiceSettings::Get();
    const auto state = GenerateCodeVerifier_GooglePC(), verifier = GenerateCodeVerifier_GooglePC();
    if (!state || !verifier) return false;
    if (!listener_)
        listener_ = LoginListener::Start(
            "<html><head><meta http-equiv='refresh' content='10;url=" + settings.completion_target +
                "'></head><body>Please return to the app.</body></html>",
            [this, life = std::weak_ptr(life_)](const LoginListener::Query& query) {
                if (!life.expired()) HearRedirect(query);
            });
    if (!listener_) return false;
    on_login_ = std::move(done);
    state_ = *state;
    verifier_ = *verifier;
    OpenUrl(ServiceSettings::Address(settings.authorization_endpoint) + "?" +
            Form({{"response_type", "code"},
                  {"scope", kScope},
                  {"redirect_uri", listener_->Address()},
                  {"client_id", settings.client_id},
                  {"state", state_},
                  {"code_challenge", CodeChallenge_GooglePC(verifier_)},
                  {"code_challenge_method", "S256"}}));
    return true;
}

void GooglePCInterface::HearRedirect(const LoginListener::Query& query) {
    const auto value = [&](const char* name) {
        return query.contains(name) ? query.at(name) : std::string();
    };
    if (!value("error").empty())
        return Logger::Dev(kTag, "OAuth authorization error: %s.", value("error").c_str());
    if (value("code").empty() || value("state").empty())
        return Logger::Dev(kTag, "Malformed authorization response.");
    if (value("state") != state_ || !listener_)
        return Logger::Dev(kTag, "Received request with invalid state");
    state_.clear();
    AskTokens(Form({{"code", value("code")},
                    {"redirect_uri", listener_->Address()},
                    {"client_id", ServiceSettings::Get().client_id},
                    {"code_verifier", verifier_},
                    {"client_secret", ServiceSettings::Get().client_secret},
                    {"scope", kScope},
                    {"grant_type", "authorization_code"}}),
              [this](const Value& tokens) { TakeTokens(tokens); });
}

// An answer without an access token changes nothing.
void GooglePCInterface::AskTokens(text form, std::function<void(const Value&)> granted) {
    Send("GetAccess_token",
         {.method = "POST",
          .url = ServiceSettings::Get().token_endpoint,
          .headers = kFormHeaders,
          .body = form},
         {}, [this, granted](const Value& tokens, int) {
             if (tokens["access_token"].AsText().empty()) return;
             LocalStore().SetString(kAccessToken, tokens["access_token"].AsText());
             RefreshWin32GooglePCToken(tokens["expires_in"].AsInt());
             granted(tokens);
         });
}

void GooglePCInterface::TakeTokens(const Value& tokens) {
    listener_.reset();
    LocalStore().SetString(kRefreshToken, tokens["refresh_token"].AsText());
    if (const std::string user = Accounts().GetOstrelUserID(); !user.empty())
        Records().record_guard().SetCurrentXorKey(user);
    Scheduler::Get().Once(this, "title", 1, [](float) {
        if (HomepageView* title = Views().GetExistHomepageView()) title->GameLogin();
    });

    std::vector<std::string> headers = kFormHeaders;
    headers.insert(headers.begin(), "Authorization: Bearer " + tokens["access_token"].AsText());
    Send("UserInfo", {.url = ServiceSettings::Get().userinfo_endpoint, .headers = headers}, {},
         [](const Value& user, int) {
             if (!user.IsNone()) LocalStore().SetString("google_pc_uid", user["sub"].AsText());
         });
    Run(std::exchange(on_login_, {}));
}

void GooglePCInterface::Refresh(Callback refreshed) {
    AskTokens(Form({{"client_id", ServiceSettings::Get().client_id},
                    {"client_secret", ServiceSettings::Get().client_secret},
                    {"refresh_token", LocalStore().GetString(kRefreshToken, {})},
                    {"grant_type", "refresh_token"}}),
              [refreshed](const Value&) { Run(refreshed); });
}

void GooglePCInterface::RefreshWin32GooglePCToken(int expires_in) {
    constexpr float kAheadSecs = 30, kRetrySecs = 10;
    const float delay = std::max(0.f, static_cast<float>(expires_in) - kAheadSecs);
    Scheduler::Get().Every(this, "Win32GooglePCRefreshToken", {.interval = kRetrySecs, .delay = delay},
                           [this](float) { Refresh({}); });
}

void GooglePCInterface::RefreshTokenNow() {
    Refresh([this] { SearchOrderOnce(false, false, {}); });
}
