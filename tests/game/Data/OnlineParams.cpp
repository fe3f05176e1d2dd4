/*
 * These tests ask for online parameters and table overrides while fake host services answer from
 * three text maps. The fixture registers the services and loads a small catalogue; a test then
 * fills the maps, and a lookup goes from a parameter's id to its name and on to the services in
 * turn. The maps are read at the moment of each call, so a test can change an answer midway.
 * Catalogue, host calls, channel and user flags are shared, and the destructor resets them.
 */
#include <rapidjson/document.h>

#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/OnlineParamTbl.h"
#include "Implementary/Data/Static/Growth/GrowthAreaTbl.h"
#include "Platform/ChannelInterface.h"
#include "engine/base/HostCalls.h"

namespace {

using TextMap = std::map<std::string, std::string>;

// The services around the game, with values of the test.
class OnlineParams : public testing::Test {
protected:
    OnlineParams() {
        Serve("DatabaseManager", "ExsitRemoteConfig", firebase_,
              [](const std::string* text) { return Value(text != nullptr); });
        Serve("DatabaseManager", "GetRemoteConfigString", firebase_, Text);
        // std::stoi throws on a text that doesn't begin with a number, so whole-number parameters
        // need numeric texts in firebase_.
        Serve("DatabaseManager", "GetRemoteConfigInt", firebase_,
              [](const std::string* text) { return Value(text ? std::stoi(*text) : 0); });
        Serve(kPublisher, "getConfigValue", publisher_, Text);
        Serve(kPublisher, "getOptConfigValue", experiment_, Text);
        rapidjson::Document json;
        // SubType says how a value may be read: 0 as text, 1 as a whole number, 2 as a switch, 3
        // as a fraction and 4 as a table. Rows 1 and 5 share a name on purpose, and IsRead closes
        // row 3.
        json.Parse(R"([{"ID": 1, "Name": "count", "SubType": 1}, {"ID": 2, "Name": "switch", "SubType": 2},
                       {"ID": 3, "Name": "closed", "SubType": 1, "IsRead": 1}, {"ID": 4, "Name": "ratio", "SubType": 3},
                       {"ID": 5, "Name": "count", "SubType": 0}, {"ID": 6, "Name": "rows", "SubType": 4}])");
        params_->Clear();
        params_->LoadTblFunc(json, false);
    }
    ~OnlineParams() override {
        params_->Clear();
        // The registered answers refer to the maps of this fixture, so they must be gone before
        // the maps are.
        HostCalls::Get().Clear();
        ChannelInterface::SharedChannelInterface()->china_flag = false;
        UserInfo::SharedUserInfo()->is_dev_ = UserInfo::SharedUserInfo()->is_dev_online_params_ = false;
    }

    template <class Answer>
    static void Serve(const char* service, const char* method, const TextMap& values, Answer answer) {
        // `values` is held by reference and `answer` by copy. A name that isn't in the map reaches
        // `answer` as null, and each answer turns that into its own default.
        HostCalls::Get().Register(service, method, [&values, answer](const auto& arguments) {
            const auto found = values.find(arguments[0].AsText());
            return answer(found == values.end() ? nullptr : &found->second);
        });
    }
    static Value Text(const std::string* text) { return Value(text ? *text : std::string()); }

    static constexpr const char* kPublisher = "com/orvane/tessmoor/bridge/sdk/ostrel/OstrelRemoteConfig";
    TextMap firebase_, publisher_, experiment_;
    OnlineParamTbl* params_ = OnlineParamTbl::SharedOnlineParamTbl();
};

