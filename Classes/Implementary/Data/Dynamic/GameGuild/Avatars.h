// How players are known to each other: by one of the preset names, and by an avatar, "avatar" and a number.
#pragma once

#include <string>

#include "Core/Ids.h"

class StaticRes;

namespace Avatars {

inline constexpr EStringId kFirstName = 600114, kLastName = 600348;

std::string NameOf(int head);
std::string OrFirst(const std::string& avatar);  // who hasn't chosen one wears the first
int HeadOf(const std::string& avatar);           // 0: it is no avatar's name

// --- Of other players, for whom each channel has a row of pictures
int NumberOf(const std::string& avatar);                // an unknown one: the first beyond the row
const StaticRes* PictureOf(const std::string& avatar);  // an unknown one: the first

}  // namespace Avatars
