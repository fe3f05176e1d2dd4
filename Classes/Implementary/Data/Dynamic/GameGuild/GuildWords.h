// How members speak: in faces and phrases, which travel as texts that every client knows, and under preset
// names, which travel as the ids of their texts.
#pragma once

#include <string>

#include "Core/Ids.h"

namespace GuildWords {

inline constexpr int kFaces = 8, kPhrases = 9;  // faces count from 1, phrases from 0
// kOpen and kByRequest tell how players join a guild.
inline constexpr EStringId kYou = 600065, kOpen = 600031, kByRequest = 600032;

std::string Face(int number);
std::string Phrase(int number);

// Other clients may send any number. A text with an unknown number counts as plain text.
int FaceIn(const std::string& content);  // 0: none
bool HasFace(const std::string& content);
std::string Shown(const std::string& content);  // the phrase's words, or the content itself
int FacePicture(int face);

// A stored name as players read it. `fallback` is for players without a name, or with one that isn't preset.
std::string NameOf(const std::string& stored, const std::string& fallback);
std::string GuildName(const std::string& team_id);

}  // namespace GuildWords
