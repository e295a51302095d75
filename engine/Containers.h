// Text, array and dictionary as counted objects, for lists that mix kinds of objects: ask for the kind with `as<T>`.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/Ref.h"
#include "engine/Value.h"

namespace engine {

// The object as a T, or null when it is null or something else.
template <class T>
T* as(Ref* object) {
    return dynamic_cast<T*>(object);
}

class Text : public Ref {
public:
    explicit Text(std::string text = {}) : m_text(std::move(text)) {}
    const std::string& text() const { return m_text; }
    const char* c_str() const { return m_text.c_str(); }
    size_t length() const { return m_text.size(); }
    int number() const { return toInt(m_text); }
    int64_t number64() const { return toInt64(m_text); }
    float real() const { return toFloat(m_text); }
    bool flag() const { return toBool(m_text); }
    void setText(std::string text) { m_text = std::move(text); }

private:
    std::string m_text;
};

// Holds its elements; null ones occur. Reading past the end gives null.
class Array : public Ref {
public:
    int count() const { return static_cast<int>(m_items.size()); }
    template <class T = Ref>
    T* at(int index) const {
        return index >= 0 && index < count() ? dynamic_cast<T*>(m_items[static_cast<size_t>(index)].get()) : nullptr;
    }
    template <class T = Ref>
    T* last() const {
        return at<T>(count() - 1);
    }
    int indexOf(const Ref* object) const;         // -1 when it is not in here
    bool has(const Ref* object) const { return indexOf(object) >= 0; }
    void add(Ref* object) { m_items.emplace_back(object); }
    void insert(Ref* object, int index);          // clamped to the ends
    void replace(int index, Ref* object);         // nothing past the end
    void remove(const Ref* object);               // the first such
    void removeAt(int index);
    void removeLast() { removeAt(count() - 1); }
    void clear();

    // A copy to walk, whatever happens meanwhile.
    std::vector<Ptr<Ref>> items() const { return m_items; }

private:
    std::vector<Ptr<Ref>> m_items;
};

// Holds its elements by text key.
class Dictionary : public Ref {
public:
    int count() const { return static_cast<int>(m_items.size()); }
    template <class T = Ref>
    T* at(const std::string& key) const {
        const auto found = m_items.find(key);
        return found == m_items.end() ? nullptr : dynamic_cast<T*>(found->second.get());
    }
    std::string text(const std::string& key) const;  // of a Text, else empty
    void set(const std::string& key, Ref* object);
    void set(const std::string& key, const std::string& text);
    void remove(const std::string& key);
    void clear();
    std::vector<std::string> keys() const;
    Dictionary* copy() const;                     // autoreleased; it shares the elements

private:
    std::map<std::string, Ptr<Ref>> m_items;
};

}  // namespace engine
