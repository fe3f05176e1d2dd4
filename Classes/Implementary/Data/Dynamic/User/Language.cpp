/*
 * Picks the game's language and switches its texts and search path. Language types count from 0,
 * while the current id and the rows of the language table count from 1, which leaves 0 for a
 * language not yet chosen. ReadLangue takes the saved id, then the device's language, then
 * English; ChangeLangue moves a running game to another enabled language.
 */
#include "Implementary/Data/Dynamic/User/Language.h"

#include "Core/Names/RecordIds.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Core/LanguesTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Files.h"

namespace {

// Indexed by language type. Type 20 is no language.
struct Name {
    const char *name, *code;
    bool has_blanks = true;
};
// The position is the type, and saved ids are built from it. An entry put in the middle would turn
// a player's saved choice into another language.
const Name kNames[] = {{"ENGLISH", "en"},
                       {"CHINESE", "zh", false},
                       {"FRENCH", "fr"},
                       {"ITALIAN", "it"},
                       {"GERMAN", "de"},
                       {"SPANISH", "es"},
                       {"DUTCH", "nl"},
                       {"RUSSIAN", "ru"},
                       {"KOREAN", "ko", false},
                       {"JAPANESE", "ja", false},
                       {"HUNGARIAN", "hu"},
                       {"PORTUGUESE", "pt"},
                       {"ARABIC", "ar"},
                       {"NORWEGIAN", "nb"},
                       {"POLISH", "pl"},
                       {"TURKISH", "tr"},
                       {"UKRAINIAN", "uk"},
                       {"ROMANIAN", "ro"},
                       {"BULGARIAN", "bg"},
                       {"ZH_HANT", "zh-Hant", false},
                       {"", ""},
                       {"THAI", "th"}};

// Type 2, French, is row 3.
const Langue* RowOf(int type) { return LanguesTbl::SharedLanguesTbl()->langue(type + 1); }

const Name* NameOf(int type) {
    return type >= 0 && type < static_cast<int>(std::size(kNames)) ? &kNames[type] : nullptr;
}

}  // namespace

// Codes must match in full: "zh-Hant" gives 19, while "en-US" matches nothing and ends as English.
// An empty code also gives English.
int Language::GetDeviceLangue() {
    const std::string code = PlatformInterface::SharedPlatformInterface()->GetSystemLanguage();
    for (size_t type = 0; type < std::size(kNames); ++type)
        if (!code.empty() && code == kNames[type].code) return static_cast<int>(type);
    return ELangueType_English;
}

void Language::ReadLangue() {
    // The present id is the default, so a missing record leaves it as it is.
    cur_langue_id_ =
        GameRecordManager::SharedGameRecordManager()->GetIntRecord(RecordId::kLangue, cur_langue_id_);
    if (cur_langue_id_ < 0) cur_langue_id_ = 0;
    if (!IsCurLangueNull()) return;
    // The device's language isn't saved here, so the next run can follow a changed device setting.
    // The fallback to English below is saved and stays.
    if (const int device = GetDeviceLangue(); IsLangueJoin(device)) {
        cur_langue_id_ = device + 1;
        return;
    }
    cur_langue_id_ = ELangueType_English + 1;
    SaveLangue();
}

void Language::SaveLangue() {
    GameRecordManager::SharedGameRecordManager()->SetIntRecord(RecordId::kLangue, cur_langue_id_);
}

std::string Language::GetCurLangueString() const {
    const Name* name = NameOf(GetCurLangue());
    return name ? name->name : "";
}

bool Language::IsCurLangueWithBlock() const {
    const Name* name = NameOf(GetCurLangue());
    // An unknown type is treated as a language with blanks.
    return !name || name->has_blanks;
}

bool Language::IsLangueJoin(int type) const {
    const Langue* row = RowOf(type);
    return row && row->is_enabled();
}

std::string Language::GetLangueFilePath(int type) const {
    const Langue* row = RowOf(type);
    return row ? row->res() : "language/en";
}

bool Language::ChangeLangue(int type) {
    if (!IsLangueJoin(type)) return false;
    // The old path has to go before the id changes, since GetCurLangue would otherwise name the
    // new language. A language that isn't enabled was turned away above, with nothing changed.
    if (!IsCurLangueNull()) RemoveLangueFilePath(GetCurLangue());
    cur_langue_id_ = type + 1;
    SaveLangue();
    GameStringTbl::SharedGameStringTbl()->ChangeLangue(type);
    AddLangueFilePath(type);
    return true;
}

void Language::AddLangueFilePath(int type) { Files::Get().AddSearchPath(GetLangueFilePath(type), true); }
bool Language::RemoveLangueFilePath(int type) {
    return Files::Get().RemoveSearchPath(GetLangueFilePath(type));
}

std::string Language::GetCurLangueLogo() const {
    // The id is already a row number, so nothing is added here.
    const Langue* row = LanguesTbl::SharedLanguesTbl()->langue(cur_langue_id_);
    return row ? row->logo() : "language/en/logo.png";
}
