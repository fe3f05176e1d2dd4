// A value whose kind is known only at run time: arguments and answers of the host, JSON maps, event data.
#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <variant>
#include <vector>

class Value {
public:
    using List = std::vector<Value>;
    using Map = std::map<std::string, Value>;
    using IntMap = std::map<int, Value>;
    enum class Kind { None, Byte, Int, Unsigned, Float, Double, Bool, Text, List, Map, IntMap, Long };

    Value() = default;
    Value(uint8_t v) : data_(v) {}
    Value(int v) : data_(v) {}
    Value(unsigned v) : data_(v) {}
    Value(int64_t v) : data_(v) {}
    Value(float v) : data_(v) {}
    Value(double v) : data_(v) {}
    Value(bool v) : data_(v) {}
    Value(const char* v) : data_(std::string(v ? v : "")) {}
    Value(std::string v) : data_(std::move(v)) {}
    Value(List v);
    Value(Map v);
    Value(IntMap v);

    Kind GetKind() const { return static_cast<Kind>(data_.index()); }
    bool IsNone() const { return GetKind() == Kind::None; }

    // Conversions between numbers, truth and text; 0, false or empty where there is none.
    int AsInt() const;
    unsigned AsUnsigned() const;
    int64_t AsLong() const;
    float AsFloat() const { return static_cast<float>(AsDouble()); }
    double AsDouble() const;
    bool AsBool() const;
    std::string AsText() const;
    // Empty for a value of another kind.
    const List& AsList() const;
    const Map& AsMap() const;
    const IntMap& AsIntMap() const;

    // The entry of a map, or a value of kind None.
    const Value& operator[](const std::string& key) const;
    bool operator==(const Value& other) const;

private:
    // Copies share their containers, which nobody can change through a Value.
    std::variant<std::monostate, uint8_t, int, unsigned, float, double, bool, std::string,
                 std::shared_ptr<const List>, std::shared_ptr<const Map>, std::shared_ptr<const IntMap>,
                 int64_t>
        data_;
};
