// How players appear to each other: with a preset name, and with an avatar, stored as "avatar" and a number.
#pragma once

#include <string>

#include "Core/Ids.h"

class StaticRes;

namespace Avatars {

inline constexpr EStringId kFirstName = 600114, kLastName = 600348;

std::string NameOf(int head);
std::string OrFirst(const std::string& avatar);  // the first avatar for players who haven't chosen one
int HeadOf(const std::string& avatar);           // 0: `avatar` isn't an avatar's name

// --- Avatars of other players, for which each channel has a row of pictures
int NumberOf(const std::string& avatar);  // for an unknown avatar, the first number without a picture
const StaticRes* PictureOf(const std::string& avatar);  // for an unknown avatar, the first picture

}  // namespace Avatars
