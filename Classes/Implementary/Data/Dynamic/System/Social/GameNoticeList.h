// Announcements, and whether the player has seen them. Notices with the same three texts count as one if both
// are due. The title screen initialises the list, which reads its table again.
#pragma once

#include <string>
#include <vector>

#include "Core/Ids.h"
#include "Implementary/Data/Dynamic/Core/StoredList.h"

class StaticGameNotice;

struct GameNoticeInfo : Object {
    const StaticGameNotice* static_game_notice() const;

    int id = 0;
    bool is_seen = false;  // whoever sets it pays the reward and saves the list, in one Settings::Batch
    bool is_open = false;
    std::string start_date, end_date;
    EStringId title = 0, sub_title = 0, description = 0;
};

class GameNoticeList : public StoredList {
public:
    GameNoticeList();
    void ReadGameNotices();
    void SaveGameNotices();

    GameNoticeInfo* notice_info(int id) const;
    GameNoticeInfo* IsExistSameItem(const StaticGameNotice& row) const;
    GameNoticeInfo* GetSingleGameNotice() const;  // the first that is due
    bool IsExistGameNotice() const { return GetSingleGameNotice() != nullptr; }

    static bool IsMeetTime(const std::string& start, const std::string& end);  // dates as in StaticGameNotice
    static bool IsPurchaseInShop(const GameNoticeInfo& notice);
    static bool IsMeetLangue(const std::string& languages);

private:
    void Load() override;
    void Forget() override { notices_.clear(); }

    std::vector<Ref<GameNoticeInfo>> notices_;
};
