// An event's texts and pictures.
#include <algorithm>

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Shared/Tools/UtilsNumber.h"

using namespace ActivityKinds;

namespace {

// Turns an event's row and progress into the pictures and texts that stand for it. Boxes of ranked
// events, goods events and multiple parties come from the fixed lists below, those of other
// parties from the row's "ResIds". The getters for the current box ask GetCurProgressOverIndex()
// first and choose by its answer, where -1 needs its own fallback picture. Text getters choose a
// string id by kind and fill in names or numbers; a kind without a text gets an empty string.
constexpr EStringId kFirstGoodsName = 13018, kLevelsTip = 60003, kLevelsReward = 60013,
                    kGoodsDescription = 80001, kFastCookingDetail = 80002, kGoodsTip = 80004,
                    kGoodsDetail = 80084, kFirstRankStage = 100003, kLongCollectTip = 100130,
                    kPartyOver = 120003, kAllRewardsWon = 326009;

// Boxes by objective; the last box serves all further objectives.
const IntList kChefBoxes = {20192, 20193, 20194, 20195, 20113}, kContestBoxes = {20110, 20111, 20112, 20113},
              kGoodsBoxes = {20093, 20094, 20095}, kMultiplePartyBoxes = {20128, 20129, 20130},
              kMultiplePartyOpenBoxes = {20131, 20132, 20133};
constexpr int kPartyBox = 20123;

// Places in the "ResIds" of a party.
constexpr EActivityResIndex kPhoto = 0, kBox = 11, kOpenBox = 12, kLastBox = 13, kLastOpenBox = 14,
                            kBranchBox = 29, kBranchOpenBox = 30;

// An index outside `boxes`, such as -1, takes the last box.
const StaticRes* BoxOf(const IntList& boxes, int index) {
    // With kGoodsBoxes, index 1 finds 20094, while 3 and -1 both find 20095. `boxes` must not be
    // empty, because back() needs an element.
    return FindRes(index >= 0 && index < static_cast<int>(boxes.size()) ? boxes[index] : boxes.back());
}

std::string Fraction(int part, int whole) { return std::to_string(part) + "/" + std::to_string(whole); }

}  // namespace

// --- Pictures

const StaticRes* ActivityInfo::GetIconRes() const { return FindRes(row_->icon_id()); }
const StaticRes* ActivityInfo::GetElementRes() const { return FindRes(row_->element_res_id()); }
const StaticRes* ActivityInfo::GetBranchRewardBoxRes() const { return SheetRes(kBranchBox); }
const StaticRes* ActivityInfo::GetBranchRewardBoxOpenRes() const { return SheetRes(kBranchOpenBox); }

const StaticRes* ActivityInfo::SheetRes(EActivityResIndex index) const {
    return FindRes(row_->get_activity_ui_res(index));
}

const StaticRes* ActivityInfo::GetRewardBoxRes(int index) const {
    // -1 must be caught here, since BoxOf() would answer it with the last box.
    if (index == -1) return nullptr;
    // Index 0 gives 20192 for kRankChef and 20110 for the others; from index 4 on, both lists end
    // in 20113.
    if (Is(kCommonRanks)) return BoxOf(Is(kRankChef) ? kChefBoxes : kContestBoxes, index);
    if (Is(kPlainGoods)) return BoxOf(kGoodsBoxes, index);
    if (Is(kMultipleParty)) return BoxOf(kMultiplePartyBoxes, index);
    if (!IsParty()) return nullptr;
    // Only the last reward has a picture of its own: place 0 for photo parties, place 13 for other
    // parties. Earlier rewards share place 11.
    return SheetRes(index != GetLastRewardIndex() ? kBox : Is(kPhotoParties) ? kPhoto : kLastBox);
}

const StaticRes* ActivityInfo::GetRewardBoxOpenRes(int index) const {
    // Indexes other than 1 and 2 become 0, so -1 gives 20131 here and not the last box.
    if (Is(kMultipleParty)) return BoxOf(kMultiplePartyOpenBoxes, index == 1 || index == 2 ? index : 0);
    return IsParty() ? SheetRes(index == GetLastRewardIndex() ? kLastOpenBox : kOpenBox) : nullptr;
}

const StaticRes* ActivityInfo::GetCurRewardBoxRes() const {
    const int reached = GetCurProgressOverIndex();
    if (Is(kMultipleParty)) return BoxOf(kMultiplePartyBoxes, reached);
    // Passing -1 gives events that are neither parties nor plain goods the last goods box, 20095.
    if (!IsParty()) return BoxOf(kGoodsBoxes, Is(kPlainGoods) ? reached : -1);
    // A branch gift that can be taken goes before the box of the main objectives.
    if (CanGetBranchPartySubChapterGift()) return GetBranchRewardBoxRes();
    // GetRewardBoxRes(-1) would return nullptr, so -1 goes on to the fallback pictures below.
    if (reached != -1) return GetRewardBoxRes(reached);
    return Is(kPhotoParties) ? SheetRes(kPhoto) : FindRes(kPartyBox);
}

