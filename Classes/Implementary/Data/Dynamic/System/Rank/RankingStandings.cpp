// Works out a ranking's standings, among simulated players or among real ones.
#include <algorithm>

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Rank/Ranking.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Core/StaticData.h"
#include "engine/base/Files.h"

namespace {

constexpr EStringId kOwnName = 30178, kNamelessPlayer = 30180;
constexpr int kPlacesAlwaysKept = 3;

// Counts from 0, so a place is this plus 1, and -1 turns into place 0, which means none.
int IndexOfUser(const Ranking::Standings& lines) {
    const auto user = std::ranges::find_if(lines, &RankingInfo::is_user);
    return user == lines.end() ? -1 : static_cast<int>(user - lines.begin());
}

// Among equal scores, the line that was ahead stays ahead.
void Sort(Ranking::Standings& lines) {
    // Negating the score puts the highest first. Lines fresh from LineOf all have rank 0, so ties
    // among them keep the order of the opponents.
    std::ranges::stable_sort(lines, {},
                             [](const RankingInfo& line) { return std::pair(-line.score, line.rank); });
}

// Equal scores don't share a place; each line gets its own.
void Number(Ranking::Standings& lines) {
    int place = 0;
    for (RankingInfo& line : lines) line.rank = ++place;
}

// The line points at the opponent and doesn't own it, so lines must be gone before the opponents
// are. The caller chooses the name: the one drawn for the opponent or the one in its row.
RankingInfo LineOf(const RankPlayerInfo& rival, std::string name) {
    RankingInfo line;
    line.score = rival.max_score;
    line.name = std::move(name);
    line.is_online = rival.IsOnline();
    line.head_icon = rival.head_icon;
    line.head_frame = rival.head_frame;
    line.player = &rival;
    return line;
}

}  // namespace

int Ranking::GetUserScore() const {
    const ActivityInfo* event = GetCurActivity();
    return event ? event->progress() : 0;
}

Ranking::Standings Ranking::RivalLines() const {
    Standings lines;
    for (const RankPlayerInfo* rival : Participants())
        lines.push_back(LineOf(*rival, Texts().str(rival->name_id)));
    return lines;
}

// The player stands behind all who have the same score.
void Ranking::ComputeStandings() {
    ranking_infos_ = RivalLines();
    // Without opponents the list stays empty and the player keeps the place last stored.
    if (ranking_infos_.empty()) return;
    Sort(ranking_infos_);
    RankingInfo user;
    user.is_user = true;
    user.score = GetUserScore();
    user.name = Texts().str(kOwnName);
    // The lines are sorted, so the first with a lower score is where the player belongs. With 90,
    // 60, 60 and 30, a player with 60 goes before the 30 and gets place 4. If nobody has less, the
    // player comes last.
    const auto beaten = std::ranges::find_if(
        ranking_infos_, [&](const RankingInfo& line) { return line.score < user.score; });
    ranking_infos_.insert(beaten, user);
    Number(ranking_infos_);
    for (RankingInfo& line : ranking_infos_) line.is_top = line.rank <= rules_.top_count;
    SetUserCurRanking(GetRankingUserInfoIndex() + 1);
}

void Ranking::CheckUserRanking() {
    // Asks for an id of its own, whereas PostActivityRankingInfos also accepts an event that is
    // merely of the right kind and in progress.
    if (activity_id_ != 0 && GetCurActivity()) ComputeStandings();
}

bool Ranking::PostActivityRankingInfos(const std::function<void(bool)>& done) {
    if (!GetCurActivity()) return false;
    ComputeStandings();
    // Runs before the function returns, and not at all if there is no event.
    if (done) done(true);
    return true;
}

const RankingInfo* Ranking::GetChefRankingInfo(int index, bool previous) const {
    const Standings& lines = previous ? prevenient_infos_ : ranking_infos_;
    // Points into the list, so it holds just until the list changes.
    return index >= 0 && index < static_cast<int>(lines.size()) ? &lines[index] : nullptr;
}

int Ranking::GetRankingUserInfoIndex() const { return IndexOfUser(ranking_infos_); }

// A player without points has a line but doesn't count as ranked.
bool Ranking::IsUserInRanking() const { return GetRankingUserInfo() && GetRankingUserInfo()->score > 0; }

void Ranking::SetUserCurRanking(int place) {
    // The place is part of the state record, so it is saved, but just when it differs: the
    // standings are computed far more often than it moves.
    if (std::exchange(user_cur_ranking_, place) != place) SaveRankStateInfo();
}

void Ranking::HandleFeaturSingleActivityRank(int activity) const {
    Growth().Report(FeatureId::kSingleActivityRank,
                    {{ParamId::kRanking, user_cur_ranking_}, {ParamId::kActivity, activity}});
}

// --- What menus have shown

int Ranking::GetUserCurRankingDisplayUpNum() const { return std::max(shown_ranking_ - user_cur_ranking_, 0); }

bool Ranking::IsUserRankChange(bool needs_score) const {
    const RankingInfo* user = GetRankingUserInfo();
    // A smaller rank is a better one. Before any place has been remembered the old rank is 0,
    // which is never greater, so the first standings don't count as a climb.
    return user && (!needs_score || prevenient_user_.score >= 1) && prevenient_user_.rank > user->rank;
}

