/*
 * Loads, stores and resets the developer menu's switches, and keeps a short log in memory. Fields
 * lists the stored members once, for reading, saving and resetting alike. is_dev_ must be set
 * before ReadDevInfo, which otherwise puts the defaults into the members and the record.
 */
#include "Implementary/Data/Dynamic/User/DevSettings.h"

#include <cstdio>

#include "Core/Names/RecordIds.h"
#include "Implementary/Data/Dynamic/User/StoredFields.h"
#include "Platform/ChannelInterface.h"
#include "Platform/Web/ServiceSettings.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Log.h"
#include "engine/net/Http.h"

namespace {

constexpr size_t kLogLimit = 4000, kLogCut = 1000;

// The position is stored as "(100.000000|100.000000)".
void PositionField(RecordFields& fields, Vec2& position) {
    // A record that ends before this field leaves the position as it is.
    if (!fields.HasMore() && fields.IsReading()) return;
    if (fields.IsReading()) {
        // Cleared first, so that a text that can't be parsed gives 0 and not the old position.
        position = {};
        std::sscanf(fields.NextText().c_str(), "(%f|%f)", &position.x, &position.y);
    } else {
        fields.AddText("(" + std::to_string(position.x) + "|" + std::to_string(position.y) + ")");
    }
}

}  // namespace

void DevSettings::Fields(RecordFields& fields) {
    // Reading fills only this local copy. The field must stay in the list, or all later ones would
    // move up by one place.
    bool china = ChannelInterface::SharedChannelInterface()->china_flag;  // stored, but ignored when read
    // The order is the stored format.
    fields.Flag(is_economy_free_).Flag(is_all_maps_open_).Flag(is_auto_).Flag(is_debug_).Flag(china);
    fields.Flag(is_level_edit_).Flag(is_growth_sample_).Flag(is_no_ad_);
    fields.Flag(is_dev_party_).Int(dev_party_id_);
    PositionField(fields, dev_button_position_);
    fields.Flag(is_ai_make_).Flag(is_ai_match_).Flag(is_ai_submit_).Flag(is_ab_test_).Flag(is_stop_upload_);
    fields.Text(test_storage_user_id_).Text(dev_note_);
    fields.Flag(is_debug_ui_).Flag(is_close_tutors_).Flag(is_reserved_).Text(dev_area_code_);
    fields.Flag(is_force_label_).Flag(is_keep_views_).Int(test_archive_id_);
    fields.Flag(is_ad_sdk_test_).Flag(is_dev_online_params_).Flag(is_cover_record_);
}

void DevSettings::ReadDevInfo() {
    if (is_dev_) {
        ReadFields(RecordId::kDevData, [this](RecordFields& fields) { Fields(fields); });
        return;
    }
    // Resets the stored fields: reads what a new object would store.
    RecordFields none(RecordFields::Write([](RecordFields& fields) { DevSettings().Fields(fields); }));
    // Going through Fields, instead of assigning a new object, leaves the members that aren't
    // stored untouched, such as is_business_ and the log.
    Fields(none);
    SaveDevInfo();
}

void DevSettings::SaveDevInfo() {
    StoreFields(RecordId::kDevData, [this](RecordFields& fields) { Fields(fields); });
}

void DevSettings::SetCurDevPartyId(int party) {
    dev_party_id_ = party;
    SaveDevInfo();
}

void DevSettings::RecordDevBtnPos(Vec2 position) {
    dev_button_position_ = position;
    SaveDevInfo();
}

void DevSettings::WriteDevLogInfo(const std::string& text, const std::string& detail) {
    if (!is_dev_) return;
    dev_log_ += Utils::getSystemTimeFormat() + " : [ " + text + " ] ----- { " + detail + " } #\n";
    // Drops the oldest text: 4100 characters become 3100. The cut may fall within a line.
    if (dev_log_.size() > kLogLimit) dev_log_.erase(0, kLogCut);
}

bool DevSettings::CheckConditionForDevAssert(bool condition) const {
    if (!condition && is_dev_)
        LogLine("%s function:%s line:%d", "Classes/Implementary/Data/Dynamic/UserInfo",
                "CheckConditionForDevAssert", 1017);
    // Handing the condition back lets a caller check and branch in one expression.
    return condition;
}

void DevSettings::PostHttpLog(const std::string& text) {
    const std::string log_service = ServiceSettings::Address(ServiceSettings::Get().log_service);
    // Without an address for the log service nothing is sent.
    if (log_service.empty()) return;
    Http::Queue({.method = "POST", .url = log_service + "app_fake_all?t=1", .body = text}, {});
}
