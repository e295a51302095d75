/*
 * Opens a help picture for a screen and supplies the animated button that leads to it. The layout
 * holds the icons of all screens, and the feature number decides which one is drawn. While the
 * help is open the quest arrow is hidden; closing brings it back.
 */
#include "screens/staff/PopupTrainingQustion.h"

#include <algorithm>

#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "engine/Action.h"
#include "screens/recipes/UIRecipePannel.h"
#include "state/quests/QuestBook.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace act = engine::act;

namespace {

struct Help {
    int feature;
    const char* icon;  // of the layout, which has them all
};
constexpr Help kHelp[] = {{Tag::employees, "icon_employees"}, {Tag::decoShop, "icon_decoshop"},
                          {Tag::training, "icon_training"},   {19, "icon_collection"},
                          {Tag::shopClass, "icon_class"},     {37, "icon_rival"},
                          {38, "icon_delivery"},              {39, "icon_drink"}};

// Whoever has no help of his own asks from the recipe book.
const char* iconOf(int feature) {
    // The table is searched first. Only a feature it lacks depends on whether a recipe panel is
    // open on the floor at that moment.
    const auto* found = std::ranges::find(kHelp, feature, &Help::feature);
    if (found != std::end(kHelp)) return found->icon;
    return findOnFloor<UIRecipePannel>() ? "icon_recipe" : "";
}

}  // namespace

PopupTrainingQustion::PopupTrainingQustion(int feature) : m_feature(feature) {
    load("UI_Resources_Q/Xml/help.xml");
    setPositionCenter();
}

// An icon that does not match the feature falls through every branch and is not drawn. For
// Tag::training, icon_training gets a sprite while icon_class and the others get none.
void PopupTrainingQustion::createControl(UIResource* r) {
    if (r->id == "btn_ok")
        addButton(r, textOf("SCRIPT_STR_CONFIRM"), {this, &PopupTrainingQustion::BackToGamePlay});
    else if (r->id == "btn_close")
        makeButton(r, {this, &PopupTrainingQustion::BackToGamePlay}, this);
    else if (r->id == "title" || r->id == iconOf(m_feature))
        createSprite(r->id.c_str());
}

void PopupTrainingQustion::onEnter() {
    QuestBook::getInstance()->HideArrowPositon();
    UISwallowPopup::onEnter();
}

// The arrow returns only after the popup has closed. Nothing of this object is used after the base
// call, so it does not matter whether the popup still exists by then.
void PopupTrainingQustion::BackToGamePlay() {
    UISwallowPopup::BackToGamePlay();
    QuestBook::getInstance()->SetArrowPosition();
}

void addHelpButton(UIBasePopup* screen, int feature, Place place) {
    constexpr int kFrames = 9;
    constexpr float kSeconds = 0.1f;
    // Nine frames of a tenth of a second make one round last 0.9 seconds.
    const auto frames =
        engine::cut(KivoUtility::initTexture("UI_Resources_brask/Image_Common/question_mark_ani"), kFrames, 1);
    // Without frames there is no button at all; front() below needs at least one.
    if (frames.empty()) return;
    auto* button = make<KivoSpriteTouch>();
    button->setPicture(frames.front().get());
    button->run(act::forever(act::animate(make<engine::Animation>(frames, kSeconds))));
    // The feature is captured by value, since the tap comes long after this function has returned.
    button->setTapHandler(
        {screen, [feature] { openPopup(new PopupTrainingQustion(feature), {.tag = Tag::question}); }});
    put(button, screen, place, {0, 0}, 1);
    screen->poll(button);
}

static TourStop help{"help of a screen",
                     [] { return openPopup(new PopupTrainingQustion(Tag::employees), {.tag = Tag::question}); }};
