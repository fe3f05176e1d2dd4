/*
 * Creates a frame object for each static row, then lays the stored flags over them. A change to
 * one frame comes back here through SaveHeadFrameInfo, which writes all frames into a single
 * record. The id is written before the frame's own fields, and reading takes it first to find the
 * frame.
 */
#include "Implementary/Data/Dynamic/Core/Player/HeadFrameList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadFrameInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/StaticHeadFrameTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsRecord.h"

REGISTER_BUILT(HeadFrameList)

void HeadFrameList::Initialize() {
    Clear();
    for (const auto& [id, row] : StaticHeadFrameTbl::SharedStaticHeadFrameTbl()->static_head_frames())
        frames_.Put(id, Make<HeadFrameInfo>(row.get()));
    // Runs after the map is filled. Rows with an unknown id are skipped, such as the leading -1 if
    // no frame has that id, and frames without a row keep the state from their constructor.
    const auto read = [this](RecordFields& fields) {
        if (HeadFrameInfo* frame = frames_.Find(fields.NextInt())) frame->Fields(fields);
    };
    RecordFields::ReadRows(Records().GetStringRecord(RecordId::kHeadFrames), read, kRowsBySemicolon);
}

void HeadFrameList::SaveHeadFrameInfo() {
    // Before Initialize or after Clear there are no frames, and saving then would replace the
    // stored rows with the first row alone.
    if (frames_.empty()) return;
    std::vector<std::string> rows{"{-1}"};  // the record's first row belongs to no frame
    for (const auto& entry : frames_)
        rows.push_back(RecordFields::Write(
            [&](RecordFields& fields) { entry.second->Fields(fields.AddInt(entry.first)); }));
    Records().SetStringRecord(RecordId::kHeadFrames, Utils::ToStringFromStringArray(rows, "[", "]", ";"));
}

// Names are built from the id, so "avatar12" finds the frame with id 12. Null if none matches.
HeadFrameInfo* HeadFrameList::head_frame_infos(const std::string& name) const {
    for (const auto& [id, frame] : frames_)
        if (frame->name() == name) return frame.get();
    return nullptr;
}

int HeadFrameList::GetHeadFrameNumPurchase() const {
    return static_cast<int>(
        std::ranges::count_if(frames_, [](const auto& entry) { return entry.second->IsPurchase(); }));
}

bool HeadFrameList::IsDressPurchase(int id) const {
    const HeadFrameInfo* frame = frames_.Find(id);
    return frame && frame->IsPurchase();
}

// An unknown id is ignored. Otherwise the frame saves the list itself, and nothing is reported, as
// the source is -1.
void HeadFrameList::SetHeadFramePurchase(int id) {
    if (HeadFrameInfo* frame = frames_.Find(id)) frame->SetHeadFramePurchase();
}

int HeadFrameList::GetOpenLevelLimit() { return ConstantValue(ConstantId::kDressUpLevel); }
