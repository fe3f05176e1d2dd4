// All photos of the chapters complete, or with every chip to be won again.
#pragma once

namespace DevPhotos {

void UnlockAll();
void LockAll();

}  // namespace DevPhotos
