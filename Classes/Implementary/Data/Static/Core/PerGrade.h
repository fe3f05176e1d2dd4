// A value for each grade of a level. There are three grades at the most, so nothing is allocated: the level
// table has thousands of these lists. Further entries are dropped.
#pragma once

#include <algorithm>
#include <array>
#include <vector>

#include "Implementary/Data/Static/Core/Cells.h"

template <class T>
class PerGrade {
public:
    PerGrade() = default;
    PerGrade(const std::vector<T>& list) { assign(list.begin(), list.end()); }
    operator std::vector<T>() const { return {begin(), end()}; }

    template <class Iterator>
    void assign(Iterator first, Iterator last) {
        resize(static_cast<size_t>(last - first));
        std::copy_n(first, size_, values_.begin());
    }
    void resize(size_t size) { size_ = std::min(size, values_.size()); }

    size_t size() const { return size_; }
    bool empty() const { return size_ == 0; }
    const T* begin() const { return values_.data(); }
    const T* end() const { return values_.data() + size_; }
    const T& operator[](size_t grade) const { return values_[grade]; }
    T& operator[](size_t grade) { return values_[grade]; }
    bool operator==(const PerGrade& other) const {
        return std::equal(begin(), end(), other.begin(), other.end());
    }

private:
    std::array<T, 3> values_{};
    size_t size_ = 0;
};

template <class T>
bool ReadCell(const rapidjson::Value& cell, PerGrade<T>& value) {
    std::vector<T> list;
    const bool good = ReadCell(cell, list);
    value = list;
    return good;
}
