// The numbers of a hero or of a piece of gear: a line for each, with its name, its value, and what changes it or
// becomes of it. Lines for which there is no room scroll.
//
//     m_stats = addStatList(board, StatLook::onWood({122, 76}), points(0, 7));
//     m_stats->show({{statName(RATE_HP), "1,200", "(+80)"}, …});
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/ScrollView.h"
#include "ui/MadeInCode.h"

struct StatLine {
    std::string name, value, other{};
    bool isWorse = false;  // the other one, which is red then
    bool isPale = false;   // not reached yet
};

struct StatLook {
    Size view;
    Color name, value, better, worse;
    float size = 10, line = 15;

    static StatLook onWood(Size view) {
        return {view, {255, 239, 201, 255}, {245, 189, 37, 255}, {89, 232, 28, 255}, {255, 150, 130, 255}};
    }
    static StatLook onPaper(Size view) {
        return {view, {57, 32, 12, 255}, {57, 32, 12, 255}, {17, 107, 5, 255}, {173, 42, 25, 255}};
    }
};

class StatList : public engine::ScrollView {
public:
    explicit StatList(const StatLook& look);
    void show(const std::vector<StatLine>& lines);  // in place of the others; it stays where it was scrolled to

private:
    const StatLook m_look;
};

StatList* addStatList(Node* parent, const StatLook& look, Place place);

std::string statName(int type);              // RateType
std::string changeText(int64_t difference);  // "(+12)", "(-3)"
