// One thing that the player can share.
#pragma once

#include <string>

#include "engine/base/Object.h"

class SocialSharedItem;

// What a share is about; its data id says which one, or how much.
enum ESocialSharedDataType {
    kShareChapter = 1,
    kShareActivity,
    kSharePlayerLevel,
    kShareGame,
    kShareStreak,
    kSharePhoto,  // the data id is a chapter's, but NameOf() takes it for an event's
    kShareStreakQuestion,
    kShareColouring,
    kShareLostLevel,
    kShareWonLevel,
    kShareForReward,
    kSharePhotoOnPc
};

class SocialSharedItemInfo : public Object {
public:
    explicit SocialSharedItemInfo(const SocialSharedItem* row) : row_(row) {}
    const SocialSharedItem* static_social_shared_item() const { return row_; }

    int GetType() const;
    int GetDataType() const;
    bool Fits(int data_type, int data_id) const;
    std::string GetTitle() const;
    std::string GetDescribe() const;
    std::string GetLink() const;
    std::string GetImageRes() const;            // a full path; empty: it has no picture
    std::string GetContent(int data_id) const;  // what is posted: a text, or the picture's path

    int share_count = 0;  // stored, but nothing raises it

private:
    std::string NameOf(int data_id) const;

    const SocialSharedItem* row_;
};
