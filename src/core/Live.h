// A record that the server's answers may replace at any time: it keeps the record's key, and looks it up at each use.
//
//     Live<InventoryItemData> m_item;
//     if (auto* item = m_item.get()) sell(*item);
//
// The record has `key()` and a static `find(key)`.
#pragma once

#include <optional>
#include <type_traits>
#include <utility>

template <class T>
class Live {
public:
    using Key = std::remove_cvref_t<decltype(std::declval<const T&>().key())>;

    Live() = default;
    Live(const T* record) {
        if (record) m_key = record->key();
    }

    // The record as it is now; null when there is none any more.
    auto* get() const { return m_key ? T::find(*m_key) : nullptr; }
    const std::optional<Key>& key() const { return m_key; }

private:
    std::optional<Key> m_key;
};
