/*
 * Changes and searches the arrays and dictionaries of counted objects. Methods that take elements
 * out move them into a local `old`, which gives up its reference at the closing brace, after the
 * container has been changed.
 */
#include "engine/Containers.h"

#include <algorithm>

namespace engine {

// What leaves a container may, as it dies, look into that container: it goes last, when the container is whole again.

int Array::indexOf(const Ref* object) const {
    const auto found = std::find(m_items.begin(), m_items.end(), object);
    return found == m_items.end() ? -1 : static_cast<int>(found - m_items.begin());
}

// In an array of 3, index 9 appends and -1 goes to the front.
void Array::insert(Ref* object, int index) { m_items.emplace(m_items.begin() + std::clamp(index, 0, count()), object); }

void Array::replace(int index, Ref* object) {
    if (index < 0 || index >= count()) return;
    const Ptr<Ref> old = std::exchange(m_items[static_cast<size_t>(index)], object);
}

void Array::remove(const Ref* object) { removeAt(indexOf(object)); }

void Array::removeAt(int index) {
    // A -1 from indexOf ends here, so removing an object that is not in the array changes nothing;
    // nor does removeLast on an empty one.
    if (index < 0 || index >= count()) return;
    const Ptr<Ref> old = std::move(m_items[static_cast<size_t>(index)]);
    m_items.erase(m_items.begin() + index);
}

void Array::clear() { const auto old = std::exchange(m_items, {}); }

std::string Dictionary::text(const std::string& key) const {
    const auto* text = at<Text>(key);
    return text ? text->text() : std::string();
}

// A new key first gets an empty entry, so `old` is null then. A null object still leaves its key
// in the dictionary.
void Dictionary::set(const std::string& key, Ref* object) { const Ptr<Ref> old = std::exchange(m_items[key], object); }

void Dictionary::set(const std::string& key, const std::string& text) { set(key, make<Text>(text)); }

void Dictionary::remove(const std::string& key) { const auto old = m_items.extract(key); }

void Dictionary::clear() { const auto old = std::exchange(m_items, {}); }

std::vector<std::string> Dictionary::keys() const {
    std::vector<std::string> keys;
    for (const auto& [key, object] : m_items) keys.push_back(key);
    return keys;
}

Dictionary* Dictionary::copy() const {
    auto* copy = make<Dictionary>();
    copy->m_items = m_items;
    return copy;
}

}  // namespace engine
