/*
 * Turns chat codes into pictures and texts, and stored name ids into names. A code is a fixed mark
 * followed by a number; NumberAfter checks both, and the functions for faces and phrases build on
 * its result, so whatever fails the check is treated as plain text.
 */
#include "Implementary/Data/Dynamic/GameGuild/GuildWords.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/GameGuild/Avatars.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Shared/Tools/UtilsRecord.h"

namespace GuildWords {

namespace {

constexpr std::string_view kFace = "///guild_face_", kPhrase = "///guild_chat_content_";
constexpr EStringId kFirstPhrase = 600090, kGuildName = 600088;

bool IsNumber(std::string_view text) {
    // Signs and spaces fail too, so "-1" isn't a number here.
    return !text.empty() && std::ranges::all_of(text, [](char sign) { return sign >= '0' && sign <= '9'; });
}

// The number that follows `mark` in `content`; -1 unless it's one of the `count` numbers from `first` on.
int NumberAfter(std::string_view mark, const std::string& content, int first, int count) {
    if (!content.starts_with(mark) || !IsNumber(content.substr(mark.size()))) return -1;
    const int number = Utils::ToInt(content.substr(mark.size()));
    // With 8 faces from 1 on, "///guild_face_8" gives 8, while "///guild_face_9" gives -1.
    return number >= first && number < first + count ? number : -1;
}

}  // namespace

std::string Face(int number) { return std::string(kFace) + std::to_string(number); }
std::string Phrase(int number) { return std::string(kPhrase) + std::to_string(number); }

// Faces count from 1, so 0 is free to mean none and replaces the -1.
int FaceIn(const std::string& content) { return std::max(NumberAfter(kFace, content, 1, kFaces), 0); }
bool HasFace(const std::string& content) { return FaceIn(content) > 0; }

std::string Shown(const std::string& content) {
    const int phrase = NumberAfter(kPhrase, content, 0, kPhrases);
    // Phrase 0 is valid, hence the test for a negative number. "///guild_chat_content_3" shows
    // text 600093.
    return phrase < 0 ? content : Texts().str(kFirstPhrase + phrase);
}

int FacePicture(int face) {
    constexpr int kBeforeFirst = 132000;
    // Face 3 has picture 132003.
    return kBeforeFirst + face;
}

std::string NameOf(const std::string& stored, const std::string& fallback) {
    if (!IsNumber(stored)) return fallback;
    const int name = Utils::ToInt(stored);
    const bool is_preset = name >= Avatars::kFirstName && name <= Avatars::kLastName;
    // A number outside the preset names shows the first preset name, not the fallback.
    return Texts().str(is_preset ? name : Avatars::kFirstName);
}

std::string GuildName(const std::string& team_id) { return Texts().sign_str(kGuildName, team_id, "^"); }

}  // namespace GuildWords
