// What an answer of the server, or a text in JSON, holds: values by place or by name.
//
//     int64_t end = data.number(2);
//     for (Row item : data.row(3)) …
//
// What is absent, past the end or of another kind gives the default, never an exception. A row only looks at the
// answer: keep numbers and texts, not rows.
#pragma once

#include <algorithm>
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/Value.h"

class Row {
public:
    Row() = default;
    Row(const engine::Value& value) : m_value(&value) {}
    Row(engine::Value&&) = delete;

    // An integer or its decimal text. `At` is a place from 0 on, or a name.
    template <class At>
    int64_t number(At at, int64_t otherwise = 0) const {
        return row(at).asNumber(otherwise);
    }
    // The same for an `int`. It is held so far within its bounds that two can be added up, whatever a broken answer
    // tells. People and moments need all 64 bits.
    template <class At>
    int integer(At at, int otherwise = 0) const {
        return row(at).asInteger(otherwise);
    }
    template <class At>
    double real(At at, double otherwise = 0) const {
        return row(at).asReal(otherwise);
    }
    template <class At>
    std::string text(At at, const std::string& otherwise = {}) const {
        return row(at).asText(otherwise);
    }
    Row row(int place) const { return place < 0 ? Row() : Row((*m_value)[place]); }
    Row row(std::string_view name) const { return (*m_value)[name]; }

    // The value itself, for rows whose elements are plain: `for (Row id : ids) add(id.asNumber());`
    int64_t asNumber(int64_t otherwise = 0) const;
    int asInteger(int otherwise = 0) const {
        return static_cast<int>(std::clamp<int64_t>(asNumber(otherwise), -kLargestInteger, kLargestInteger));
    }
    double asReal(double otherwise = 0) const;
    std::string asText(const std::string& otherwise = {}) const;

    bool isThere() const { return !m_value->empty(); }
    bool isList() const { return m_value->isList(); }
    bool isMap() const { return m_value->isMap(); }
    int size() const { return static_cast<int>(m_value->size()); }

    // The elements of a list.
    class Iterator {
    public:
        explicit Iterator(const engine::Value* at) : m_at(at) {}
        Row operator*() const { return *m_at; }
        Iterator& operator++() { return ++m_at, *this; }
        bool operator==(const Iterator&) const = default;

    private:
        const engine::Value* m_at;
    };
    Iterator begin() const { return Iterator(m_value->list().data()); }
    Iterator end() const { return Iterator(m_value->list().data() + m_value->list().size()); }

    const engine::Value& value() const { return *m_value; }

private:
    static constexpr int64_t kLargestInteger = 1'000'000'000;
    static const engine::Value& nothing();

    const engine::Value* m_value = &nothing();
};
