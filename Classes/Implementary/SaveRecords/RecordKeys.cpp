/*
 * Hands out the texts of the header that the build names in RECORD_KEYS_HEADER, so that other code
 * doesn't depend on where they are defined.
 */
#include "Implementary/SaveRecords/RecordKeys.h"

#include RECORD_KEYS_HEADER

std::string RecordKeys::Sign() { return record_keys::kSign; }
std::string RecordKeys::Key() { return record_keys::kKey; }

std::string RecordKeys::SigningValue(const std::string& channel) {
    const auto found = record_keys::kSigningValues.find(channel);
    return found == record_keys::kSigningValues.end() ? std::string() : found->second;
}

std::vector<std::string> RecordKeys::UploadKeySuffixes() { return record_keys::kUploadKeySuffixes; }
