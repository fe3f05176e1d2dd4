// The settings of online services for a development build, which reaches only the desktop's own servers. A
// release sets LARDERFELL_SERVICES to a header of its own.
inline ServiceSettings BuildServiceSettings() {
    const std::string here = "http://127.0.0.1:{port}";
    return {
        .java_package = "com/orvane/tessmoor/",
        .time_sites = {here + "/time/a", here + "/time/b", here + "/time/c", here + "/time/d",
                       here + "/time/e"},
        .facebook_graph = here + "/graph/",
        .campaigns = here,
        .campaign_app_id = "00000000-0000-0000-0000-000000000000",
        .campaign_key = "development",
        .campaign_help = here + "/help/rewards",
        .client_id = "development",
        .client_secret = "development",
        .authorization_endpoint = here + "/o/oauth2/v2/auth",
        .token_endpoint = here + "/oauth2/v4/token",
        .userinfo_endpoint = here + "/oauth2/v3/userinfo",
        .completion_target = "about:blank",
        .relay = here,
        .relay_client_id = "development",
        .application_id = "larderfell",
        .placeholder_product = "larderfell.p018",
    };
}
