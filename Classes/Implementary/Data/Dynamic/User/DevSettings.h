// Switches and values of the developer menu. Those that are stored share one record.
#pragma once

#include <string>

#include "engine/base/Math.h"

class RecordFields;

class DevSettings {
public:
    // --- Not stored; the launch clears them
    bool is_dev_ = false;                    // developer mode
    bool is_business_ = false;               // demonstration: all is open, without prompts, ads and limits
    bool is_business_levels_ = false;        // the level list opens all main levels when it starts
    bool is_no_adjustment_ = false;          // levels keep the difficulty of their tables
    bool is_facebook_follow_shown_ = false;  // the follow menu was shown in this run
    bool is_test_price_ = false;             // purchases ask for the lowest prices
    bool is_enable_player_level_ = false;    // a new player level pops up with a reward; nothing turns it on
    bool is_enable_social_friends_ = false;  // friends trade energy; nothing in the game turns it on

    // --- Stored
    bool is_economy_free_ = false;   // purchases and ad videos succeed at once, for free
    bool is_all_maps_open_ = false;  // every city and chapter counts as open
    bool is_auto_ = false;           // levels are won as soon as they start
    bool is_debug_ = false;          // overlays in levels, details in rankings
    bool is_debug_ui_ = false;       // touch areas are drawn
    bool is_level_edit_ = false;     // levels come from the editor's file
    bool is_growth_sample_ = false;  // the growth engine keeps to its local tables
    bool is_no_ad_ = false;          // no ad may show
    bool is_dev_party_ = false;      // the event dev_party_id_ has no time limits
    int dev_party_id_ = 0;
    Vec2 dev_button_position_{100, 100};
    bool is_ai_make_ = false, is_ai_match_ = false, is_ai_submit_ = false;  // the kitchen works by itself
    bool is_ab_test_ = false;
    bool is_stop_upload_ = false;       // nothing goes to the cloud records
    std::string test_storage_user_id_;  // used instead of the account's own
    int test_archive_id_ = 0;
    std::string dev_note_;
    bool is_close_tutors_ = false;  // scripted tutorials don't start
    bool is_reserved_ = false;
    std::string dev_area_code_;    // overrides the player's country
    bool is_force_label_ = false;  // a growth label set by hand stays
    bool is_keep_views_ = false;   // closed views stay alive
    bool is_ad_sdk_test_ = false;
    bool is_dev_online_params_ = false;  // remote values are looked up with "_dev" behind their names
    bool is_cover_record_ = false;       // another account's save was loaded for a test: no login, no upload
    int dev_ab_test_group_ = 0;          // the only test group that developer mode joins; 0: as players do

    std::string dev_log_;

    // Without developer mode every start resets the record.
    void ReadDevInfo();
    void SaveDevInfo();

    // Each combines several switches.
    bool IsEconomyFreeTest() const { return is_business_ || is_economy_free_; }
    bool IsAllMapsOpenTest() const { return is_business_ || is_all_maps_open_; }
    bool IsDevTestingABTestGroupData() const { return is_dev_ && (is_ab_test_ || dev_ab_test_group_ != 0); }

    // --- An event without time limits
    bool IsDevParty(int party) const { return is_dev_party_ && dev_party_id_ == party; }
    bool ExsitDevParty() const { return dev_party_id_ != 0; }
    void SetCurDevPartyId(int party);
    void ClearCurDevPartyId() { SetCurDevPartyId(0); }
    void RecordDevBtnPos(Vec2 position);

    // --- Notes of this run, some 4,000 characters at most
    void WriteDevLogInfo(const std::string& text, const std::string& detail);
    bool IsDevLogInfoNull() const { return dev_log_.empty(); }
    void ClearDevLogInfo() { dev_log_.clear(); }

    // Returns `condition`. In developer mode a false one is logged.
    bool CheckConditionForDevAssert(bool condition) const;
    // Sends a line to the team's log service.
    static void PostHttpLog(const std::string& text);

private:
    void Fields(RecordFields& fields);
};
