// Chooses the coefficients that adapt levels and rewards to this player.
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Growth/LabelInfo.h"
#include "Implementary/Data/Dynamic/Growth/LabelList.h"
#include "Implementary/Data/Dynamic/Growth/SampleInfo.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Growth/GrowthAreaTbl.h"
#include "Implementary/Data/Static/Growth/GrowthLabelTbl.h"
#include "Implementary/Data/Static/Growth/LevelKTbl.h"
#include "Implementary/Data/Static/Growth/RewardKTbl.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"

namespace {

// Gathers what both coefficient tables are searched by. iOS is tested before the channel, so
// Amazon counts only off iOS, and whatever is left goes as Google Play. If the area code has no
// row, or the revenue sample has no label, those fields keep the initial values of Segment.
Segment CurSegment() {
    Segment segment{.platform = Platform().IsIOS()            ? Segment::kAppStore
                                : Channel().IsAmazonChannel() ? Segment::kAmazon
                                                              : Segment::kGooglePlay,
                    .device = Platform().IsDevicePad(),
                    .attribution = GrowthLabels().attribution_label_id_};
    const std::string code = UserInfo::SharedUserInfo()->GetUserAreaCode();
    if (const GrowthArea* area = GrowthAreaTbl::SharedGrowthAreaTbl()->GetAreaFromCode(code)) {
        segment.area_group = area->level_config_group_type();
        segment.area_id = area->id();
    }
    const SampleInfo* revenue = GrowthSamples().GetRevenueSample();
    const LabelInfo* label = revenue ? revenue->GetCurLabel() : nullptr;
    if (label && label->growth_label()) segment.revenue_label = label->growth_label()->label_id();
    return segment;
}

}  // namespace

// The revenue sample must exist, but it needn't have a label yet: the table is then searched
// without one. CheckCurRewardK is stricter and wants the label too.
void GrowthReports::CheckCurLevelK() {
    if (!GrowthSamples().GetRevenueSample()) return;
    const LevelK* row = LevelKTbl::SharedLevelKTbl()->FindLevelK(CurSegment());
    if (!row) return;
    cur_level_k_ = row;
    UserInfo::SharedUserInfo()->WriteDevLogInfo("cur_level_k", row->name());
}

void GrowthReports::CheckCurRewardK() {
    const Segment s = CurSegment();
    ChapterInfo* chapter = PlayerLists::GetChapterList()->GetCurProgressChapter();
    LevelInfo* level = chapter ? chapter->GetProgressLevel() : nullptr;
    // A null chapter gives a null level, so this one test also makes sure that the chapter can be
    // used below. A label id of 0 counts as no label.
    if (s.revenue_label == 0 || !level) return;
    const MapInfo* map = chapter->GetMapInfo();
    // Coins, gems and props are read at the moment of the call, so the same level can get another
    // row later. A chapter without a map counts as 0 coins.
    const RewardK* row = RewardKTbl::SharedRewardKTbl()->FindRewardK(
        s, chapter->GetChapterId(), level->static_level()->level_id(), map ? map->GetMapCoin() : 0,
        Wallet().gem(), PlayerLists::GetFunctionPropList()->GetMainPropsLeftNum());
    if (!row) return;
    cur_reward_k_ = row;
    UserInfo::SharedUserInfo()->WriteDevLogInfo("cur_reward_k", row->name());
}

// The label is only a signal and isn't passed on: CurSegment reads the current label from the
// revenue sample again. The sample must therefore hold the new label before this is called. Labels
// of other samples change neither coefficient.
void GrowthReports::SetUserCurLabel(LabelInfo* label) {
    if (!label || !label->growth_label() || label->growth_label()->sample_id() != GrowthSample::kRevenue)
        return;
    if (!UserInfo::SharedUserInfo()->is_game_initialized_) return;
    CheckCurLevelK();
    CheckCurRewardK();
}
