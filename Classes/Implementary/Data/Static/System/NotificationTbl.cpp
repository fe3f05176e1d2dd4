/*
 * Turns a notification's row into the title and text to show. `text()` draws one index, looks up
 * both strings with it through the game's string table, and passes each through
 * `GetEmojiString()`, which fills in emoji and the caller's value.
 */
#include "Implementary/Data/Static/System/NotificationTbl.h"

#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Implementary/Data/Static/System/EmojiTbl.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/UtilsRecord.h"
#include "Shared/Tools/UtilsText.h"
#include "engine/base/Random.h"

SHARED_TABLE(NotificationTbl)

namespace {

// An index outside the list gives an empty string, so the -1 of `text_index()` and a title list
// shorter than the text list need no check by callers.
std::string TextAt(const IntList& ids, int index) {
    if (index < 0 || index >= static_cast<int>(ids.size())) return {};
    return GameStringTbl::SharedGameStringTbl()->str(ids[index]);
}

// Empty on Amazon, whose devices show no emoji, and for an unknown number.
std::string EmojiOf(int number) {
    const Emoji* emoji = ChannelInterface::SharedChannelInterface()->IsAmazonChannel()
                             ? nullptr
                             : EmojiTbl::SharedEmojiTbl()->emoji(number);
    return emoji ? emoji->emoji_str() : std::string();
}

}  // namespace

// On purpose: the first of several texts is never chosen.
int Notification::text_index() const {
    // No texts give -1 and a single one gives 0; four texts draw from 1 to 3.
    return text_size() < 2 ? text_size() - 1 : Random::Get().Int(1, text_size() - 1);
}

std::string Notification::title(int index) const { return TextAt(title_ids(), index); }
std::string Notification::content(int index) const { return TextAt(text_ids(), index); }

std::pair<std::string, std::string> Notification::text(const std::string& sign,
                                                       const std::string& value) const {
    // Drawn once for both strings, since a second draw could pair a title with another text.
    const int index = text_index();
    std::pair<std::string, std::string> texts{title(index), content(index)};
    GetEmojiString(texts.first, "", "");
    GetEmojiString(texts.second, sign, value);
    return texts;
}

void Notification::GetEmojiString(std::string& text, const std::string& sign, const std::string& value) {
    // A marker is '^' and two characters: in "Hi ^05!" `at` is 3, "05" is read and three
    // characters are replaced. The search goes on behind the inserted emoji. An unknown number
    // just removes the marker.
    for (size_t at = 0; (at = text.find('^', at)) != text.npos;) {
        const std::string emoji = EmojiOf(Utils::ToInt(text.substr(at + 1, 2)));
        text.replace(at, 3, emoji);
        at += emoji.size();
    }
    // Comes after the emoji, so a '^' inside `value` is not taken for a marker.
    if (!sign.empty())
        Utils::replaceSignString(text, sign.c_str(), value.c_str(), static_cast<int>(sign.size()));
}
