/*
 * Offers a cleaner for a number of days, and turns into the confirmation once bought. The layout
 * builds picture, text, price and buttons from the cleaner's row; buying checks the money and
 * sends the request. The popup stays open until the news of the purchase rewrites it in place.
 */
#include "screens/shop/PopupBuyTrash.h"

#include "commands/account/KivoSendDataUser.h"
#include "core/Format.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "screens/dialogs/Offers.h"
#include "state/Cost.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"

namespace {

constexpr Color kDarkRed{79, 0, 0, 255};

// Whole days only: 10080 minutes are 7, and less than 1440 minutes are 0.
int daysOf(const AllCleanData& cleaner) { return cleaner.minutes / (24 * 60); }

const char* pictureOf(int days) {
    // Only 1, 7 and 30 days have a picture of their own; any other length takes number 0.
    const int number = days == 1 ? 1 : days == 7 ? 2 : days == 30 ? 3 : 0;
    return MakeStr("UI_Resources_Q/Image_Shop_Cash/shopIcon_clean_%d", number);
}

}  // namespace

// Keeps a reference to the row, not a copy, so the row must outlive the popup. It is set before
// the layout is loaded, as `createControl` reads it.
PopupBuyTrash::PopupBuyTrash(const AllCleanData& cleaner) : m_cleaner(cleaner) {
    load("UI_Resources_Q/Xml/shop_deco_sell_buy_pop.xml");
    setPositionCenter();
    news::hear<AutoTrashBought>({this, &PopupBuyTrash::onBuyOk});
}

void PopupBuyTrash::createControl(UIResource* r) {
    switch (hashStr(r->id)) {
        case hashStr("sub_pop"):
            if (Sprite* window = createSprite("sub_pop")) {
                if (Sprite* picture = addPicture(window, pictureOf(daysOf(m_cleaner)), part(0.5, 0.72)))
                    picture->setScale(0.8f);
                m_text = addText(window, textOf("STR_POPUPXML_TEXT_BUY_BUFF02", m_cleaner.name), part(0.5, 0.52),
                                 {.color = kDarkRed, .maxWidth = 300});
            }
            break;
        case hashStr("bgmoney"):
            addCost(createSprite("bgmoney"), {currencyFrom1(m_cleaner.costType), m_cleaner.cost}, part(0.5, 0.5));
            break;
        case hashStr("btn_ok"): addButton(r, textOf("DESC_BUY"), {this, &PopupBuyTrash::onSelectYes}); break;
        case hashStr("btn_cancel"): addButton(r, textOf("DESC_CANCEL"), {this, &PopupBuyTrash::BackToGamePlay}); break;
        default: createSprite(r->id.c_str());
    }
}

void PopupBuyTrash::onSelectYes() {
    const Cost cost{currencyFrom1(m_cleaner.costType), m_cleaner.cost};
    // Without enough money nothing is sent; the offer of more gets the closing of this popup as
    // its callback.
    if (!cost.canPay()) return offerMoney(cost.currency, {this, &PopupBuyTrash::BackToGamePlay});
    // The request takes the cost type as the row has it, counted from 1, not the converted
    // currency.
    KivoSendDataUser::callBuyAutoTrash(m_cleaner.no, m_cleaner.costType, m_cleaner.cost, m_cleaner.minutes);
}

// Hides the price and the buying button, so that the same popup cannot buy again. The cancel
// button keeps its action, which closes, and only gets a new label and the middle place.
void PopupBuyTrash::onBuyOk() {
    for (const char* id : {"btn_ok", "bgmoney"})
        if (Node* node = element(id)) node->setVisible(false);
    if (m_text)
        m_text->setText(textOf("DESC_AUTO_CLEAN_02", m_cleaner.name) + "\n" +
                        textOf("DESC_AUTO_CLEAN_03", daysOf(m_cleaner)) + "\n" + textOf("DESC_AUTO_CLEAN_01"));
    if (auto* close = element<cUIButtonAction>("btn_cancel")) {
        close->setLabelString(textOf("DESC_CONFIRM"));
        close->setX(size().width / 2);
    }
}

static TourStop stop{"sweeper", []() -> Node* {
                         const auto& cleaners = AllCleanDataManager::getInstance()->getList();
                         // The tour shows the last cleaner in the list, and nothing when the list
                         // is empty.
                         return cleaners.empty()
                                    ? nullptr
                                    : openPopup(new PopupBuyTrash(cleaners.back()), {.tag = Tag::buyTrash});
                     }};
