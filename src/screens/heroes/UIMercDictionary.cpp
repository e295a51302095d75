/*
 * Shows all heroes of one taste at a time, with a lock in place of the face of those the player
 * hasn't had, and counts how many are collected. A chosen tab and the news HeroBookKnown both end
 * in setDpList, which fills the list and the counter together from the same book.
 */
#include "screens/heroes/UIMercDictionary.h"

#include "core/Format.h"
#include "core/News.h"
#include "data/StringDefineDataManager.h"
#include "data/mercenary/sMERCENARY.h"
#include "engine/Sprite.h"
#include "screens/heroes/HeroFaceCell.h"
#include "screens/heroes/UIMercenary.h"
#include "state/mercenary/DictionaryDataManager.h"
#include "state/mercenary/HeroNews.h"
#include "ui/MadeInCode.h"
#include "ui/lists/PillTabs.h"

namespace {

class UIMercDictionaryDp : public HeroFaceCell {
public:
    using HeroFaceCell::HeroFaceCell;

private:
    void showFace() override {
        if (DictionaryDataManager::getInstance()->IsGetMerc(m_hero.NO)) HeroFaceCell::showFace();
        else addPicture(this, "UI_Resources_Q/Image_Manage/face_lock", points(0, 0), {0, 0});
    }
};

}  // namespace

UIMercDictionary::UIMercDictionary(UIMercenary& hub) : m_hub(hub) {
    setSize(hub.size());
    std::vector<std::string> tastes;
    for (int taste = 1; taste <= 5; ++taste) tastes.push_back(textOf(MakeStr("SCRIPT_MERC_ELEMENT_%d", taste)));
    // Tabs count from 0 and tastes from 1, so the first tab asks for taste 1.
    m_tastes = put(make<PillTabs>(hub, tastes, Callback<int>{this, [this](int index) { setDpList(index + 1); }}), this,
                   points(30, 250), {0, 0});
    m_count = addText(this, "", points(606, 263), {.size = 12, .maxWidth = 140, .anchor = {1, 0.5f}});
    setDpList(1);
    // Fills the list anew for the tab that is open, so the player isn't thrown back to the first
    // taste.
    news::hear<HeroBookKnown>({this, [this] { setDpList(m_tastes->chosen() + 1); }});
}

void UIMercDictionary::setDpList(int element) {
    const auto* book = DictionaryDataManager::getInstance();
    const auto heroes = book->getMercenaryDataListFormUniqueMercByElement(element);
    m_hub.fillList({.cell = {65, 65}, .visible = 3, .at = {30, 18}, .tab = this, .lines = 9, .extra = 30}, heroes,
                   [this](const sMERCENARY* one) { return new UIMercDictionaryDp(&m_hub, *one); });
    // The tabs, whose callback leads here, are made before the label, hence the test.
    if (m_count)
        m_count->setText(textOf("SCRIPT_COLLECT_TEXT", book->getCountCollectMecrByElement(element),
                                static_cast<int>(heroes.size())));
}
