// A table with a file for each language. It holds the rows of one language at a time.
#pragma once

#include "Implementary/Data/Static/Core/LanguesTbl.h"
#include "Implementary/Data/Static/Core/RowTable.h"

template <class RowType>
class LangueTable : public RowTable<RowType> {
public:
    using TableLoader::Load;
    // Loads the file that the language's row names, or `path` if players can't choose the language. Does
    // nothing if the table holds this language already.
    bool Load(const std::string& path, int langue) {
        if (langue == langue_) return true;
        Clear();
        langue_ = langue;  // set before loading: LoadTblFunc calls langue()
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

    // Reads the file of `language`, even if it's the current one. A language that players can't choose
    // changes nothing.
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
