// The key-value store of everything that outlives the game. A write that returned survives a killed process;
// a Batch of writes is stored whole or not at all.
#pragma once

#include <memory>
#include <string>

class Settings {
public:
    static Settings& Get();

    Settings();
    ~Settings();
    // False, with a log line, if the file can't be opened: values then live in memory only, as before Open.
    bool Open(const std::string& path);
    void Close();

    // What is wrong with the opened store now. Values that couldn't be written wait for the next write.
    enum class Fault {
        None,
        Unwritable,  // new values would be gone at the next start
        Unreadable   // a store exists, but can't be read; its file stays as it is
    };
    Fault fault() const;

    bool GetBool(const std::string& key, bool fallback = false) const;
    int GetInt(const std::string& key, int fallback = 0) const;
    float GetFloat(const std::string& key, float fallback = 0) const;
    std::string GetText(const std::string& key, const std::string& fallback = {}) const;
    bool Has(const std::string& key) const;

    // These return false if the value isn't stored, as on a full disk; it still reads back in this run.
    bool SetBool(const std::string& key, bool value);
    bool SetInt(const std::string& key, int value);
    bool SetFloat(const std::string& key, float value);
    bool SetText(const std::string& key, const std::string& value);
    bool Delete(const std::string& key);

    // Writes made while a batch lives become one transaction, stored by Commit or at the end of the scope.
    class Batch {
    public:
        explicit Batch(Settings& settings = Settings::Get());
        ~Batch();
        bool Commit();

    private:
        Settings& settings_;
        bool open_ = true;
    };

private:
    struct Store;
    std::unique_ptr<Store> store_;
};
