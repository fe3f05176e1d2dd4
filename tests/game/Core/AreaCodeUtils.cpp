/*
 * Checks that an empty answer from the host is asked for again, while a known area code is kept.
 */
#include "Core/AreaCodeUtils.h"

#include "engine/base/HostCalls.h"

TEST(AreaCodeUtils, AsksUntilTheDeviceKnows) {
    HostCalls::Get().Clear();  // of what other tests left
    std::string code;
    HostCalls::Get().Register("Common", "getLocalAreaCode", [&](const auto&) { return Value(code); });
    EXPECT_EQ(AreaCodeUtils::GetAreaCode(), "us");
    EXPECT_FALSE(AreaCodeUtils::IsAsia());
    // The fallback "us" was not kept, so this answer still gets through; it comes back in lower
    // case.
    code = "ID";
    EXPECT_TRUE(AreaCodeUtils::IsID());
    EXPECT_TRUE(AreaCodeUtils::IsAsia());
    code = "CN";
    EXPECT_EQ(AreaCodeUtils::GetAreaCode(), "id") << "what is known stays";
    EXPECT_TRUE(AreaCodeUtils::IsCN("CN"));
    EXPECT_FALSE(AreaCodeUtils::IsNativeDeviceCN())
        << "that asks for the place, which this device can't tell";
    HostCalls::Get().Remove("Common", "getLocalAreaCode");
}