const StaticRes* ActivityInfo::GetCurRewardBoxOpenRes() const {
    if (!Is(kMultipleParty)) return nullptr;
    const int reached = GetCurProgressOverIndex();
    // -1 is handled here because GetRewardBoxOpenRes(-1) would give 20131; this way it gives the
    // last open box, 20133.
    return reached == -1 ? BoxOf(kMultiplePartyOpenBoxes, -1) : GetRewardBoxOpenRes(reached);
}

// --- The objective

std::string ActivityInfo::GetActivityName() const { return Texts().str(row_->activity_string_id()); }

std::string ActivityInfo::GetObjectiveName() const {
    const int goods = row_->goods();
    if (Is(kTennisPK) || goods < ActivitySubType::kCombos || goods > ActivitySubType::kDrinks) return "";
    // kCombos takes string 13018 and the next goods value 13019, so the strings must keep the
    // order of the ActivitySubType values.
    return Texts().str(kFirstGoodsName + goods - ActivitySubType::kCombos);
}

std::string ActivityInfo::GetObjectiveTips(const std::string& sign) const {
    if (Is(kLevels)) return Texts().sign_str(kLevelsTip, GetLastObjective());
    if (Is({kPropLevels, kDrinkMaster, kParties})) return Texts().str(row_->activity_tips_id());
    if (Is({kPlainGoods, kCommonRanks})) return Texts().sign_str(kGoodsTip, GetObjectiveName());
    // Only this kind uses `sign`; the others ignore it.
    if (Is(kLongCollects))
        return Texts().sign_str(kLongCollectTip, Texts().str(row_->activity_tips_id()), sign);
    return "";
}

std::string ActivityInfo::GetObjectiveDesc(int stage) const {
    if (Is(kPlainGoods)) return Texts().sign_str(kGoodsDescription, GetObjectiveName());
    // The stages 0 to 3 of kRankChef use strings 100003 to 100006; other common ranks have a stage
    // 4 with 100007.
    if (!Is(kCommonRanks) || stage < 0 || stage > (Is(kRankChef) ? 3 : 4)) return "";
    return Texts().sign_str(kFirstRankStage + stage, GetObjectiveName(), "#1");
}

std::string ActivityInfo::GetObjectiveDetail() const {
    if (!Is(kPlainGoods)) return "";
    return Texts().sign_str(Is(kGoods) ? kGoodsDetail : kFastCookingDetail, GetObjectiveName());
}

// --- Rewards and progress

std::string ActivityInfo::GetCurRewardTips() const {
    if (!IsParty()) return Texts().sign_str(kLevelsReward, progress_);
    if (!IsCurProgressFinalFulfil())
        return Texts().str(IsTimeOut() ? TextId::kGiftOfOverParty : TextId::kPartyGoesOn);
    const bool goes_on = Is(kBigSingleParties) && !IsTimeOut();  // endless levels follow the party's last one
    return Texts().str(goes_on ? kAllRewardsWon : kPartyOver);
}

std::string ActivityInfo::GetCurRewardGemStr() const {
    return Utils::toStringFromIntForDigits(GetCurRewardGem(), 3);
}

std::string ActivityInfo::GetCurProgressStr() const {
    return Fraction(GetRealCurProgress(), GetTotalProgress());
}

std::string ActivityInfo::GetCurProgressStr(int index) const {
    // The index is checked before the row is read. A progress_ of 7 towards an objective of 10
    // gives "7/10".
    return index >= 0 && index < GetObjectiveSize() ? Fraction(progress_, row_->objective(index)) : "";
}

std::string ActivityInfo::GetCurProgressStrExt() const {
    return Fraction(GetCurStageCurProgress(), GetCurStageProgess());
}

int ActivityInfo::DialTarget() const {
    // The index stops at the last reward: if that is 4, a custom_data2_ of 6 still reads objective
    // 4.
    return row_->objective(std::min(custom_data2_, GetLastRewardIndex()));
}

std::string ActivityInfo::GetOvercomeDialProgressStr(bool ahead) const {
    return Fraction(row_->objective_cur_progress(progress_ + (ahead ? 1 : 0), ahead), DialTarget());
}

int ActivityInfo::GetOvercomeDialProgressPercent() const {
    // Multiplying before the integer division keeps the percentage from falling to 0: 7 of 30
    // gives 700 / 30 = 23, rounded down. A target of 0 gives 0 and avoids dividing by zero.
    return DialTarget() == 0 ? 0 : 100 * row_->objective_cur_progress(progress_, false) / DialTarget();
}

std::string ActivityInfo::GetChefRoadProgressStr() const {
    // The road counts one step more than there are objectives: with 9 objectives, a custom_data_
    // of 5 gives "5/10".
    return Fraction(custom_data_, GetObjectiveSize() + 1);
}

float ActivityInfo::GetChefRoadProgressPercent() const {
    // Uses the same extra step as the text, so 5 with 9 objectives gives 50. It also keeps the
    // divisor above zero when there are no objectives.
    return static_cast<float>(custom_data_) / static_cast<float>(GetObjectiveSize() + 1) * 100;
}
