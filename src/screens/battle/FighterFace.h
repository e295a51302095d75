// A fighter in a deck: his face, his name above it and his strength below. A hero's skills can stand between.
#pragma once

#include <string>

#include "core/Engine.h"
#include "engine/Node.h"

struct MonsterData;
struct sMERCENARY;

class FighterFace : public Node {
public:
    static constexpr Size kSize{61, 61};
    struct Words {
        std::string name;
        int level = 0, power = 0;
        bool isFavoured = false;                  // stronger there: an arrow says so, and his strength is red
        bool hasSkills = false;                   // the strength leaves room for them
    };
    explicit FighterFace(const Words& words);
    void show(const sMERCENARY& hero, bool withSkills);
    void show(const MonsterData& monster);
    void showTaste(int element);                  // of one whose face is kept for the fight

private:
    const bool m_isFavoured;
};
