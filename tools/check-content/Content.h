// The game's tables as they stand in the files, and what is wrong with them. The game itself lives with most
// such faults: it shows nothing, or a level can't be won, and nobody knows why.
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
    // Reads all tables that "data/config.json" names. Tables() has them by the names of their classes.
    Content();

    using Rows = std::map<int, const Json*>;
    const std::map<std::string, Rows>& Tables() const { return tables_; }
    const Rows& Table(const std::string& name) const;
    bool Has(const std::string& table, int id) const { return Table(table).contains(id); }
    // A value of kind None if there is no such row.
    const Json& Row(const std::string& table, int id) const;

    // Joins nested lists into one. A number gives a list of one, other text an empty list.
    static IntList Numbers(const Json& cell);

    // Notes a fault, with the row's file and line.
    void Fault(const std::string& table, int id, const char* format, ...)
        __attribute__((format(printf, 4, 5)));
    // Notes a fault of a value in any file.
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
void CheckStart(Content& content);  // cities, records and a constant that code relies on

// Prints the events of the eight weeks from `first_day` ("2027-01-01") on, a line a day; in brackets those
// that don't run in the last restaurant. The tables must be loaded.
void PrintCalendar(const char* first_day);

// Runs all checks of the content, and returns the faults.
std::vector<std::string> CheckContent();
