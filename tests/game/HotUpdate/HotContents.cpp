// The game fetches resource packs from the host's pack service and its servers.
#include <set>

#include "Core/Names/FeatureIds.h"
#include "Core/Names/RecordIds.h"
#include "Implementary/GameObject/HotUpdate/HotContentManager.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "host/delivery/Fetch.h"
#include "tests/game/HotUpdate/SlimGame.h"

namespace {

const std::string kData = "2_asset-pack-data_1", kGlobal = "2_asset-pack-global_1",
                  kGelato = "2_asset-pack-chapter5_1", kGrill = "2_asset-pack-chapter6_1",
                  kNoodles = "2_asset-pack-chapter8_1";

class HotContents : public SlimGame {
protected:
    // Done in the constructor, and the game is not started here, so a test can still tell the host
    // how to behave before the service is first called.
    HotContents() { Deliver("hot"); }

    // Starts the game, and waits for the packs that a start fetches and for those of city 2.
    bool Settle() {
        if (!Arrive()) return false;
        Hot().CheckMapHotContent(2, {}, {}, false);
        // HasHotContent tells whether a pack is still to be fetched, so a false answer is the one
        // to wait for.
        return Until([] { return !Hot().HasHotContent(kGlobal) && HasCity(2); });
    }
    static HotContentManager& Hot() { return *RuntimeManagers::SharedHotContentManager(); }
    // Makes a callback that adds its outcome to the notes under `who`. It appends instead of
    // overwriting, so being called twice shows up as "yes yes ".
    GameHotContent::Done Note(const std::string& who) {
        return [=, this](bool success) { notes[who] += success ? "yes " : "no "; };
    }

