// A table whose file belongs to a language: it holds the rows of one at a time.
#pragma once

#include "Implementary/Data/Static/Core/LanguesTbl.h"
#include "Implementary/Data/Static/Core/RowTable.h"

template <class RowType>
class LangueTable : public RowTable<RowType> {
public:
    using TableLoader::Load;
    // The language's row names the file; `path` is for a language without one. Does nothing when that
    // language's rows are there.
    bool Load(const std::string& path, int langue) {
        if (langue == langue_) return true;
        Clear();
        langue_ = langue;  // known while the files are read
        path_ = path;
        const bool loaded = this->LoadFiles(GetCurLangueFile(path, langue), path);
        if (!loaded) langue_ = 0;
        return loaded;
    }
    std::string GetCurLangueFile(const std::string& path, int langue) const {
        const Langue* row = LanguesTbl::SharedLanguesTbl()->enabled_langue(langue);
        return row ? (row->*file_)() : path;
    }
    void Clear() override {
        RowTable<RowType>::Clear();
        langue_ = 0;
    }

protected:
    using File = const std::string& (Langue::*)() const;
    LangueTable(TableSource source, File file) : RowTable<RowType>(std::move(source)), file_(file) {}

    // Reads anew, also for the same language. One that players can't choose changes nothing.
    void Change(int language) {
        const int id = language + 1;
        const Langue* row = LanguesTbl::SharedLanguesTbl()->enabled_langue(id);
        if (!row) return;
        Clear();
        Load((row->*file_)(), id);
    }
    void ReadAgain() {
        const int langue = langue_;
        Clear();
        Load(std::string(path_), langue);
    }
    const Langue* langue() const { return LanguesTbl::SharedLanguesTbl()->langue(langue_); }

private:
    File file_;
    int langue_ = 0;  // a row of LanguesTbl
    std::string path_;
};
