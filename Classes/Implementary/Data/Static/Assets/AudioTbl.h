// The table of sounds and tunes: the name and file of each, and whether it loops.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class AudioRow final : public Row<AudioRow> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, name, "Name");
    COLUMN(std::string, file, "File");  // without folder and ending
    COLUMN(int, play_type, "PlayType");
    COLUMN(OnUnlessSet, is_loop, "Loop");

public:
    enum EPlayType { kMusic = 0, kEffect = 1 };
    std::string GetFullFilePath() const { return "sound/ios/" + file() + ".mp3"; }
};

class AudioTbl final : public RowTable<AudioRow> {
public:
    AudioTbl() : RowTable({.tag = "AudioTbl"}) {}
    static AudioTbl* SharedAudioTbl();

    const AudioRow* audio(EAudioId id) const { return id == -1 ? nullptr : Find(id); }
    const auto& audios() const { return rows(); }
};
