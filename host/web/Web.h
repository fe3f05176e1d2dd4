// Stand-ins for the web services that the game calls without the host, on one port of this machine. Their
// routes run on the server's thread, one at a time, and know nothing of the host's folders.
#pragma once

#include <functional>
#include <map>
#include <mutex>
#include <string>

#include "engine/base/Value.h"

namespace host {

struct WebRequest {
    std::string path, body;
    // Fields of the query or the form; headers by their names in lower case.
    std::map<std::string, std::string> fields, headers;

    std::string Field(const std::string& name) const { return fields.contains(name) ? fields.at(name) : ""; }
    std::string Header(const std::string& name) const {
        return headers.contains(name) ? headers.at(name) : "";
    }
};

struct WebAnswer {
    int status = 200;
    std::string body = {}, location = {};
};

// Handlers by path. A path that ends in "/" also serves all paths below it; the longest that fits is taken.
using Routes = std::map<std::string, std::function<WebAnswer(const WebRequest&)>>;

// The key that the game's development settings hold for every service.
inline constexpr char kDevelopmentKey[] = "development";

void AddCampaigns(Routes& routes);
void AddPcStore(Routes& routes);
// Encodes or decodes a body as the PC store's relay does.
std::string Scrambled(std::string body);

}  // namespace host
