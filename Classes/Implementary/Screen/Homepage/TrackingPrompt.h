// The title's question for the permission to track, on iOS: asked once for each player.
#pragma once

namespace TrackingPrompt {

bool CanShowATTMenu();
void CheckATTMenu();
void CollectAttStatus();

}  // namespace TrackingPrompt
