// Where the web services are, and what the game is called there. The values come from the header that the
// build names with LARDERFELL_SERVICES; cmake/DevelopmentServices.h leads to the desktop's own servers.
#pragma once

#include <array>
#include <string>

struct ServiceSettings {
    static const ServiceSettings& Get();
    // Replaces "{port}" in an address by the port of the host's servers on this machine.
    static std::string Address(std::string setting);

    std::string java_package;  // of the application's main classes, with "/" at its end

    std::array<std::string, 5> time_sites;  // large sites; the first is reachable from mainland China
    std::string facebook_graph;             // with "/" at its end

    std::string campaigns, campaign_app_id, campaign_key;
    std::string campaign_help;  // a page for players about the rewards of campaigns

    // The package names of two builds that are channels of their own; empty if there's no such build.
    std::string reyun_application_id, reyun2_application_id;
    std::string log_service;  // the team's, like "https://host/"; if it's empty, nothing is sent

    // --- The PC store
    std::string client_id, client_secret;
    std::string authorization_endpoint, token_endpoint, userinfo_endpoint, completion_target;
    std::string relay, relay_client_id, application_id, placeholder_product;

    // --- Pages for players. The domain is reserved for examples; a release names its own.
    struct Link {
        std::string web, app;  // the same page in a browser, and in its community's application
    };
    struct Document {
        std::string global, chinese;
    };
    std::string web_site = "https://www.example.com";
    Document terms{"https://www.example.com/privacy/terms.html",
                   "https://www.example.com/privacy/cn/userprotocol.html"};
    Document privacy{"https://www.example.com/privacy/privacy.html",
                     "https://www.example.com/privacy/cn/privacy.html"};
    std::string kids_privacy = "https://www.example.com/privacy/cn/kids_privacy.html";
    Link weibo{"https://weibo.example.com/larderfell", "example-weibo://larderfell"};
    Link qq{"https://qq.example.com/larderfell", "example-qq://larderfell"};
    Link instagram{"https://instagram.example.com/larderfell", "example-instagram://larderfell"};
    Link facebook{"https://facebook.example.com/larderfell", "example-facebook://larderfell"};
    Link facebook_thai{"https://facebook.example.com/larderfell-th", "example-facebook://larderfell-th"};
    std::string facebook_windows = "https://facebook.example.com/larderfell-windows";
};
