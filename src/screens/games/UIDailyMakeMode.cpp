#include "screens/games/UIDailyMakeMode.h"

#include "core/Format.h"
#include "data/recipes/RecipeManager.h"
#include "state/player/PlayerOffers.h"

UIDailyMakeMode::UIDailyMakeMode(const RecipeData* recipe) : m_kind(recipe ? recipe->kind : 0) {
    load("UI_Resources_Q/Xml/dailyfood.xml");
}

// The layout has a title and icons for each kind. The full icons lie on the empty ones.
void UIDailyMakeMode::createControl(UIResource* r) {
    const int number = r->number();
    const std::string title = MakeStr("title_%d", m_kind), empty = MakeStr("food_icon_empty_%d", m_kind),
                      full = MakeStr("food_icon_full_%d", m_kind);
    if (r->id == title || r->name() == empty ||
        (r->name() == full && number <= static_cast<int>(PlayerOffers::sharedData()->getM_remainAdCnt())))
        createSprite(r->id.c_str());
}
