/*
 * Shows the praise for a clean floor and settles its bonus, all in the constructor. Gold and
 * experience are rolled separately; what is won is booked at once, then drawn as an icon with
 * digits and sent to the effects on the map. Making the object is therefore enough to pay out, so
 * make one for each praise.
 */
#include "screens/games/CPannelAllClean.h"

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityScene.h"
#include "engine/Action.h"
#include "engine/App.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "map/GameScene.h"
#include "map/effects/EffectManager.h"
#include "state/KivoRuleData.h"
#include "state/player/PlayerEarnings.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

CPannelAllClean::CPannelAllClean() {
    namespace act = engine::act;
    constexpr float kTurns[] = {-15, 13, -11, 7, -5, 0};
    constexpr Point kDrop{220, 100};
    setSize(engine::app().windowSize());
    if (Sprite* light = addPicture(this, "UI_Resources/Image_UI_Clean/allclean_light-hd", part(0.5, 0.5))) {
        // The swings shrink and end at 0, so the rounds join without a jump. Six turns of 0.1 s,
        // 14 times over, last 8.4 s.
        std::vector<engine::Action*> wobble;
        for (const float turn : kTurns) wobble.push_back(act::rotateTo(0.1f, turn));
        light->run(act::repeat(act::sequence(wobble), 14));
    }
    constexpr int kAbove = 10;
    addPicture(this, "UI_Resources_brask/Image_UI_Clean/text_allclean", part(0.5, 0.5));
    engine::Particles* stars = KivoUtility::particleWithFile("Particles/AllClean.plist");
    stars->setRemovesItself(true);
    put(stars, this, part(0.5, 0.5), {0.5f, 0.5f}, kAbove);

    const KivoRuleData& rules = *KivoRuleData::sharedData();
    const auto won = [&](size_t which) {
        // With a chance of 30 the rolls 0 to 29 win, and 30 to 99 give 0.
        return engine::randomBetween(0, 99) < rules.m_allCleanChance[which] ? rules.m_allCleanBonus[which] : 0;
    };
    const int gold = won(0), exp = won(1);
    // With neither won the praise stands alone, and nothing is booked.
    if (gold + exp < 1) return;
    PlayerEarnings::sharedData()->saveSaveActivity(gold, exp);
    addPicture(this, "UI_Resources_brask/Image_UI_Clean/allclean_txt_gold", points(320, 100));
    GameScene* floor = KivoUtility::getGameScenePtr();
    if (gold > 0) {
        addAmount("icon_gold_1", gold, 245);
        EffectManager::sharedMng()->addEffectActionGold(floor, gold, kDrop);
    }
    if (exp > 0) {
        addAmount("icon_exp_1", exp, 335);
        EffectManager::sharedMng()->addEffectActionExp(floor, exp, kDrop);
    }
}

void CPannelAllClean::addAmount(const char* icon, int amount, float x) {
    constexpr float kY = 100, kDigit = 11;
    addPicture(this, MakeStr("UI_Resources_Q/Image_Common/%s.png", icon), points(x, kY));
    // The step is added here and again before each digit, so the first stands 22 from the icon:
    // 125 at x 245 puts its digits at 267, 278 and 289.
    x += kDigit;
    for (const char digit : std::to_string(amount))
        addPicture(this, MakeStr("UI_Resources_Q/Image_Legacy/%c_text.png", digit), points(x += kDigit, kY));
}

static TourStop stop{"all clean", [] { return openPopup(new CPannelAllClean, {.tag = Tag::named}); }};
