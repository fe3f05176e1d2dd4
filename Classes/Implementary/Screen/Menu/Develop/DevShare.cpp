/*
 * Writes the text to a file first and then shares that file by its path, so a failed write shares
 * nothing.
 */
#include "Implementary/Screen/Menu/Develop/DevShare.h"

#include <algorithm>

#include "Platform/QORNativeShareController.h"
#include "engine/base/Files.h"

void ShareAsFile(std::string name, const std::string& text) {
    std::ranges::replace(name, '/', '_');
    if (text.empty() || !Files::Get().Write(name, text)) return;
    QORNativeShareController::ShareFile({{"filepath", Files::Get().WritablePath() + name}}, {});
}
