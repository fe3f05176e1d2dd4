// Checks the device's clock against the date in a large web site's answer. The callback runs once: with the
// device's seconds since 1970 if they are within an hour of that date, with -1 if they aren't, and with 0 if
// no site sent a date.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

class NetTime {
public:
    using Done = std::function<void(int64_t seconds)>;

    static void RequestNetTime(bool in_china, Done done);  // site after site, until one answers
    static void RequestNetTimeWithUrl(Done done, const std::string& url);
    static int64_t ParseTime(const std::string& headers);
};
