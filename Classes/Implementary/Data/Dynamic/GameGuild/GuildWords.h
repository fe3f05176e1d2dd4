// The faces and phrases of the guild chat, which are sent as codes such as "///guild_face_3", and the names
// of members, which are sent as ids of preset texts.
#pragma once

#include <string>

#include "Core/Ids.h"

namespace GuildWords {

inline constexpr int kFaces = 8, kPhrases = 9;  // faces count from 1, phrases from 0
// kOpen and kByRequest tell how players join a guild.
inline constexpr EStringId kYou = 600065, kOpen = 600031, kByRequest = 600032;

std::string Face(int number);
std::string Phrase(int number);

// The code of an unknown face or phrase, which another client may send, counts as plain text.
int FaceIn(const std::string& content);  // 0: none
bool HasFace(const std::string& content);
std::string Shown(const std::string& content);  // the phrase's words, or the content itself
int FacePicture(int face);

// The name to show: `stored` is the id of a preset text. Returns `fallback` if `stored` isn't a number.
std::string NameOf(const std::string& stored, const std::string& fallback);
std::string GuildName(const std::string& team_id);

}  // namespace GuildWords