bool Ranking::RefreshPrevenientUserRankInfo() {
    const RankingInfo* user = GetRankingUserInfo();
    // Only a new place is remembered; a new score at the same place leaves the old copy as it is.
    if (!user || user->rank <= 0 || user->rank == prevenient_user_.rank) return false;
    prevenient_user_ = *user;
    prevenient_user_.is_simulated = false;
    return true;
}

void Ranking::RefreshPrevenientRankInfo() {
    prevenient_infos_ = ranking_infos_;
    const int64_t place = prevenient_user_.rank;
    // Without a usable old place the plain copy stays.
    if (place <= 0 || place > GetRankingInfosSize()) return;
    // The player's present line goes first, or they would appear twice. Someone who has climbed
    // from place 4 to 2 is put back at index 3, and the renumbering moves those in between up by
    // one.
    std::erase_if(prevenient_infos_, [](const RankingInfo& line) { return line.is_user; });
    prevenient_infos_.insert(prevenient_infos_.begin() + place - 1, prevenient_user_);
    Number(prevenient_infos_);
}

int Ranking::GetPrevenientRankingUserInfoIndex() const { return IndexOfUser(prevenient_infos_); }

void Ranking::Test_RefreshTestRanklist() {
    constexpr int kIndex = 20;
    const int own = GetRankingUserInfoIndex();
    // The line after kIndex is needed too, as it supplies the place the player seems to come from.
    if (own < 0 || GetRankingInfosSize() < kIndex + 2) return;
    const auto take_place = [](RankingInfo line, const RankingInfo& of) {
        line.rank = of.rank, line.score = of.score, line.is_top = of.is_top;
        return line;
    };
    // Both are copied because the lines they come from are overwritten below.
    const RankingInfo user = ranking_infos_[own], other = ranking_infos_[kIndex];
    prevenient_user_ = take_place(user, ranking_infos_[kIndex + 1]);
    ranking_infos_[own] = take_place(other, user);
    ranking_infos_[kIndex] = take_place(user, other);
}

// --- Real players

void Ranking::PushRankingInfo(int top_count, int64_t score, int64_t index, int64_t total,
                              const std::string& id, const std::string& name) {
    RankingInfo line;
    line.player_id = id;
    line.score = score;
    // The index counts from the last place: of 10 lines, index 0 is place 10 and index 9 is place
    // 1. Inserting at the front then leaves the first place at the head of the list.
    line.rank = total - index;
    line.is_user = User().IsFirebaseUserID(id);
    line.name = !name.empty() ? name : Texts().str(line.is_user ? kOwnName : kNamelessPlayer);
    line.is_top = line.rank <= top_count;
    line.is_simulated = false;
    line.photo_path = GetActivityUserPhotoPath(id);
    if (line.is_user) {
        SetUserCurRanking(static_cast<int>(line.rank));
        // Equals the player's index once all lines are in, which FilterRankingInfosForUser relies
        // on.
        online_user_index_ = user_cur_ranking_ - 1;
    }
    ranking_infos_.insert(ranking_infos_.begin(), std::move(line));
}

// Keeps the first places, and a window of lines around the player: a third below, two thirds above.
void Ranking::FilterRankingInfosForUser(int top_count, int window) {
    const int size = GetRankingInfosSize();
    if (size <= top_count + window) return;
    // The player isn't among the lines, so there is nothing to centre on and the best lines are
    // kept.
    if (online_user_index_ < 0 || online_user_index_ >= size)
        return ranking_infos_.resize(top_count + window);
    // With 100 lines, a window of 30 and the player at index 50, end is 60 and start is 29.
    // Indexes 0 to 2 and 29 to 59 remain: 21 lines above the player and 9 below. The lines keep
    // their ranks, so the numbers jump at the gap.
    const int end = online_user_index_ + std::max(window / 3, 1);
    if (end < size - 1) ranking_infos_.resize(end);
    const int start = std::max(end - window - 1, kPlacesAlwaysKept);
    // For a player among the very first lines, start can lie at or past their own line, which must
    // not be cut.
    if (start < online_user_index_)
        ranking_infos_.erase(ranking_infos_.begin() + kPlacesAlwaysKept, ranking_infos_.begin() + start);
}

void Ranking::PostRankingInfosComplete(int total, int64_t below_score) {
    Standings fillers;
    // Only opponents under way, with points and below the given score qualify, so they can follow
    // the real players.
    for (const RankPlayerInfo* rival : players_)
        if (rival->IsRunning() && rival->HasScore() && rival->max_score < below_score)
            fillers.push_back(LineOf(*rival, rival->GetPlayerName()));
    Sort(fillers);
    // Places go on from the player's: after place 40 come 41 and 42. The list stops growing at
    // total.
    int place = user_cur_ranking_;
    for (RankingInfo& line : fillers) {
        line.rank = ++place;
        if (GetRankingInfosSize() < total) ranking_infos_.push_back(line);
    }
}

// The id comes from a server, and must not lead out of the folder.
std::string Ranking::GetActivityUserPhotoPath(const std::string& id) {
    // std::isalnum needs a value that fits an unsigned char, and the limit of 128 keeps out
    // letters that a locale might add. Dots and slashes fail the test, so such an id gives an
    // empty path.
    const auto is_plain = [](unsigned char sign) {
        return sign < 128 && (std::isalnum(sign) || sign == '-' || sign == '_');
    };
    if (id.empty() || !std::ranges::all_of(id, is_plain)) return "";
    const std::string folder = Files::Get().WritablePath() + "FBPlayerPhoto/";
    StaticData::CreateDirectory(folder);
    return folder + id + ".png";
}
