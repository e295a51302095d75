// A dynamic_cast that remembers its answer for each class, for loops that look at everything in the shop each frame.
//
//     if (const auto* stand = quickCast<FurnitureFuncStand>(piece)) …
#pragma once

#include <typeinfo>
#include <utility>
#include <vector>

template <class T, class Base>
T* quickCast(Base* object) {
    static auto& known = *new std::vector<std::pair<const std::type_info*, bool>>;
    if (!object) return nullptr;
    const std::type_info* type = &typeid(*object);
    for (const auto& [one, fits] : known)
        if (one == type) return fits ? static_cast<T*>(object) : nullptr;
    T* found = dynamic_cast<T*>(object);
    known.emplace_back(type, found);
    return found;
}
