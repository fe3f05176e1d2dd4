/*
 * Turns one row of the static share table into what the player sees and posts: texts and pictures
 * are looked up by id when asked for, and the subject's name comes from a data id that the caller
 * supplies. The row isn't owned and is used without a check, so it must not be null and must
 * outlive the object.
 */
#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemInfo.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Player/SocialSharedTbl.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/base/Files.h"

int SocialSharedItemInfo::GetType() const { return row_->type(); }
int SocialSharedItemInfo::GetDataType() const { return row_->data_type(); }
std::string SocialSharedItemInfo::GetTitle() const { return Texts().str(row_->title_id()); }
std::string SocialSharedItemInfo::GetDescribe() const { return Texts().str(row_->describe_id()); }
std::string SocialSharedItemInfo::GetLink() const { return row_->link(); }

bool SocialSharedItemInfo::Fits(int data_type, int data_id) const {
    // A row without data ids fits any of them if the type matches; with 3 and 5 listed, 5 fits and
    // 4 doesn't.
    return row_->data_type() == data_type &&
           (row_->data_ids().empty() || Utils::ExistVectorElement(row_->data_ids(), data_id));
}

std::string SocialSharedItemInfo::GetImageRes() const {
    const StaticRes* picture = FindRes(row_->image_id());
    return picture ? Files::Get().FullPath(picture->file()) : "";
}

std::string SocialSharedItemInfo::GetContent(int data_id) const {
    constexpr int kText = 1, kPicture = 2, kPhoto = 3;
    // Pictures and photos ignore the data id; a type other than these three gives an empty text.
    if (row_->type() == kPicture || row_->type() == kPhoto) return GetImageRes();
    if (row_->type() != kText) return "";
    // The name is left empty when the row lists no data ids, even if the caller passes one.
    return Texts().sign_str(row_->content_id(), row_->data_ids().empty() ? "" : NameOf(data_id));
}

std::string SocialSharedItemInfo::NameOf(int data_id) const {
    switch (row_->data_type()) {
        case kShareChapter: {
            const ChapterInfo* chapter = PlayerLists::GetChapterList()->chapter(data_id);
            return chapter ? chapter->GetChapterName() : "";
        }
        case kShareActivity:
        case kSharePhoto: {
            const ActivityInfo* event = Events().activity(data_id);
            return event ? event->GetActivityName() : "";
        }
        case kShareStreak:
        case kSharePlayerLevel:
            // Here the data id is itself the amount, so its digits serve as the name.
            return std::to_string(data_id);
        default:
            return "";
    }
}
