// For tests that go by chance. The same seed does the same again, and a long run finds more than the short one of
// ./test:
//
//     SEED=7 ROUNDS=100000 build/sanitize/tests/engine_tests --gtest_filter='Spoilt*'
#pragma once

#include <cstdint>
#include <cstdlib>
#include <limits>
#include <random>
#include <string>

#include "engine/Value.h"

class Chance {
public:
    explicit Chance(unsigned round = 0) : m_random(seed() + round) {}

    static unsigned seed() { return numberFrom("SEED", 1); }
    static int rounds(int shortRun) { return static_cast<int>(numberFrom("ROUNDS", static_cast<unsigned>(shortRun))); }

    int below(int end) { return end > 1 ? static_cast<int>(m_random() % static_cast<unsigned>(end)) : 0; }
    bool one(int of) { return below(of) == 0; }

    // The numbers that programs stumble over.
    int64_t number() {
        using Int = std::numeric_limits<int>;
        using Long = std::numeric_limits<int64_t>;
        constexpr int64_t kNumbers[] = {
            0, 1, -1, 2, 3, 7, 99, 100, 255, 65536, Int::max(), Int::min(), Long::max(), Long::min(), 1'800'000'000,
            -2};
        return kNumbers[below(static_cast<int>(std::size(kNumbers)))];
    }

    // Bytes that were changed, lost, doubled or cut off on their way.
    std::string spoil(std::string bytes) {
        for (int damage = below(4); damage >= 0 && !bytes.empty(); --damage) {
            const auto at = static_cast<size_t>(below(static_cast<int>(bytes.size())));
            switch (below(6)) {
                case 0: bytes.resize(at); break;
                case 1: bytes.erase(at, static_cast<size_t>(1 + below(8))); break;
                case 2: bytes.insert(at, bytes.substr(at, static_cast<size_t>(1 + below(64)))); break;
                case 3: bytes[at] = static_cast<char>(bytes[at] ^ (1 << below(8))); break;
                case 4: bytes[at] = static_cast<char>(below(256)); break;
                default: bytes.replace(at, 1, std::to_string(number())); break;
            }
        }
        return bytes;
    }

    // A value in which something is not what it should be; texts that hold lists are spoilt within, too.
    engine::Value spoil(const engine::Value& value, int deep = 0) {
        using engine::Value;
        if (deep > 0 && one(12)) return one(2) ? Value(number()) : one(2) ? Value() : Value("x");
        if (value.isList() && value.size() > 0) {
            engine::ValueList list = value.list();
            const auto at = static_cast<size_t>(below(static_cast<int>(list.size())));
            if (one(10)) list.resize(at);
            else if (one(10)) list.push_back(list[at]);
            else list[at] = spoil(list[at], deep + 1);
            return list;
        }
        if (value.isMap() && value.size() > 0) {
            engine::ValueMap map = value.map();
            const auto at = std::next(map.begin(), below(static_cast<int>(map.size())));
            if (one(10)) map.erase(at);
            else at->second = spoil(at->second, deep + 1);
            return map;
        }
        if (value.kind() == Value::Kind::text) return spoil(value.text());
        if (value.kind() == Value::Kind::whole && one(3)) return value.number() / 2 + (one(2) ? 1 : -1);
        return number();
    }

private:
    static unsigned numberFrom(const char* name, unsigned otherwise) {
        const char* text = std::getenv(name);
        return text ? static_cast<unsigned>(std::strtoul(text, nullptr, 10)) : otherwise;
    }

    std::mt19937 m_random;
};
