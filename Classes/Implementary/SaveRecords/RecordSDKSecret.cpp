/*
 * Computes two signatures over records chosen for upload and stores them as two more records. The
 * storage interface picks from the offered keys and returns them with their values as JSON;
 * KeyCode turns the picked keys into a text of numbers, and ValueDigest hashes parts of the values
 * together with the channel's signing value. Both results depend on the order of the lists, since
 * the texts are joined without a separator.
 */
#include "Implementary/SaveRecords/RecordSDKSecret.h"

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/QNMath.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Implementary/SaveRecords/RecordKeys.h"
#include "Platform/ChannelInterface.h"
#include "Platform/StorageInterface.h"
#include "engine/base/Files.h"

namespace {

std::vector<std::string> Texts(const Value& list) {
    std::vector<std::string> texts;
    for (const Value& text : list.AsList()) texts.push_back(text.AsText());
    return texts;
}

}  // namespace

void RecordSDKSecret::SignSDKKeyValueData(const std::vector<std::string>& keys) {
    const std::string channel = ChannelInterface::SharedChannelInterface()->GetCurChannel();
    const std::string signing_value = RecordKeys::SigningValue(channel);
    // An empty signing value means that the channel doesn't sign, so the storage isn't even asked.
    if (signing_value.empty()) return;
    Logger::Dev(LogTag::kRecordSDKSecret, "SignSDKKeyValueData channel = %s", channel.c_str());
    StorageInterface* storage = StorageInterface::SharedStorageInterface();
    const Value wanted = ZRJSONUtils::JSONStringToValueMap(storage->GetRequiredSignKeyValues(keys));
    if (wanted["keys"].IsNone()) Logger::Dev(LogTag::kRecordSDKSecret, "SignSDKKeyValueData No keys");
    if (wanted["values"].IsNone()) Logger::Dev(LogTag::kRecordSDKSecret, "SignSDKKeyValueData No values");
    // Without keys or values both signature records stay as they were.
    if (wanted["keys"].AsList().empty() || wanted["values"].IsNone()) return;
    storage->SetOstrelRecord(RecordTbl::OSTREL_KEYS_SIGN_KEY, KeyCode(Texts(wanted["keys"])));
    storage->SetOstrelRecord(RecordTbl::OSTREL_VALUES_SIGN_KEY,
                             ValueDigest(Texts(wanted["values"]), signing_value));
}

// Joins the keys and writes every eight characters as a number, beginning with the last eight.
std::string RecordSDKSecret::KeyCode(const std::vector<std::string>& keys) {
    constexpr size_t kGroup = 8;
    std::string content, code;
    for (const std::string& key : keys) content += key;
    for (const std::string& suffix : RecordKeys::UploadKeySuffixes()) content += suffix;
    while (!content.empty()) {
        // With 20 characters the groups start at 12, 4 and 0, so the last one written holds just
        // the first four characters. A start of 0 empties the content and ends the loop.
        const size_t start = content.size() > kGroup ? content.size() - kGroup : 0;
        const auto number = static_cast<uint64_t>(QNMath::Base36ToDecimal(content.substr(start)));
        code += (code.empty() ? "" : "-") + QNMath::DecimalToBase29(number);
        content.resize(start);
    }
    return code;
}

// Digests the middle of each value, at most ten characters.
std::string RecordSDKSecret::ValueDigest(const std::vector<std::string>& values,
                                         const std::string& signing_value) {
    constexpr size_t kMiddle = 10;
    std::string content;
    // A value of 15 characters gives those from index 2 to 11, as (15 - 10) / 2 is rounded down to
    // 2.
    for (const std::string& value : values)
        content += value.size() <= kMiddle ? value : value.substr((value.size() - kMiddle) / 2, kMiddle);
    return Sha1Hex(content + signing_value);
}