    std::map<std::string, std::string> notes;
};

TEST_F(HotContents, EachCallerHearsOnceAndOnlyOfItsOwnPack) {
    ASSERT_TRUE(Settle());
    ASSERT_TRUE(Script("answer DownloadResourceWithResName twice"));
    std::set<std::string> told_of;
    // True means that a fetch has begun and the callback will be told its end. Chapters 5 and 6
    // are fetched side by side, so a mixed-up answer would show in the notes or in `told_of`.
    ASSERT_TRUE(Hot().CheckChapterHotContent(
        5, Note("gelato"), [&](const std::string& pack, int) { told_of.insert(pack); }, false));
    ASSERT_TRUE(Hot().CheckChapterHotContent(6, Note("grill"), {}, false));
    // The pack is already on its way, so the request is turned down and its callback is not kept:
    // "again" must not appear in the notes.
    EXPECT_FALSE(Hot().CheckChapterHotContent(5, Note("again"), {}, false));
    ASSERT_TRUE(Until([&] { return notes.size() == 2; }));
    // Gives the doubled answers time to arrive before the notes are compared.
    Play(1);

    EXPECT_EQ(notes, (decltype(notes){{"gelato", "yes "}, {"grill", "yes "}}));
    EXPECT_EQ(told_of, std::set{kGelato});
    EXPECT_TRUE(Files::Get().FileExists("layout/kitchen_5.json"));
    EXPECT_NE(Records().GetStringRecord(RecordId::kHotContents).find(kGrill + "/assets/,1}"),
              std::string::npos);
    // Turned down again, but now because the pack is installed and nothing is left to fetch.
    EXPECT_FALSE(Hot().CheckChapterHotContent(5, Note("installed"), {}, false));
}

TEST_F(HotContents, AServiceThatFallsSilentFailsThePackAndANewTryWorks) {
    const std::string answer = "answer DownloadResourceWithResName ";
    ASSERT_TRUE(Settle());
    for (const char* silence : kSilences) {
        ASSERT_TRUE(Script(answer + silence));
        // The same pack is asked for in each round, so this succeeds only if the failure before
        // has freed it for a new try.
        ASSERT_TRUE(Hot().CheckChapterHotContent(5, Note(silence), {}, false)) << silence;
        OutwaitSilence();
        EXPECT_EQ(notes[silence], "no ");
        // On a slow machine the transfer may still run, and would end under the next `silence`.
        ASSERT_TRUE(Until([] { return !host::Fetch::AnyExists(); }));
    }
    // Late, but still within the patience. The wait that follows shows that the watch of a
    // finished pack adds no "no " to the "yes ".
    ASSERT_TRUE(Script(answer + "late 3"));
    ASSERT_TRUE(Hot().CheckChapterHotContent(5, Note("late"), {}, false));
    ASSERT_TRUE(Until([&] { return notes.contains("late"); }));
    OutwaitSilence();
    EXPECT_EQ(notes["late"], "yes ");
    EXPECT_TRUE(Hot().GetChapterHotContent(5)->IsCompleted());
}

TEST_F(HotContents, AServiceThatListsNothingIsExplained) {
    // Told to the host before the start, because the game asks for the list while it starts.
    ASSERT_EQ(TellHost("answer RemoteResources never"), "");
    ASSERT_TRUE(Arrive());
    EXPECT_TRUE(Script("tap Image_entrance\ntap Button_yes\nwait for \"Downloads are not available\""));
}

TEST_F(HotContents, AChainSkipsWhatIsInstalledJoinsWhatRunsAndAdmitsAFailure) {
    ASSERT_TRUE(Settle());
    // Every server answers with the grill, which is the wrong content for any other pack.
    ASSERT_TRUE(Script("server all wrong build/delivery/server/hot/" + kGrill + ".zip"));
    HotContentManager::Contents chain;
    // The data and global packs came with the start and are passed over. The gelato is already
    // running for the single request when the chain begins, and the grill is the one pack that the
    // servers' wrong answer happens to fit.
    for (const std::string& key : {kData, kGelato, kGlobal, kGrill})
        chain.emplace_back(Hot().GetGameHotContent(key));
    ASSERT_TRUE(Hot().CheckChapterHotContent(5, Note("single"), {}, false));
    ASSERT_TRUE(Hot().CheckHotContentArray(chain, Note("chain"), {}));
    ASSERT_TRUE(Until([&] { return notes.contains("chain"); }));
    // Both callers hear of the gelato's failure. The chain admits it, although its last pack
    // succeeded.
    EXPECT_EQ(notes["single"] + notes["chain"], "no no ");
    // A single entry, for the one transfer that failed, though two callers were waiting for it.
    EXPECT_EQ(reports[FeatureId::kHotContentDownloadError], "163=3 ;");
    EXPECT_TRUE(Hot().HasChapterHotContent(5));
    EXPECT_FALSE(std::filesystem::exists(disk / ("records/device/hot/" + kGelato)));
    // The grill is no longer outstanding, so the chain went on after the failure instead of
    // stopping at the gelato.
    EXPECT_FALSE(Hot().HasChapterHotContent(6));

    ASSERT_TRUE(Script("server all normal\nserver 1 cut 1000\nserver 2 down"));
    // Only the gelato is left for this run. With the first two servers spoilt, it has to come from
    // a later one.
    ASSERT_TRUE(Hot().CheckHotContentArray(chain, Note("second"), {}));
    ASSERT_TRUE(Until([&] { return notes.contains("second"); }));
    EXPECT_EQ(notes["second"], "yes ");
}

TEST_F(HotContents, TheFirstPacksTellHowTheyEndedAndComeAtTheNextTry) {
    ASSERT_EQ(TellHost("server all missing"), "");
    ASSERT_TRUE(Arrive());
    // The report marks the end of the first try, which the game makes by itself. Asking earlier
    // would meet packs that are still running.
    ASSERT_TRUE(Until([&] { return reports.contains(FeatureId::kGlobalDownload); }));
    ASSERT_TRUE(Hot().CheckInitialHotContents(Note("start")));
    ASSERT_TRUE(Until([&] { return !notes.empty(); }));

    ASSERT_TRUE(Script("server all normal"));
    ASSERT_TRUE(Hot().CheckInitialHotContents(Note("start")));
    ASSERT_TRUE(Until([] { return !Hot().HasHotContent(kGlobal); }));
    EXPECT_EQ(notes["start"], "no yes ");
    // One entry for each try: the one at the start and the second failed, the third worked.
    EXPECT_EQ(reports[FeatureId::kDataDownload], "152=0 ;152=0 ;152=1 ;");
    EXPECT_EQ(reports[FeatureId::kGlobalDownload], "152=0 ;152=0 ;152=1 ;");
    // Both packs are installed, so there is nothing left to begin and the callback is not used.
    EXPECT_FALSE(Hot().CheckInitialHotContents(Note("start")));
}

TEST_F(HotContents, AForcedPackFollowsTheFirstOnes) {
    ASSERT_TRUE(StartToMap([] {
        // Marks the noodles as forced in the static table while the game is starting, before it
        // decides which packs to fetch.
        StaticHotUpdateTbl::SharedStaticHotUpdateTbl()->static_hot_update().at(kNoodles)->is_force = true;
    }));
    ASSERT_TRUE(Until([&] { return reports.contains(FeatureId::kForcedDownload); }));
    EXPECT_EQ(reports[FeatureId::kGlobalDownload], "152=1 ;");
    EXPECT_FALSE(Hot().HasForceChapterHotContent(8) || Hot().HasChapterHotContent(8));
    // The pack of chapter 9 was not marked and is still to be fetched, so the force does not
    // spread to others.
    EXPECT_TRUE(Hot().HasChapterHotContent(9));
}

TEST_F(HotContents, AServiceThatDoesNotStartIsReportedAndExplained) {
    ASSERT_EQ(TellHost("answer InitHotUpdate fail 77"), "");
    ASSERT_TRUE(Arrive());
    // The 77 is the code that the host was told to fail with, passed on unchanged in the error
    // report.
    EXPECT_EQ(reports[FeatureId::kHotContentInit] + reports[FeatureId::kHotContentInitError],
              "151=0 ;163=77 ;");
    EXPECT_FALSE(HasCity(2));
    EXPECT_TRUE(Script(R"(tap Image_entrance
                          tap Button_yes
                          wait for "Downloads are not available right now. Please restart the game and try again."
                          called download 0 times)"));
}

TEST_F(HotContents, ASlowServiceStillDeliversInThisRun) {
    ASSERT_EQ(TellHost("answer InitHotUpdate late 30"), "");
    ASSERT_TRUE(StartToMap());
    // The map is reached before the service has answered, so no pack is known yet, not even the
    // first ones.
    ASSERT_FALSE(Hot().GetGameHotContent(kData));
    EXPECT_TRUE(Script("wait 20\nunzipped " + kGlobal));
    EXPECT_EQ(reports[FeatureId::kHotContentInitTime], "172=0 ;172=3 ;");
    // The list has arrived by now: the pack of city 3 is known and offered, though not fetched.
    EXPECT_TRUE(Hot().HasMapHotContent(3));
}

TEST_F(HotContents, APartyComesWhenThePlayerAgrees) {
    ASSERT_TRUE(Settle());
    Hot().CheckActivityHotContentWithMsg(kParty, Note("party"), {}, true);
    // The three calls were made while settling. The refusal adds none.
    ASSERT_TRUE(Script("tap Button_no\nwait 1\ncalled DownloadResourceWithResName 3 times"));
    Hot().CheckActivityHotContentWithMsg(kParty, Note("party"), {}, true);
    ASSERT_TRUE(Script("tap Button_yes"));
    ASSERT_TRUE(Until([&] { return !notes.empty(); }));
    // A single "yes ", so the refusal before was not reported to its callback as a failure.
    EXPECT_EQ(notes["party"], "yes ");
    EXPECT_TRUE(Files::Get().FileExists("scene/photo-bay.png"));
}

TEST_F(HotContents, ARunningPartyIsFetchedForAllButBeginners) {
    ASSERT_TRUE(Settle());
    BeginTheParty();
    Hot().CheckRunningActivityPack();
    // The party is running, but the player is still a beginner, so the check must not start its
    // pack. The same call does so after level 3 is reached.
    EXPECT_FALSE(Hot().GetActivityHotContent(kParty)->IsBusy());
    ReachLevel(3);
    Hot().CheckRunningActivityPack();
    ASSERT_TRUE(Until([&] { return reports.contains(FeatureId::kActivityDownload); }));
    EXPECT_EQ(reports[FeatureId::kActivityDownload], "45=1 49=3001 152=1 ;");
}

TEST_F(HotContents, TheServiceIsLeftAloneUnlessTheLiveTeamWantsIt) {
    ASSERT_EQ(TellHost("online 44 true"), "");
    ASSERT_TRUE(StartToMap());
    // With this setting switched on, the start does not even initialise the service, let alone ask
    // it for a pack.
    EXPECT_TRUE(Script("called InitHotUpdate 0 times\ncalled DownloadResourceWithResName 0 times"));
}

}  // namespace
