/*
 * Converts between avatar names such as "avatar7" and their numbers, and finds the picture for a
 * number in the channel's own row. Empty names count as the first avatar, and names that fit no
 * number get the first picture.
 */
#include "Implementary/Data/Dynamic/GameGuild/Avatars.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/UtilsRecord.h"

namespace Avatars {

namespace {

constexpr std::string_view kStem = "avatar";

struct Pictures {
    int first, numbers;  // the numbers 0 and 1 share the first picture
};
Pictures OfChannel() { return Channel().IsChinaChannel() ? Pictures{130000, 81} : Pictures{130100, 95}; }

}  // namespace

std::string NameOf(int head) { return std::string(kStem) + std::to_string(head); }
std::string OrFirst(const std::string& avatar) { return avatar.empty() ? NameOf(1) : avatar; }

int HeadOf(const std::string& avatar) {
    const std::string name = OrFirst(avatar);
    return name.find(kStem) == name.npos ? 0 : Utils::ToInt(name.substr(kStem.size()));
}

int NumberOf(const std::string& avatar) {
    const int number = HeadOf(avatar), beyond = OfChannel().numbers;
    // Building the name again rejects other spellings, such as "avatar07".
    return number >= 0 && number < beyond && NameOf(number) == OrFirst(avatar) ? number : beyond;
}

const StaticRes* PictureOf(const std::string& avatar) {
    const auto [first, numbers] = OfChannel();
    const int number = NumberOf(avatar);
    // On the China channel "avatar5" gives 130004, while "avatar0", "avatar1" and unknown names
    // give 130000.
    return FindRes(number == numbers ? first : first + std::max(number - 1, 0));
}

}  // namespace Avatars
