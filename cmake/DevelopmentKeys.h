// Stands in for the keys of a release, and protects nothing: a release names a header of its own with
// LARDERFELL_KEYS. The lengths are fixed.
#include <map>
#include <string>
#include <vector>

namespace record_keys {

inline const char kSign[] = "pantrydoors";  // 11 lower-case letters
inline const char kKey[] = "shelving";      // 8 lower-case letters

// 12 letters or digits for each channel that signs its uploads.
inline const std::map<std::string, std::string> kSigningValues = [] {
    std::map<std::string, std::string> values;
    for (const char* channel : {"taptap",       "honor",         "douyin",    "toutiao", "kuaishou",
                                "momoyu",       "m233",          "oppo",      "vivo",    "huawei",
                                "xiaomi",       "yingyongbao",   "ucsingle",  "m4399",   "wdj",
                                "ToutiaoReyun", "ToutiaoReyun2", "china_ios", "ios",     "google_play",
                                "amazon",       "global_huawei", "hx"})
        values[channel] = "development0";
    return values;
}();
inline const std::vector<std::string> kUploadKeySuffixes = {"10", "20"};  // two digits each

}  // namespace record_keys
