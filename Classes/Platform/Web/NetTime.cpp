#include "Platform/Web/NetTime.h"

#include <strings.h>

#include <ctime>
#include <iomanip>
#include <sstream>
#include <vector>

#include "Platform/Web/ServiceSettings.h"
#include "engine/base/Clock.h"
#include "engine/net/Http.h"

namespace {

constexpr int kToleranceSecs = 3600;
constexpr int kSiteSecs = 4;  // the player waits while one site after the other is asked
const char kBrowser[] =
    "user-agent: Mozilla/5.0 (Linux; Android 6.0; Nexus 5 Build/MRA58N) AppleWebKit/537.36 (KHTML, like "
    "Gecko) "
    "Chrome/74.0.3729.131 Mobile Safari/537.36";

void AskInTurn(std::vector<std::string> sites, NetTime::Done done) {
    const std::string url = ServiceSettings::Address(sites.front());
    sites.erase(sites.begin());
    Http::Queue({.url = url, .headers = {kBrowser}, .timeout = kSiteSecs},
                [sites, done](const HttpAnswer& answer) {
                    // Any HTTP status will do: an error page has a date too.
                    if (answer.status == 0 && !sites.empty()) return AskInTurn(sites, done);
                    if (done) done(answer.status == 0 ? 0 : NetTime::ParseTime(answer.headers));
                });
}

}  // namespace

void NetTime::RequestNetTime(bool in_china, Done done) {
    const auto& [a, b, c, d, e] = ServiceSettings::Get().time_sites;
    AskInTurn(in_china ? std::vector{a, b, c, d, e} : std::vector{c, b, d, e, a}, std::move(done));
}

void NetTime::RequestNetTimeWithUrl(Done done, const std::string& url) { AskInTurn({url}, std::move(done)); }

int64_t NetTime::ParseTime(const std::string& headers) {
    std::istringstream lines(headers);
    for (std::string line; std::getline(lines, line);) {
        if (strncasecmp(line.c_str(), "date:", 5) != 0) continue;
        // "Sun, 06 Nov 1994 08:49:37 GMT"
        const size_t comma = line.find(", ");
        if (comma == line.npos) return 0;
        std::istringstream text(line.substr(comma + 2));
        text.imbue(std::locale::classic());
        std::tm date{.tm_sec = -1};
        if (!(text >> std::get_time(&date, "%d %b %Y %H:%M:%S")) || date.tm_sec < 0) return 0;
        const int64_t now = Clock::Get().Seconds();
        return std::abs(now - timegm(&date)) <= kToleranceSecs ? now : -1;
    }
    return 0;
}
