// Chapters and cities that the player's build doesn't hold yet: when they may be fetched, and whether they
// came.
#pragma once

#include <string>

// An announcement of content: "202403158012" says that chapter or city 8012 comes on 15 March 2024.
class ContentDate {
public:
    ContentDate(const std::string& text, int id);  // `id`: the chapter or city that `text` should announce
    bool HasCome() const { return is_known_ && days_ <= 0; }
    int DaysToGo() const { return is_known_ && days_ > 0 ? days_ : 0; }

private:
    bool is_known_ = false;
    int days_ = 0;
};

// True: content comes in packs from the store or the platform. ContentLayoutExists tells whether it's
// installed.
bool ContentComesInPacks();
// True: the file of the layout `view_id` exists. The other parameters are only for the log; `kind` is
// "chapter" or "map".
bool ContentLayoutExists(const char* tag, const char* caller, const char* kind, int id, int view_id);
