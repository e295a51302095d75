// A machine that makes goods in three timed steps, which a clerk works and the player may tap, and then sells them.
//
// No item of the shop makes one at present: see CFurnitureMake.
#pragma once

#include <array>
#include <optional>

#include "map/furniture/FurnitureSelling.h"

class CIconCircularProgress;

enum class MakeStep {
    none = 0,          // nothing can be made
    waiting = 1,       // for a recipe
    chosen = 2,
    first = 3, firstDone = 4,
    second = 5, secondDone = 6,
    third = 7,
    made = 8,
};

class FurnitureFuncMake : public FurnitureSelling {
public:
    struct Order {
        const RecipeData* recipe = nullptr;
        int count = 0, materials = 0;
    };

    bool init(const Plan& plan) override NOT_BUILT(false);

    // --- The player
    virtual void selectRecipeMake(const RecipeData* recipe, int count) {}
    void selectedIconMake(CIconCircularProgress* gauge) NOT_BUILT();  // tapped a gauge

    // --- The clerk. Gauges take so many milliseconds.
    void make_step1_start(int milliseconds) { startStep(0, milliseconds); }
    void make_step2_start(int milliseconds) { startStep(1, milliseconds); }
    void make_step3_start(int milliseconds) { startStep(2, milliseconds); }
    void make_step1_finish() { m_makeStep = MakeStep::firstDone; }
    void make_step2_finish() { m_makeStep = MakeStep::secondDone; }
    virtual void make_step3_finish() { m_makeStep = MakeStep::made; }
    virtual void make_complete_finish() {}                           // the goods were carried to a stand

    // --- The gauges of the three steps
    virtual void showIconMake(bool visible) NOT_BUILT();
    void zoomIcon(CIconCircularProgress* gauge, bool big) NOT_BUILT();
    void iconMoveNext() NOT_BUILT();
    void removeIconAll() NOT_BUILT();
    CIconCircularProgress* gauge(int step) const { return m_gauges[static_cast<size_t>(step)]; }  // 0 to 2

    void setM_recipeMake(const RecipeData* recipe, int count, int materials) NOT_BUILT();
    const std::optional<Order>& recipeMake() const { return m_order; }
    MakeStep makeStep() const { return m_makeStep; }
    void setMakeStep(MakeStep step) { m_makeStep = step; }
    bool m_isInteractive = false;                                    // each step is a game of timing

protected:
    void startStep(int step, int milliseconds) NOT_BUILT();
    // The running order of the clerk becomes this type, and with `next` the following step is ordered.
    virtual void answerStep(int type, int next) {}
    virtual float iconEase() const { return 1.8f; }

    MakeStep m_makeStep = MakeStep::none;
    std::optional<Order> m_order;
    int m_streak = 0;                                                // steps tapped at the right moment, one after another
    std::array<Ptr<CIconCircularProgress>, 3> m_gauges;
};