// Both services hold "count", and 7 from Firebase wins over 8; the other names are found at the
// publisher. A fraction is read as far as it goes, so "1.5x" gives 1.5.
TEST_F(OnlineParams, TheFirstServiceThatHoldsAValueAnswers) {
    firebase_ = {{"count", "7"}};
    publisher_ = {{"count", "8"}, {"switch", "true"}, {"ratio", "1.5x"}, {"closed", "9"}};
    EXPECT_EQ(params_->GetOnlineParamInt(1), 7);
    EXPECT_TRUE(params_->GetOnlineParamBool(2));
    EXPECT_EQ(params_->GetOnlineParamFloat(4), 1.5f);
    EXPECT_FALSE(params_->CheckOnlineParam(6, OnlineParamTable));

    publisher_["switch"] = "1";
    EXPECT_FALSE(params_->GetOnlineParamBool(2)) << "only \"true\" is";
    EXPECT_FALSE(params_->CheckOnlineParam(3, OnlineParamInt)) << "closed to reading";
    // Row 5 has the name "count" too, for which Firebase holds 7, but its SubType makes it a text.
    EXPECT_EQ(params_->GetOnlineParamInt(5), 0) << "a text is no number";
    EXPECT_EQ(params_->GetOnlineParamInt(77), 0) << "not in the catalogue";
    EXPECT_EQ(params_->online_param_with_name("count")->id(), 5) << "the later row of a name";
}

TEST_F(OnlineParams, EachChannelHasItsServices) {
    using Names = std::vector<std::string>;
    EXPECT_EQ(params_->GetOnlineValueStrategy()->GetToolsNames(), (Names{"Firebase", "Brisle"}));
    // The services were picked at the first call, so the new flag has no effect until Clear drops
    // that choice.
    ChannelInterface::SharedChannelInterface()->china_flag = true;
    EXPECT_EQ(params_->GetOnlineValueStrategy()->GetToolsCount(), 2) << "chosen once";
    params_->Clear();
    EXPECT_EQ(params_->GetOnlineValueStrategy()->GetToolsNames(), Names{"Brisle"});
}

TEST_F(OnlineParams, TablesTakeTheirOverridesFromTheExperiments) {
    const char* rows = R"([{"ID": 1, "Type": 0, "Value": 7}])";
    // The same rows under the publisher's plain values change nothing, because overrides are read
    // through getOptConfigValue.
    publisher_ = {{"constant_tbl_online", rows}};
    ConstantTbl constants;
    rapidjson::Document json;
    json.Parse(R"([{"ID": 1, "Type": 0, "Value": 5}])");
    constants.LoadTblFunc(json, false);
    EXPECT_FALSE(constants.ReplaceOnlineParam());

    // The name ending in "_dev" is looked up only with the developer flags set, and then its 7
    // replaces the 5.
    experiment_ = {{"constant_tbl_online_dev", rows}};
    EXPECT_FALSE(constants.ReplaceOnlineParam()) << "developers alone see it";
    UserInfo::SharedUserInfo()->is_dev_ = UserInfo::SharedUserInfo()->is_dev_online_params_ = true;
    EXPECT_TRUE(constants.ReplaceOnlineParam());
    EXPECT_EQ(constants.constant_value(1), 7);
}

TEST_F(OnlineParams, OverridesPickPlayersByTheirCountry) {
    GrowthAreaTbl* areas = GrowthAreaTbl::SharedGrowthAreaTbl();
    rapidjson::Document json;
    // Row 40 has no LevelConfigGroupType and is dropped, so "de" leads to area 44 with group 2.
    json.Parse(R"([{"ID": 40, "AreaCode": "de"}, {"ID": 44, "AreaCode": "de", "LevelConfigGroupType": 2},
                   {"ID": 50, "AreaCode": "cn", "LevelConfigGroupType": 3, "RevenueGroupType": 9}])");
    areas->LoadTblFunc(json, false);
    EXPECT_EQ(areas->areas().size(), 2u) << "one row lacks its group";
    EXPECT_EQ(areas->GetAreaFromCode("cn")->revenue_group_type(), 9);

    UserInfo::SharedUserInfo()->is_dev_ = true;
    // "de" meets both conditions, area 44 and group 2. "cn" is area 50 with group 3 and meets
    // neither, and "xx" has no area at all.
    for (const auto& [country, applies] : {std::pair{"de", true}, {"cn", false}, {"xx", false}}) {
        UserInfo::SharedUserInfo()->dev_area_code_ = country;
        rapidjson::Document row;
        row.Parse(R"({"AreasCodeIds": "{44}", "AreasGroupType": "{2}"})");
        EXPECT_EQ(StaticData::CheckOnlineParamCondition(row), applies) << country;
    }
    // The destructor leaves the country and the areas alone, so they are reset here.
    UserInfo::SharedUserInfo()->dev_area_code_.clear();
    areas->Clear();
}

}  // namespace
