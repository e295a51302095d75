/*
 * Asks whether to pay cash to finish the selected piece's work, and sends the request if the
 * player agrees. A tap on the button goes through confirm, which closes the popup and weighs a
 * sale's price against the player's cash, and then to send. The tutorial calls send directly. The
 * piece is not remembered from the opening: send asks for the selected one and tests its state
 * again at that moment.
 */
#include "screens/decoration/PopupDPItemCBC.h"

#include "commands/recipes/KivoSendDataStand.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "data/recipes/RecipeManager.h"
#include "map/GameScene.h"
#include "map/furniture/CFurnitureMake.h"
#include "map/furniture/FurnitureFuncStand.h"
#include "screens/dialogs/Offers.h"
#include "screens/recipes/RunningWork.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

PopupDPItemCBC* PopupDPItemCBC::open(POPUP_DPITEM_TYPE type, int cash, const RecipeData* recipe) {
    return openPopup(new PopupDPItemCBC(type, cash, recipe), {.tag = Tag::question});
}

PopupDPItemCBC::PopupDPItemCBC(POPUP_DPITEM_TYPE type, int cash, const RecipeData* recipe)
    : m_type(type), m_cash(cash) {
    // The tutorial needs btn_confirm, which exists only after load, so its start is put off
    // instead of being called here.
    once(0, {this, &PopupDPItemCBC::initGuideTutorial});
    load("UI_Resources_Q/Xml/recipe_upgrade.xml");
    const bool isSale = type == POPUP_DPITEM_TYPE::quickSell;
    addText(this, textOf(isSale ? "DESC_POPUP_QUICK_SELL01" : "DESC_POPUP_QUICK_MAKE"), points(175.75, 215),
            {.size = 13, .maxWidth = 310});
    Node* place = element("dummy");
    // Without a recipe the question and the price still work; just the name and the picture are
    // left out.
    if (!recipe || !place) return;
    addText(this, recipe->name, points(175.5, 100.75), {.size = 13});
    Node* icon = KivoUtility::createDownloadSprite("/Icon_Resources/Recipe", recipe->imageName, {71, 70}, {0.5f, 0.5f});
    // The icon becomes a child of the holder, so its position counts from the holder's corner, and
    // half the size puts it in the middle.
    icon->setPosition(place->size().width / 2, place->size().height / 2);
    place->add(icon);
}

void PopupDPItemCBC::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("sub_pop"):
            addPicture(createSprite("sub_pop"), "UI_Resources_Q/Image_Popup/title_notice.png", points(175, 247));
            break;
        case hashStr("dot_line"):
        case hashStr("icon_cash1"): createSprite(r->id.c_str()); break;
        case hashStr("dummy"):
            // The holder only lends its place and size to the recipe's icon, so its own picture is
            // made transparent.
            if (Sprite* holder = createSprite("dummy")) holder->setOpacity(0);
            break;
        case hashStr("btn_confirm"):
            addText(makeButton(r, {this, &PopupDPItemCBC::confirm}, this), KivoUtility::getPriceString(m_cash),
                    points(55, 19), {.size = 12});
            break;
        case hashStr("btn_x"): makeButton(r, {this, &PopupDPItemCBC::BackToGamePlay}, this); break;
        default: break;  // other popups share the layout
    }
}

void PopupDPItemCBC::confirm() {
    BackToGamePlay();
    const Cost cost{Currency::cash, m_cash};
    // A sale that the player can't pay for ends in the offer, and no request goes out.
    if (m_type == POPUP_DPITEM_TYPE::quickSell && !cost.canPay()) return offerMoney(cost.currency);
    send();
}

void PopupDPItemCBC::send() const {
    // The kind of piece decides which request is sent, not m_type. With no piece selected both
    // casts give null and nothing is sent.
    Furniture* piece = RunningWork::selectedPiece();
    // What has been sold or become ready while he read costs nothing.
    if (auto* stand = dynamic_cast<FurnitureFuncStand*>(piece); stand && stand->isOnSale())
        KivoSendDataStand::callStandSellInstantNew(stand->getKeyForDB(), stand->getM_objectID(), m_cash);
    auto* machine = dynamic_cast<CFurnitureMake*>(piece);
    // In the tutorial the price is 0, and the time does not count.
    if (machine && (m_cash == 0 || RunningWork(machine).isRunning()))
        KivoSendDataStand::callRecipeCreateHarvestCash(
            machine->getKeyForDB(), machine->getM_objectID(), m_cash,
            GuideTutorialManager::getInstance()->isRunning(GuideTutorial::kRecipeCreate));
}

void PopupDPItemCBC::initGuideTutorial() {
    auto* tutorial = GuideTutorialManager::getInstance();
    // The tutorial gets an action of its own, which sends first and closes afterwards and doesn't
    // pass through confirm.
    tutorial->setObject(GuideTutorial::RecipeCreateStep::confirmHurry,
                        {GuideTutorial::boxOf(element("btn_confirm")), {this, [this] {
                                                                            send();
                                                                            BackToGamePlay();
                                                                        }}});
    // This comes after setObject, so that the step already has its button and action when the
    // tutorial goes on.
    tutorial->resume();
}

static TourStop stop{"finish for cash", [] {
                         return PopupDPItemCBC::open(POPUP_DPITEM_TYPE::quickMake, 5,
                                                     RecipeManager::getInstance()->getItemByID(501));
                     }};
