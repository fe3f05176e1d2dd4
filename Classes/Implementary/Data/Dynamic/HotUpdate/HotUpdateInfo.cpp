/*
 * Notes where an unzipped pack lies and puts its folder in front of the search paths.
 */
#include "Implementary/Data/Dynamic/HotUpdate/HotUpdateInfo.h"

#include "Platform/ASTController.h"
#include "engine/base/Files.h"

void HotUpdateInfo::Reset() {
    path_.clear();
    need_update_ = true;
}

void HotUpdateInfo::SaveFilePath(const std::string& dir) {
    if (dir.empty()) return;
    path_ = dir + "/" + row_->key + "/assets/";
    SetGameSearchPath(path_);
    need_update_ = false;
}

void HotUpdateInfo::SetGameSearchPath(const std::string& path) {
    // Removing the path first lets a repeated call move it to the front instead of adding it
    // twice.
    Files::Get().RemoveSearchPath(path);
    Files::Get().AddSearchPath(path, true);
    ASTController::SharedController()->AddSearchPaths();
}
