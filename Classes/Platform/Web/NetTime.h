// Whether the device's clock is true, by the date in the answer of a large web site. The callback runs once:
// with the device's seconds since 1970 when they are within an hour of it, else with -1, or with 0 when no
// date could be had.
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
