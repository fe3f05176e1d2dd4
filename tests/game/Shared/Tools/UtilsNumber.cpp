/*
 * Checks how numbers become display text: durations, grouped amounts, prices and colours.
 */
#include "Shared/Tools/UtilsNumber.h"

using namespace Utils;

TEST(UtilsNumber, DurationsShowTwoDigitsAndMore) {
    // Hours are cut, not rounded, so a moment short of a full hour is still none.
    EXPECT_EQ(toStringForHourTime(3599.9f), "00");
    // The flag drops the leading zero, though a negative time gives 00 even with it.
    EXPECT_EQ(toStringForHourTime(7200, true), "2");
    EXPECT_EQ(toStringForHourTime(360000), "100");
    EXPECT_EQ(toStringForHourTime(-7200, true), "00");
    EXPECT_EQ(toStringForMinuteTime(3661) + toStringForSecondTime(3661), "0101");
    EXPECT_EQ(toStringForSecondTime(-5), "00");
    EXPECT_EQ(toStringForMinSecTime(65), "01:05");
    // Minutes do not carry into hours here.
    EXPECT_EQ(toStringForMinSecTime(3600), "60:00");
    // 90000 seconds are one day and one hour; the function in the next check counts the same time
    // as 25 hours.
    EXPECT_EQ(toStringGetTimeDaysFromDayHour(90000) + toStringGetTimeHoursFromDayHour(90000), "0101");
    EXPECT_EQ(toStringGetTimeHoursFromHourMinute(90000), "25");
    EXPECT_EQ(toStringForTime000Int(-3) + toStringForTime000Int(42) + toStringForTime0000Int(12345),
              "00004212345");
}

TEST(UtilsNumber, AmountsAndPrices) {
    EXPECT_EQ(toStringFromIntForDigits(1234567, 3), "1,234,567");
    EXPECT_EQ(toStringFromIntForDigits(123, 3), "123");
    // The sign is no digit, so no comma follows it.
    EXPECT_EQ(toStringFromIntForDigits(-123456, 3), "-123,456");
    EXPECT_EQ(toStringFromIntForDigits(1234, 2), "12,34");

    EXPECT_EQ(toStringFromFloat(1.5f), "1.5");
    EXPECT_EQ(toStringFromFloat(1.5f, true), "1.00");
    EXPECT_EQ(toStringFromFloat(12, true), "12.00");
    EXPECT_EQ(toStringFromFloat(1299000), "1299000") << "no exponent in a price";
    EXPECT_EQ(toStringFromFloat(1299000, true), "1299000.00");
    EXPECT_EQ(toStringFromFloat(0.00001f), "1e-05");

    EXPECT_FLOAT_EQ(RoundToTwoDecimalPlaces(1.239f), 1.24f);
    EXPECT_EQ(getIntFirstNDigits(123456, 3), 123);
    EXPECT_EQ(getIntFirstNDigits(12, 3), 12);
}

TEST(UtilsNumber, Colours) {
    // A component keeps only its low byte, so 256 becomes 0.
    EXPECT_EQ(toColor3B("{256,0,255}"), (Color{0, 0, 255}));
    // Components that the text lacks are 0.
    EXPECT_EQ(toColor3B("{7}"), (Color{7, 0, 0}));
    EXPECT_EQ(toColor3B(""), kBlack);
}
