// The language that the player plays in. Its folder is searched first, for pictures and layouts with words.
#pragma once

#include <string>

class Language {
public:
    // A language's type is the platform's number for it. Its id in records and tables is the type + 1.
    enum ELangueType { ELangueType_None = -1, ELangueType_English = 0, ELangueType_Chinese = 1 };

    // Takes the stored choice, else the device's language if the game has it, else English.
    void ReadLangue();
    void SaveLangue();
    int GetCurLangue() const { return cur_langue_id_ - 1; }
    bool IsCurLangueNull() const { return cur_langue_id_ == 0; }
    std::string GetCurLangueString() const;
    bool IsCurLangueWithBlock() const;  // blanks separate its words
    bool IsLangueJoin(int type) const;  // the game has it, and players may choose it
    bool ChangeLangue(int type);
    std::string GetCurLangueLogo() const;
    static int GetDeviceLangue();

    // --- The language's folder
    std::string GetLangueFilePath(int type) const;
    void AddLangueFilePath(int type);
    bool RemoveLangueFilePath(int type);

    int cur_langue_id_ = 0;
};
