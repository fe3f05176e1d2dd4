// Completes the photos of all chapters, or empties them, so that every chip must be won again.
#pragma once

namespace DevPhotos {

void UnlockAll();
void LockAll();

}  // namespace DevPhotos
