#include "Platform/Native/QORNativeUnzipUtility.h"

#include "Core/ZRJSONUtils.h"
#include "Platform/AndroidCallStaticMethod.h"

bool QORNativeUnzipUtility::Unzip(const std::string& archive, const std::string& folder) {
    return AndroidCallStaticMethod::callBoolWithString(
        "com/orvane/tessmoor/bridge/androidnative/UnzipUtility", "unzip",
        ZRJSONUtils::ValueMapToJSONString({{"zip_file_path", archive}, {"dest_directory", folder}}));
}
