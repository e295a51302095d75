// One value of a class with its getter and setter: KIVO_VALUE(int, getFame, setFame, 0).
#pragma once

#include <utility>

#define KIVO_VALUE(type, getter, setter, ...)                 \
public:                                                       \
    type getter() const { return m_##getter; }                \
    void setter(type value) { m_##getter = std::move(value); } \
                                                              \
private:                                                      \
    type m_##getter = __VA_ARGS__;
