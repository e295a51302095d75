#include "screens/games/PopupSalesMan.h"

#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "map/animation/CkivoCharacter.h"
#include "map/characters/GCharacter.h"
#include "map/people/NpcAI.h"
#include "state/shop/AdMobManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupSalesMan::PopupSalesMan(GCharacter* salesman) : m_salesman(salesman) {
    load("UI_Resources_Q/Xml/add_popup.xml");
    setPositionCenter();
    news::hear<AdWatched>({this, [this](const AdWatched& watched) {
                               if (watched.kind == AdMobManager::kSalesman) updateUI();
                           }});
}

void PopupSalesMan::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("sp_bg"):
            m_speech = addText(createSprite("sp_bg"), textOf("ORDER_SHEET_AD_MENT_04"), part(0.62, 0.72),
                               {.size = 11, .box = {180, 0}});
            break;
        case hashStr("dummy"): addSalesman(createSprite("dummy")); break;
        case hashStr("btn_ad"): addButton(r, textOf("SCRIPT_STR_REWARD"), {this, &PopupSalesMan::onBtnAd}); break;
        case hashStr("btn_getReward"):
            if (Node* button = addButton(r, textOf("ORDER_REWARD_GET"), {this, &PopupSalesMan::onBtnGetReward}))
                button->setVisible(false);
            break;
        case hashStr("btn_question"):
            makeButton(r, {this, [this] {
                               if (Node* bubble = element("q_bubble")) bubble->setVisible(!bubble->isVisible());
                           }}, this);
            break;
        case hashStr("btn_cancel"):
            addButton(r, textOf("SCRIPT_STR_NO"), {this, &PopupSalesMan::BackToGamePlay});
            break;
        case hashStr("q_bubble"):
            addText(createSprite("q_bubble", false), textOf("ORDER_SHEET_AD_MENT_05"), part(0.5, 0.55),
                    {.size = 10, .maxWidth = 190});
            break;
        default: createSprite(r->id.c_str());
    }
}

void PopupSalesMan::addSalesman(Node* place) {
    constexpr int kStands = -810, kLook = 320;
    if (!place) return;
    place->setOpacity(0);
    auto* figure = make<CkivoCharacter>();
    figure->readyToRender(0, kStands, false);
    figure->setSetClothes({kLook, kLook, kLook, kLook, kLook, kLook, kLook, kLook});
    figure->setScale(2);
    put(figure, place, points(-6, 0), {0, 0});
}

void PopupSalesMan::onBtnAd() {
    AdMobManager& films = *AdMobManager::getInstance();
    if (films.getAdMobState() == AdMobManager::kLoaded) films.watch(AdMobManager::kSalesman);
}

void PopupSalesMan::updateUI() {
    for (const char* id : {"btn_question", "q_bubble", "icon_ad", "btn_ad", "btn_cancel", "btn_getReward"})
        if (Node* node = element(id)) node->setVisible(node == element("btn_getReward"));
    if (m_speech) m_speech->setText(textOf("ORDER_SHEET_AD_MENT_06"));
}

void PopupSalesMan::onBtnGetReward() {
    if (m_salesman) {
        m_salesman->ai()->m_curAIWork = NpcAI::kSentAway;
        m_salesman->ai()->setM_AIStep(0);
    }
    BackToGamePlay();
}

static TourStop stop{"salesman", [] { return openPopup(new PopupSalesMan(nullptr)); }};
