/*
 * Turns numbers into display text and back. The time functions cut seconds to a whole int with
 * Whole, take their part by division and remainder, and leave the zeros to Padded. Amounts are
 * formatted as text first and then edited as text: grouped, cut or shortened.
 */
#include "Shared/Tools/UtilsNumber.h"

#include <charconv>

#include "Shared/Tools/UtilsRecord.h"

namespace Utils {
namespace {

constexpr int kMinuteSecs = 60, kHourSecs = 3600, kDaySecs = 86400;

// Converting a float beyond the range of int is undefined, so it is clamped first; 2e9 lies just
// inside that range.
int Whole(float seconds) { return static_cast<int>(std::clamp(seconds, -2e9f, 2e9f)); }

// Values below 1 start as empty text and so become all zeros: -5 with two digits gives "00".
// Longer numbers aren't cut.
std::string Padded(int value, size_t digits) {
    std::string text = value < 1 ? "" : std::to_string(value);
    if (text.size() < digits) text.insert(0, digits - text.size(), '0');
    return text;
}

std::string Fixed(double value, int decimals) {
    char text[64];
    const auto end = std::to_chars(text, std::end(text), value, std::chars_format::fixed, decimals).ptr;
    return {text, end};
}

}  // namespace

std::string toStringForTime00Int(int value) { return Padded(value, 2); }
std::string toStringForTime000Int(int value) { return Padded(value, 3); }
std::string toStringForTime0000Int(int value) { return Padded(value, 4); }

std::string toStringForHourTime(float seconds, bool plain) {
    const int hours = Whole(seconds) / kHourSecs;
    // Negative hours go to Padded even if `plain`, so that no minus sign shows.
    return plain && hours >= 0 ? std::to_string(hours) : Padded(hours, 2);
}

std::string toStringForMinuteTime(float seconds) {
    return Padded(Whole(seconds) % kHourSecs / kMinuteSecs, 2);
}
std::string toStringForSecondTime(float seconds) { return Padded(Whole(seconds) % kMinuteSecs, 2); }

std::string toStringForMinSecTime(float seconds) {
    return Padded(Whole(seconds) / kMinuteSecs, 2) + ':' + toStringForSecondTime(seconds);
}

std::string toStringGetTimeDaysFromDayHour(float seconds) { return Padded(Whole(seconds) / kDaySecs, 2); }
std::string toStringGetTimeHoursFromDayHour(float seconds) {
    return Padded(Whole(seconds) % kDaySecs / kHourSecs, 2);
}
std::string toStringGetTimeHoursFromHourMinute(float seconds) { return toStringForHourTime(seconds); }
std::string toStringGetTimeMinutesFromHourMinute(float seconds) { return toStringForMinuteTime(seconds); }
std::string toStringGetTimeMinutesFromMinuteSeconds(float seconds) { return toStringForMinuteTime(seconds); }
std::string toStringGetTimeSecondsFromMinuteSeconds(float seconds) { return toStringForSecondTime(seconds); }

std::string toStringFromIntForDigits(int64_t value, int group_size) {
    std::string text = std::to_string(value);
    if (group_size < 1) return text;
    // Keeps a comma from following the minus sign: "-123456" gets one at 4 and stops at 1, giving
    // "-123,456" and not "-,123,456".
    const int first = value < 0 ? 1 : 0;
    for (int at = static_cast<int>(text.size()) - group_size; at > first; at -= group_size)
        text.insert(at, 1, ',');
    return text;
}

std::string toStringFromFloat(float value, bool cut) {
    std::string text = ToText(value);
    // Prices from a million up would show an exponent.
    if (text.find('e') != text.npos && (cut || std::abs(value) > 1)) text = Fixed(value, 0);
    // 12.5 becomes "12.00". If there is no point, find returns npos and the whole text stays.
    return cut ? text.substr(0, text.find('.')) + ".00" : text;
}

float RoundToTwoDecimalPlaces(float value) { return ToFloat(Fixed(value, 2)); }

int getIntFirstNDigits(int value, int n) {
    if (value <= 0 || n <= 0) return value;
    // An `n` beyond the number's length gives the whole number.
    return ToInt(std::to_string(value).substr(0, static_cast<size_t>(n)));
}

Color toColor3B(std::string_view text) {
    std::vector<int> channels;
    SplitStringToInt(text, channels);
    // Fills missing channels with 0, also when the text couldn't be split, and drops any after the
    // third.
    channels.resize(3);
    const auto byte = [&](int i) { return static_cast<uint8_t>(channels[i]); };
    return {byte(0), byte(1), byte(2)};
}

}  // namespace Utils
