// The game's tables as their files stand, and what is wrong with them. The game itself lives with most such
// faults: it shows nothing, or a level can't be won, and nobody knows why.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "Implementary/Data/Static/Core/Cells.h"
#include "engine/base/Json.h"

class TableLoader;

class Content {
public:
    // Every table that "data/config.json" names, by the name of its class.
    Content();

    using Rows = std::map<int, const Json*>;
    const std::map<std::string, Rows>& Tables() const { return tables_; }
    const Rows& Table(const std::string& name) const;
    bool Has(const std::string& table, int id) const { return Table(table).contains(id); }
    // The row's cells; values of kind None for a missing one.
    const Json& Row(const std::string& table, int id) const;

    // Lists of any depth as one, numbers as a list of one; empty for other texts.
    static IntList Numbers(const Json& cell);

    // Names the row's file and line.
    void Fault(const std::string& table, int id, const char* format, ...)
        __attribute__((format(printf, 4, 5)));
    // The same for a value of another file.
    void Fault(const Json& value, const char* format, ...) __attribute__((format(printf, 3, 4)));
    const std::vector<std::string>& faults() const { return faults_; }

private:
    void Load(TableLoader& loader, const std::string& table, const std::string& file);

    std::map<std::string, Rows> tables_;
    std::map<std::string, std::shared_ptr<const JsonFile>> files_;
    std::vector<std::string> faults_;
};

void CheckReferences(Content& content);
void CheckFiles(Content& content);
void CheckLayouts(Content& content);
void CheckLists(Content& content);
void CheckKitchen(Content& content);
void CheckLevels(Content& content);
void CheckEvents(Content& content);
void CheckCalendar(Content& content);
void CheckLuck(Content& content);
void CheckProfile(Content& content);
void CheckGrowth(Content& content);
void CheckProducts(Content& content);
void CheckLanguages(Content& content);
void CheckStart(Content& content);  // what the first launch relies on

// What runs in the eight weeks from that day ("2027-01-01"), a line a day; in brackets what doesn't in the
// last restaurant. Reads the tables that are loaded.
void PrintCalendar(const char* first_day);

// All of them.
std::vector<std::string> CheckContent();
