// JSON files that people write: layouts, figures, particles. Comments and trailing commas are fine, and each
// value knows its line, so that a complaint names the place.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

class JsonFile;

class Json {
public:
    enum class Kind : uint8_t { None, Bool, Number, Text, List, Map };

    Kind GetKind() const { return kind_; }
    bool IsNumber() const { return kind_ == Kind::Number; }
    bool IsText() const { return kind_ == Kind::Text; }
    bool IsList() const { return kind_ == Kind::List; }
    bool IsMap() const { return kind_ == Kind::Map; }
    explicit operator bool() const { return kind_ != Kind::None; }  // there is a value

    // These return `otherwise` if the value is missing or of another kind.
    bool Bool(bool otherwise = false) const { return kind_ == Kind::Bool ? number_ != 0 : otherwise; }
    float Float(float otherwise = 0) const;
    int Int(int otherwise = 0) const;
    std::string Text(std::string_view otherwise = {}) const {
        return std::string(kind_ == Kind::Text ? text_ : otherwise);
    }
    std::string_view View() const { return text_; }  // the text, or empty; lives as long as the JsonFile
    Vec2 Point(Vec2 otherwise = {}) const;           // [x, y], or one number for both
    Color GetColor(Color otherwise = {}) const;      // "#5c2e1a", "#5c2e1a80", [92, 46, 26] or with alpha
    bool ReadColor(Color& color) const;              // like GetColor; false when this is no colour

    // The values of a list, or of a map in the order of the file. A missing key or index answers a value of
    // kind None.
    const std::vector<Json>& Items() const { return items_; }
    size_t Size() const { return items_.size(); }
    std::string_view Key() const { return key_; }  // the value's key in its map
    const Json& operator[](std::string_view key) const;
    const Json& operator[](size_t index) const;

    // Copies with a change, for files that build on one another. Keep the JsonFile of every part alive, and
    // the memory of `key` and `text`.
    Json WithKey(std::string_view key) const;
    Json WithText(std::string_view text) const;
    Json WithItems(std::vector<Json> items) const;

    std::string Place() const;  // "file:line"
    // Logs "file:line: ..." as a fault.
    void Complain(const char* format, ...) const __attribute__((format(printf, 2, 3)));

private:
    friend class JsonFile;
    friend struct JsonBuilder;
    Kind kind_ = Kind::None;
    int line_ = 0;
    double number_ = 0;
    std::string_view key_, text_;
    std::vector<Json> items_;
    const JsonFile* file_ = nullptr;
};

// Owns the values of one file.
class JsonFile {
public:
    // Null, with a log line, if the file is missing or broken.
    static std::shared_ptr<const JsonFile> Read(const std::string& file);
    static std::shared_ptr<const JsonFile> Parse(std::string bytes, const std::string& name);

    const Json& Root() const { return root_; }
    const std::string& Name() const { return name_; }

private:
    std::string name_, bytes_;
    Json root_;
};
