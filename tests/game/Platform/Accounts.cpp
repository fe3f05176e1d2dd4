/*
 * Checks which account and archive the game works with, how archive values from the cloud get
 * their types, and how long a platform callback lives. The account tests write the fields of the
 * shared AuthManager directly and then ask it for the resulting ids, in one case across a restart.
 * The archive test lets a fake cloud answer a pending request. The callback test needs neither
 * accounts nor cloud and feeds raw texts to a bound function.
 */
#include "Platform/AuthManager.h"
#include "Platform/PlatformCallbackManager.h"
#include "Platform/StorageInterface.h"
#include "tests/game/SaveRecords/RecordFixture.h"

namespace {

class BoundAccounts : public RecordFixture {
protected:
    // One test goes on using this reference after Restart(), which relies on the manager staying
    // the same object.
    AuthManager& accounts_ = *AuthManager::SharedAuthManager();
};

TEST_F(BoundAccounts, AConfirmedBindingBecomesTheAccountAndOutlivesTheGame) {
    accounts_.ostrel_user_id_ = "u1";
    accounts_.bound_social_type_ = {"facebook", "google"};
    accounts_.temp_user_id_ = "u2";
    accounts_.temp_bind_social_info_ = {"qq", "q7", 3};
    // Confirming makes the temporary user the current one and keeps u1 as the last. The socials of
    // u1 are dropped, because they belong to another user.
    accounts_.SetSaveSocailInfo();
    EXPECT_EQ(accounts_.GetLastOstrelUserID(), "u1");
    Restart();
    EXPECT_EQ(accounts_.GetUIDArchiveID(), "u2-3");
    EXPECT_EQ(accounts_.GetBoundSocials(), "qq");

    // This time the temporary user equals the current one, so the new social is added to the list
    // instead of replacing it.
    accounts_.temp_user_id_ = "u2";
    accounts_.temp_bind_social_info_ = {"wechat", "w7", 3};
    accounts_.SetSaveSocailInfo();
    EXPECT_EQ(accounts_.GetBoundSocials(), "qq|wechat") << "either leads to the same account";
}

TEST_F(BoundAccounts, OnlyADevelopersTestAccountWithANameTakesThePlayersPlace) {
    accounts_.ostrel_user_id_ = "u1";
    // A name of blanks counts as no name, so the test archive 9 is ignored as well. A blank inside
    // a name is kept.
    UserInfo::SharedUserInfo()->test_storage_user_id_ = "  ";
    UserInfo::SharedUserInfo()->test_archive_id_ = 9;
    EXPECT_EQ(accounts_.GetUIDArchiveID(), "u1-0");
    UserInfo::SharedUserInfo()->test_storage_user_id_ = "12 34";
    EXPECT_EQ(accounts_.GetUIDArchiveID(), "12 34-9");
}

// The cloud answers every value as a text.
TEST_F(BoundAccounts, AnArchivesValuesTakeTheKindOfTheirRecords) {
    Value::Map archive;
    StorageInterface::SharedStorageInterface()->GetArchive(
        "1", "u1", {}, [&](bool, const Value::Map& records, double) { archive = records; });
    // The request must be pending before it can be answered. A text that does not fit its record
    // gives that kind's zero value, as "x" gives 0 and "True" gives false, "C12" is kept as text,
    // and a key without a record is left out.
    cloud_.AnswerTo(
        "GetArchive",
        {{"is_success", true},
         {"vm", Value::Map{
                    {"g", "12"}, {"gc", "C12"}, {"f", "True"}, {"s", "x"}, {"i", "12"}, {"nobody's", "1"}}}});
    EXPECT_EQ(Value(archive),
              Value(Value::Map{{"g", 12}, {"gc", "C12"}, {"f", false}, {"s", 0}, {"i", "12"}}));
}

TEST(PlatformCallbackManager, AnAnswerRunsItsFunctionOnceUnlessItPromisesMore) {
    std::string heard;
    const int id = PlatformCallbackManager::BindCallback(
        [&](const Value::Map& answer) { heard += answer.at("step").AsText(); });
    // The empty text and the list do not use up the binding. The first object asks to keep it, the
    // second is read despite the text behind it and ends it, so the third finds no function: "12".
    for (const char* json : {"", "[]", R"({"step": "1", "__callback_fixed__": true})",
                             R"({"step": "2"} rest)", R"({"step": "3"})"})
        PlatformCallbackManager::RunCallback(id, std::string(json));
    EXPECT_EQ(heard, "12");
}

}  // namespace
