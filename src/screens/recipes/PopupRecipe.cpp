/*
 * Tells the player about a learned or improved recipe, with one layout for all four types. The
 * constructor plays a sound and loads the layout, createControl() leaves out elements that do not
 * fit the type, and addTexts() and addIcon() then look up what was built. The close and confirm
 * buttons both end in onSelectYes(), so it makes no difference which of them is pressed.
 */
#include "screens/recipes/PopupRecipe.h"

#include "core/Format.h"
#include "core/KivoSoundManager.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "map/animation/CkivoCharacter.h"
#include "screens/decoration/PopupRecipeSet.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

constexpr Color kWhite{255, 255, 255, 255};
// Shared by the sparkle, the icon and the light of a level-up.
constexpr int kIconZ = 415;

}  // namespace

PopupRecipe* PopupRecipe::open(POPUP_RC_TYPE type, const RecipeDPInfo& recipe, int z) {
    return openPopup(new PopupRecipe(type, recipe), {.z = z});
}

PopupRecipe::PopupRecipe(POPUP_RC_TYPE type, const RecipeDPInfo& recipe) : m_type(type), m_recipe(recipe) {
    constexpr int kLearnedSound = 4, kLevelUpSound = 5;
    // levelUp has its own sound; the other three types share one.
    playSound(type == POPUP_RC_TYPE::levelUp ? kLevelUpSound : kLearnedSound);
    load("UI_Resources_Q/Xml/recipe_upgrade.xml");
    // Only after load(): the texts look for "sp_bg" and "ribbon", the icon for "dummy".
    addTexts();
    addIcon();
}

void PopupRecipe::createControl(UIResource* r) {
    const bool isLevelUp = m_type == POPUP_RC_TYPE::levelUp;
    switch (hashStr(r->id.c_str())) {
        case hashStr("sub_pop"):
            addPicture(createSprite("sub_pop"), "UI_Resources_Q/Image_Popup/title_notice.png", points(175, 247));
            break;
        case hashStr("dot_line"):
        case hashStr("bg_cash"):
        case hashStr("bg_fame"): createSprite(r->id.c_str()); break;
        // A marker: addIcon() takes its place and size from it.
        case hashStr("dummy"): createSprite("dummy", false); break;
        case hashStr("ribbon"):
            if (Sprite* ribbon = createSprite("ribbon")) ribbon->setOpacity(0);  // only carries the name
            break;
        case hashStr("title"):
        case hashStr("icon_fame"):
        case hashStr("icon_cash"):
        case hashStr("sp_bg"):
            // addTexts() hangs the rewards on "sp_bg", so without it a level-up would show none.
            if (isLevelUp) createSprite(r->id.c_str());
            break;
        case hashStr("icon_effect"):
            if (Sprite* light = isLevelUp ? createSprite("icon_effect") : nullptr) light->setZ(kIconZ);
            break;
        case hashStr("btn_x"): makeButton(r, {this, &PopupRecipe::onSelectYes}, this); break;
        case hashStr("btn_confirm"):
        case hashStr("btn_ok"):
            // levelUp takes "btn_ok", the others "btn_confirm": at levelUp, "btn_confirm" compares
            // true with false and is left out. So m_confirm gets the one button that fits.
            if (isLevelUp != (r->id == "btn_ok")) break;
            m_confirm = addButton(r, textOf("DESC_CONFIRM"), {this, &PopupRecipe::onSelectYes});
            break;
        default: break;  // the question before a new level shares the layout
    }
}

void PopupRecipe::onSelectYes() {
    // Only this type is announced, and only if there is a recipe row; the other types just close.
    if (m_type == POPUP_RC_TYPE::acquired && m_recipe.recipe) PopupRecipeSet::announce(*m_recipe.recipe);
    BackToGamePlay();
}

void PopupRecipe::addTexts() {
    // Used by the first two cases; the others show the name alone, on the ribbon.
    const char* name = MakeStr("[   Lv.%d %s   ]", m_recipe.level, m_recipe.name);
    switch (m_type) {
        case POPUP_RC_TYPE::acquired:
            addText(this, textOf("DESC_POPUP_RECIPE02"), points(175.75, 215), {.size = 13});
            addText(this, name, points(175.5, 95.75), {.size = 11});
            break;
        case POPUP_RC_TYPE::levelUp: {
            addText(this, textOf("DESC_POPUP_LC_LEVELUP"), points(175.75, 215), {.size = 13});
            addText(this, name, points(175.5, 95.75), {.size = 11});
            Node* rewards = element("sp_bg");
            if (!rewards) break;
            addText(rewards, "1", points(116, 15.75), {.size = 13});
            addText(rewards, std::to_string(m_recipe.rewardFame), points(194, 15.75), {.size = 13});
            break;
        }
        case POPUP_RC_TYPE::itAcquired:
        case POPUP_RC_TYPE::secretAcquired: {
            const bool isSecret = m_type == POPUP_RC_TYPE::secretAcquired;
            // The two types share their places and the second text; only the first text and the
            // sizes differ.
            const double middle = size().width / 2;
            addText(this, textOf(isSecret ? "DESC_POPUP_LC_SECRET_ACQUIRED01" : "DESC_POPUP_LC_IT_ACQUIRED01"),
                    points(middle, 160), {.size = isSecret ? 12.f : 10.f});
            addText(this, textOf("DESC_POPUP_LC_IT_ACQUIRED02"), points(middle, 127),
                    {.size = isSecret ? 9.f : 10.f, .color = kWhite});
            if (Node* ribbon = element("ribbon")) addText(ribbon, m_recipe.name, part(0.5, 0.6), {.size = 11});
            break;
        }
    }
}

void PopupRecipe::addIcon() {
    constexpr int kSparkle = 1470;
    auto* sparkle = make<CkivoCharacter>();
    sparkle->readyToRender(0, kSparkle, false);
    sparkle->setAnchor({0.5f, 0.5f});
    sparkle->setPosition(size().width * 0.43f, size().height * 0.5f);
    add(sparkle, kIconZ);

    // Without the marker the icon is 59 wide and in the middle of the popup. With it, the centre
    // is the corner plus half the size: x 100 and width 60 give 130.
    const Node* marker = element("dummy");
    cKivoIcon* icon = m_recipe.icon(marker ? marker->size().width : 59);
    icon->setPosition(marker ? marker->box().x + marker->size().width / 2 : size().width / 2,
                      marker ? marker->box().y + marker->size().height / 2 : size().height / 2);
    icon->setScale(1.098f);
    add(icon, kIconZ);
}

namespace {

Node* show(POPUP_RC_TYPE type) {
    // recipe ends with this function; the popup keeps its own copy.
    const auto recipe = RecipeDPInfo::find(false, 501, 1);
    return recipe ? PopupRecipe::open(type, *recipe, Z::popup) : nullptr;
}

const TourStop learned{"recipe learned", [] { return show(POPUP_RC_TYPE::acquired); }};
const TourStop better{"recipe improved", [] { return show(POPUP_RC_TYPE::levelUp); }};

}  // namespace
