// Shows the rewards of the shop floor: they drop on the map, fly to their counter on the HUD, or rise as a number.
//
//     EffectManager::sharedMng()->addEffectActionGold(scene, 120, oven->position(), {0, 8});
//
// The caller gives the player what is shown. Drops stand on the map and take its points; the rest stands on the floor's
// layer. The answers are null where nothing is shown; keep one in a Weak, for it dies when it has ended.
#pragma once

#include <vector>

#include "core/Engine.h"
#include "core/Lasting.h"
#include "data/furniture/FurnitureKind.h"
#include "map/effects/Effect.h"
#include "map/effects/EffectAction.h"
#include "map/effects/EffectActionMove.h"

class EffectManager : public Lasting<EffectManager, Until::floorEnds> {
public:
    // --- Drops
    EffectAction* drop(GameScene* scene, EffectKind kind, int amount, Point at, Point offset = {},
                       int furnitureKind = kindNone);
#define DROP(NAME, KIND)                                                                       \
    EffectAction* addEffectAction##NAME(GameScene* scene, int amount, Point at, Point offset = {}) { \
        return drop(scene, EffectKind::KIND, amount, at, offset);                              \
    }
    DROP(Gold, gold)
    DROP(SpecialGold, specialGold)
    DROP(TodayGold, todayGold)
    DROP(SocialGold, socialGold)
    DROP(Exp, exp)                // none at the highest level
    DROP(MerExp, merExp)
    DROP(SpecialExp, specialExp)  // none at the highest level
    DROP(Heart, heart)
    DROP(Recipe, recipe)
    DROP(PopBonus, popBonus)
    DROP(Popular, popular)
    DROP(GoldPocket, goldPocket)
    DROP(Ticket, ticket)
    DROP(MakeMtrl, madeMaterial)
    DROP(Lovedegree, loveDegree)
    DROP(NpcGift, npcGift)
    DROP(Pop, pop)
    DROP(Cash, cash)
    DROP(GoldKey, goldKey)
    DROP(Star, star)
    DROP(BuffGold, buffGold)
    DROP(BuffExp, buffExp)
    DROP(AP, ap)
    DROP(InputMtrl, playZoneMaterial)
#undef DROP
    // Shows how much the laboratory adds to the harvest of this kind of furniture.
    EffectAction* addEffectActionLicMtrl(GameScene* scene, int material, Point at, Point offset, int furnitureKind) {
        return drop(scene, EffectKind::harvest, material, at, offset, furnitureKind);
    }

    // --- Flights
    EffectActionMove* fly(GameScene* scene, EffectKind kind, int amount, Point from, int furnitureKind = kindNone);
#define FLY(NAME, KIND)                                                                    \
    EffectActionMove* addEffectActionMove##NAME(GameScene* scene, int amount, Point from) { \
        return fly(scene, EffectKind::KIND, amount, from);                                 \
    }
    FLY(Gold, gold)
    FLY(SpecialGold, specialGold)
    FLY(TodayGold, todayGold)
    FLY(SocialGold, socialGold)
    FLY(Exp, exp)
    FLY(MerExp, merExp)
    FLY(SpecialExp, specialExp)
    FLY(Heart, heart)
    FLY(Recipe, recipe)
    FLY(PopBonus, popBonus)
    FLY(Popular, popular)
    FLY(GoldPocket, goldPocket)
    FLY(Ticket, ticket)
    FLY(MakeMtrl, madeMaterial)
    FLY(LoveDegree, loveDegree)
    FLY(NpcGift, npcGift)
    FLY(Pop, pop)
    FLY(Cash, cash)
    FLY(GoldKey, goldKey)
    FLY(Star, star)
    FLY(BuffGold, buffGold)
    FLY(BuffExp, buffExp)
    FLY(Ap, ap)
#undef FLY
    EffectActionMove* addEffectActionMoveMtrl(GameScene* scene, int material, Point from, int furnitureKind) {
        return fly(scene, EffectKind::harvest, material, from, furnitureKind);
    }

    // --- Numbers and notices
    void addEffectGold(GameScene* scene, int amount, Point at);
    void addEffectSpecialGold(GameScene* scene, int amount, Point at) { addEffectGold(scene, amount, at); }
    void addEffectTodayGold(GameScene* scene, int amount, Point at);
    void addEffectCash(GameScene* scene, int amount, Point at);
    void addEffectGoldKey(GameScene* scene, int amount, Point at);
    void addEffectAp(GameScene* scene, int amount, Point at);
    void addEffectExp(GameScene* scene, int amount, Point at);
    void addEffectMerExp(GameScene* scene, int amount, Point at);
    void addEffectSpecialExp(GameScene* scene, int amount, Point at);
    void addEffectHeart(GameScene* scene, int amount, Point at);
    void addEffectMakeMrtl(GameScene* scene, int amount, Point at);
    void addEffectPopular(GameScene* scene, int amount, Point at);  // may be below 0, as the next one
    void addEffectPop(GameScene* scene, int amount, Point at);
    void addEffectStar(GameScene* scene, int, Point at);
    void addEffectDecoWarning(GameScene* scene, Point at);
    void clearDecoWarnings() { m_warnings.clear(); }
    void addEffectStandWarning(GameScene* scene, Point at);
    void addEffectVisitHeartMent(GameScene* scene, Point at);
    void addEffectDubugText(GameScene* scene, int color, int value, Point at);

    // A tap on the shop floor: true when it has collected a drop.
    bool touchEndedWithLocation(Point at);
    bool isIdle() const { return m_drops.empty() && m_flights.empty() && m_numbers.empty() && m_warnings.empty(); }

    void forget() override;

private:
    void number(GameScene* scene, const Effect::Look& look, int amount, Point at);
    template <class T>
    T* add(std::vector<Ptr<T>>& list, T* effect);  // takes over the reference of `new`
    void tick();

    std::vector<Ptr<EffectAction>> m_drops;
    std::vector<Ptr<EffectActionMove>> m_flights;
    std::vector<Ptr<Effect>> m_numbers, m_warnings;
    Ptr<Node> m_clock;                             // ticks on the floor's layer while there is something to show
};
