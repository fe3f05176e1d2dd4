/*
 * Makes simulated players look like real ones by drawing from the avatar constants and the static
 * head and frame tables. Names are drawn without repeats through a set that the caller keeps
 * between calls. Heads and frames are drawn independently, so two rivals can share one.
 */
#include "Implementary/Data/Dynamic/System/Rank/RivalIdentities.h"

#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/GameGuild/Avatars.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Rank/RankingInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/StaticHeadFrameTbl.h"
#include "Implementary/Data/Static/Core/StaticHeadTbl.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Random.h"

namespace RivalIdentities {

namespace {

using Avatars::kFirstName, Avatars::kLastName;

constexpr int kPlainHeads = 14;  // heads with higher ids have to be won
constexpr int kFramedPercent = 60;

int OneOf(const IntList& choices) {
    return choices[Random::Get().Int(0, static_cast<int>(choices.size()) - 1)];
}

// True if `head` is the prize of a contest that runs now: opponents must not wear it yet.
bool IsBeingCompetedFor(const StaticHead& head) {
    // Only heads with obtain type 1 are looked up: just for them is obtain_way() taken as the id
    // of an event.
    const ActivityInfo* event = head.obtain_type() == 1 ? Events().activity(head.obtain_way()) : nullptr;
    return event && event->IsAlive() && event->Is(ActivityKinds::kRanks);
}

}  // namespace

int GetRandomUserNameID(std::set<int>& taken) {
    // Takes the player's own name out of the draw. It stays in the caller's set afterwards.
    taken.insert(Utils::ToInt(Guilds().CurrentUserName()));
    IntList free;
    for (int name = kFirstName; name <= kLastName; ++name)
        if (!taken.contains(name)) free.push_back(name);
    // The fallback draws from the whole range, so it can repeat a name or give the player's own.
    return free.empty() ? Random::Get().Int(kFirstName, kLastName) : *taken.insert(OneOf(free)).first;
}

int GetRandomUserHeadIcon(int rank_level) {
    IntList plain, won;
    for (const auto& [id, head] : StaticHeadTbl::SharedStaticHeadTbl()->static_heads())
        if (head->is_open() && !IsBeingCompetedFor(*head))
            (id <= kPlainHeads ? plain : won).push_back(head->icon_id());
    // With just one kind of head available, the weights don't matter. Past this point neither list
    // is empty, which OneOf() needs.
    if (plain.empty() || won.empty())
        return plain.empty() && won.empty() ? 0 : OneOf(plain.empty() ? won : plain);

    IntLists weights;
    Constants().constant_value_vector(ConstantId::kRankGroupWeights, weights);
    const int for_won = EntryOr0(EntryOr0(weights, rank_level), 0),
              for_plain = EntryOr0(EntryOr0(weights, rank_level), 1);
    // Weights of 30 for won and 70 for plain heads draw from 1 to 100, and 1 to 30 gives a won
    // one. Testing for_won first avoids a draw from 1 to 0 when both weights are 0; the head is
    // then plain.
    return OneOf(for_won > 0 && Random::Get().Int(1, for_won + std::max(for_plain, 0)) <= for_won ? won
                                                                                                  : plain);
}

int GetRandomUserHeadFrameIcon() {
    IntList frames;
    for (const auto& [id, frame] : StaticHeadFrameTbl::SharedStaticHeadFrameTbl()->static_head_frames())
        if (frame->is_open()) frames.push_back(id);
    // Draws of 0 to 59 give a frame, 60 to 100 none.
    return frames.empty() || Random::Get().Int(0, 100) >= kFramedPercent ? RankingInfo::kNoFrame
                                                                         : OneOf(frames);
}

}  // namespace RivalIdentities
