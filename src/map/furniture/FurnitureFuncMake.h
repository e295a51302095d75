// A machine that makes goods in three timed steps, which a clerk works and the player may tap, and then sells them.
//
// Rests: no item of the shop makes one at present. What bakes is CFurnitureMake.
#pragma once

#include <array>
#include <optional>

#include "map/furniture/FurnitureSelling.h"

class CIconCircularProgress;

enum class MakeStep {
    none = 0,     // nothing can be made
    waiting = 1,  // for a recipe
    chosen = 2,
    first = 3,
    firstDone = 4,
    second = 5,
    secondDone = 6,
    third = 7,
    made = 8,
};

class FurnitureFuncMake : public FurnitureSelling {
public:
    struct Order {
        const RecipeData* recipe = nullptr;
        int count = 0, materials = 0;
    };

    ~FurnitureFuncMake() override;
    bool init(const Plan& plan) override;

    // --- The player
    virtual void selectRecipeMake(const RecipeData* recipe, int count) = 0;
    void selectedIconMake(CIconCircularProgress* gauge);  // tapped a gauge

    // --- The clerk. Gauges take so many milliseconds.
    void make_step1_start(int milliseconds) { startStep(0, milliseconds); }
    void make_step2_start(int milliseconds) { startStep(1, milliseconds); }
    void make_step3_start(int milliseconds) { startStep(2, milliseconds); }
    void make_step1_finish() { m_makeStep = MakeStep::firstDone; }
    void make_step2_finish() { m_makeStep = MakeStep::secondDone; }
    virtual void make_step3_finish() = 0;
    void make_complete_start(int) {}
    virtual void make_complete_finish() {}  // the goods were carried to a stand

    // --- The gauges of the three steps
    virtual void showIconMake(bool visible);
    void zoomIcon(CIconCircularProgress* gauge, bool big);
    void iconMoveNext();
    void removeIconAll();
    CIconCircularProgress* gauge(int step) const { return m_gauges[static_cast<size_t>(step)]; }  // 0 to 2

    void setM_recipeMake(const RecipeData* recipe, int count, int materials);  // and puts the materials aside
    const std::optional<Order>& recipeMake() const { return m_order; }
    MakeStep makeStep() const { return m_makeStep; }
    void setMakeStep(MakeStep step) { m_makeStep = step; }
    bool m_isInteractive = false;  // each step is a game of timing

protected:
    // What the clerk has done in a step of 0 to 2: 3 to 5 well, 6 to 8 badly.
    virtual void changeCommand(int type) = 0;
    virtual void orderStep(int step) = 0;  // the next one, of 1 and 2
    virtual float iconEase() const { return 1.8f; }
    void createGauges();  // those that are missing

    MakeStep m_makeStep = MakeStep::none;
    std::optional<Order> m_order;
    int m_streak = 0;  // steps done well, one after another

private:
    void startStep(int step, int milliseconds);

    std::array<Ptr<CIconCircularProgress>, 3> m_gauges;
};
