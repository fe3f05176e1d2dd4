/*
 * Reads, checks, rescues and rewrites the SQLite file behind the settings. AccessTo tells a
 * missing file from one that can't be read, and Read loads all values or reports why it can't. For
 * a damaged file, Salvage collects the rows that still answer, and Replace writes a complete new
 * file from such a map. Values keep their kind on the way in and out through BindValue and
 * ValueAt.
 */
#include "engine/base/SettingsFile.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <sys/stat.h>
#include <unistd.h>

#include <array>
#include <cerrno>
#include <cstdio>
#include <limits>

namespace settings_file {

namespace {

std::string TextAt(sqlite3_stmt* row, int column) {
    const void* text = sqlite3_column_blob(row, column);
    // Takes the length from SQLite, so zero bytes inside a text survive. An empty or NULL column
    // gives a null pointer and becomes an empty string.
    return {static_cast<const char*>(text),
            text ? static_cast<size_t>(sqlite3_column_bytes(row, column)) : 0};
}

Value ValueAt(sqlite3_stmt* row, int column) {
    switch (sqlite3_column_type(row, column)) {
        case SQLITE_INTEGER:
            return sqlite3_column_int(row, column);
        case SQLITE_FLOAT:
            return static_cast<float>(sqlite3_column_double(row, column));
        default:
            return TextAt(row, column);
    }
}

}  // namespace

bool Run(sqlite3* db, const char* sql) {
    return sqlite3_exec(db, sql, nullptr, nullptr, nullptr) == SQLITE_OK;
}

void BindValue(sqlite3_stmt* statement, int index, const Value& value) {
    switch (value.GetKind()) {
        case Value::Kind::Int:
            sqlite3_bind_int(statement, index, value.AsInt());
            return;
        case Value::Kind::Float:
            sqlite3_bind_double(statement, index, value.AsFloat());
            return;
        default:
            const std::string text = value.AsText();
            // SQLITE_TRANSIENT makes SQLite copy the bytes, since `text` ends with this block,
            // before the statement runs.
            sqlite3_bind_text(statement, index, text.data(), static_cast<int>(text.size()), SQLITE_TRANSIENT);
    }
}

// Reads the file to its end, because a path may open and still fail to read: a directory does, and
// so does a file on a bad disk. Only a path that doesn't exist counts as missing; other failures
// count as refused, so that the caller doesn't start a new store over an existing one.
Access AccessTo(const std::string& path) {
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return errno == ENOENT || errno == ENOTDIR ? Access::Missing : Access::Refused;
    std::array<char, 65536> bytes;
    ssize_t count;
    while ((count = read(file, bytes.data(), bytes.size())) > 0) continue;
    close(file);
    return count == 0 ? Access::Granted : Access::Refused;
}

Health Read(sqlite3* db, SettingsValues& values) {
    // Calls `take` for each row, and returns SQLite's last result.
    const auto select = [&](const char* sql, auto take) {
        sqlite3_stmt* rows = nullptr;
        int result = sqlite3_prepare_v2(db, sql, -1, &rows, nullptr);
        if (result == SQLITE_OK)
            while ((result = sqlite3_step(rows)) == SQLITE_ROW) take(rows);
        sqlite3_finalize(rows);
        // Keeps the basic code of an extended result: 267, a special case of SQLITE_CORRUPT,
        // becomes 11 and matches below.
        return result & 0xff;
    };
    bool sound = true;
    // The check stops at the first problem. A sound file answers the single row "ok"; if no row
    // comes at all, `result` decides.
    int result = select("PRAGMA quick_check(1)", [&](sqlite3_stmt* row) { sound = TextAt(row, 0) == "ok"; });
    if (sound && result == SQLITE_DONE)
        result = select("SELECT key, value FROM settings",
                        [&](sqlite3_stmt* row) { values[TextAt(row, 0)] = ValueAt(row, 1); });
    if (sound && result == SQLITE_DONE) return Health::Sound;
    // Drops rows read before the failure, so that a partial load isn't taken for the whole store.
    values.clear();
    // SQLITE_ERROR means that the table is missing: the file was emptied.
    const bool damaged =
        !sound || result == SQLITE_CORRUPT || result == SQLITE_NOTADB || result == SQLITE_ERROR;
    // Other results, such as a lock held by another process, say nothing about the contents. The
    // caller rebuilds the store only when it is damaged.
    return damaged ? Health::Damaged : Health::Unreachable;
}

// Opens read-only, so a missing file isn't created. It gives an empty map, as does a file that
// fails the check.
SettingsValues ReadFile(const std::string& path) {
    SettingsValues values;
    sqlite3* db = nullptr;
    if (sqlite3_open_v2(path.c_str(), &db, SQLITE_OPEN_READONLY, nullptr) == SQLITE_OK) Read(db, values);
    sqlite3_close(db);
    return values;
}

SettingsValues Salvage(const std::string& path, bool untouched) {
    SettingsValues values;
    sqlite3* db = nullptr;
    sqlite3_stmt* rows = nullptr;
    // An immutable file is read without locks and without its write-ahead log, so nothing beside
    // it is created or changed.
    const std::string name = untouched ? "file:" + path + "?immutable=1" : path;
    // Without a writable schema SQLite refuses a file that is shorter than its head says.
    if (sqlite3_open_v2(name.c_str(), &db, SQLITE_OPEN_READWRITE | SQLITE_OPEN_URI, nullptr) == SQLITE_OK &&
        Run(db, "PRAGMA writable_schema = ON") &&
        sqlite3_prepare_v2(db, "SELECT key, value, rowid FROM settings WHERE rowid > ?1 ORDER BY rowid", -1,
                           &rows, nullptr) == SQLITE_OK) {
        // Past a page that can't be read, the search goes on with the next row that can. A damaged file also
        // answers rows that weren't asked for, again and again: they count as unread.
        constexpr sqlite3_int64 kLastRow = std::numeric_limits<sqlite3_int64>::max();
        struct stat file {};
        // Limits the failed tries in a row, and grows with the file: 16000 bytes allow 1000 + 1000
        // = 2000. A file that stat can't find allows none.
        const int64_t most_misses = stat(path.c_str(), &file) == 0 ? 1000 + file.st_size / 16 : 0;
        sqlite3_int64 last = 0;
        // Each failed try moves `last` one row on. If row 7 was read and row 8 fails, `last` goes
        // from 7 to 8, and the next query starts at row 9.
        for (int64_t misses = 0; misses < most_misses && last < kLastRow; misses++, last++) {
            sqlite3_bind_int64(rows, 1, last);
            int result;
            // Accepts only rising row numbers, so rows that a damaged file repeats can't keep the
            // loop running forever.
            while ((result = sqlite3_step(rows)) == SQLITE_ROW && sqlite3_column_int64(rows, 2) > last) {
                values[TextAt(rows, 0)] = ValueAt(rows, 1);
                last = sqlite3_column_int64(rows, 2);
                misses = 0;
            }
            sqlite3_reset(rows);
            if (result == SQLITE_DONE) break;
        }
    }
    sqlite3_finalize(rows);
    sqlite3_close(db);
    return values;
}

// Builds the new file beside the old one and renames it at the end, so `path` names either the old
// file or the complete new one. That is why the new file needs no journal: one that fails halfway
// never takes the name.
bool Replace(const std::string& path, const SettingsValues& values) {
    const std::string fresh = path + ".new";
    // A leftover from an interrupted call would keep its old rights, since open applies the mode
    // only to a file it creates.
    unlink(fresh.c_str());
    // Only its owner may read the file, since it holds login tokens. SQLite gives its logs the same rights.
    close(open(fresh.c_str(), O_CREAT | O_WRONLY | O_CLOEXEC, S_IRUSR | S_IWUSR));
    sqlite3* db = nullptr;
    sqlite3_stmt* put = nullptr;
    bool done = sqlite3_open(fresh.c_str(), &db) == SQLITE_OK &&
                Run(db, "PRAGMA journal_mode = OFF; PRAGMA synchronous = FULL; BEGIN") && Run(db, kTable) &&
                sqlite3_prepare_v2(db, kPut, -1, &put, nullptr) == SQLITE_OK;
    for (auto value = values.begin(); done && value != values.end(); ++value) {
        BindValue(put, 1, value->first);
        BindValue(put, 2, value->second);
        done = sqlite3_step(put) == SQLITE_DONE;
        // A statement must be reset before it takes the next key and value.
        sqlite3_reset(put);
    }
    // Comes before the close, because SQLite won't close a connection that still has statements.
    sqlite3_finalize(put);
    done = done && Run(db, "COMMIT");
    sqlite3_close(db);
    return done && rename(fresh.c_str(), path.c_str()) == 0;
}

}  // namespace settings_file
