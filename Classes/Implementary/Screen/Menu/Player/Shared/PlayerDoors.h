// The calls by which the player's menus open other views.
#pragma once

#include "engine/base/Math.h"

class ChapterInfo;
class RewardInfo;

namespace PlayerDoors {

void Inbox();
void RewardPreview(const RewardInfo* reward, Vec2 world);
bool HavePhotosOrFetch();  // false: the player was told why not
void Photo(ChapterInfo& chapter);

}  // namespace PlayerDoors
