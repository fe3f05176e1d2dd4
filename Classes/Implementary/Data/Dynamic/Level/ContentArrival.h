// Chapters and cities that the player's build doesn't hold yet: when they may be fetched, and whether they
// came.
#pragma once

#include <string>

// An announcement: "202403158012" says that 8012 comes on 15 March 2024.
class ContentDate {
public:
    ContentDate(const std::string& text, int id);  // `id`: the chapter or city that it should be about
    bool HasCome() const { return is_known_ && days_ <= 0; }
    int DaysToGo() const { return is_known_ && days_ > 0 ? days_ : 0; }

private:
    bool is_known_ = false;
    int days_ = 0;
};

// True: content comes in packs, from the store or the platform. Then its layouts tell whether it's installed.
bool ContentComesInPacks();
// Whether the layout's file is there. `kind` is "chapter" or "map", for the log like `caller`.
bool ContentLayoutExists(const char* tag, const char* caller, const char* kind, int id, int view_id);
