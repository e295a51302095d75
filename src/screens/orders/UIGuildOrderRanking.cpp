#include "screens/orders/UIGuildOrderRanking.h"

#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "screens/orders/UIFournitureInterface.h"
#include "state/guild/GuildOrderManager.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/lists/RankingRow.h"

namespace {

class GuildRow : public cUIScrollitem {
public:
    GuildRow(int place, GuildOrderRankingData guild) : m_place(place), m_guild(std::move(guild)) {}
    void loadSprite() override {
        constexpr Color kName{240, 212, 160, 255}, kPoints{255, 255, 255, 255};
        constexpr Point kLeft{0, 0.5f};
        Sprite* ground = addPicture(this, "UI_Resources_brask/Image_Order/bg__ranking.png", points(0, 0), {0, 0});
        addPlaceMark(ground, m_place, {142, 27}, "UI_Resources_brask/Image_Guild/icon_rank%d.png",
                     "UI_Resources_brask/Image_Friend/%d_text.png");
        addEmblem(ground, m_guild.emblem, points(200, 27));
        addText(ground, m_guild.name, points(239, 38), {.size = 13, .color = kName, .anchor = kLeft});
        addText(ground, textOf("SCRIPT_GUILD_ORDER_36", KivoUtility::getPriceString(m_guild.points)), points(239, 17),
                {.size = 11, .color = kPoints, .anchor = kLeft});
    }
    void removeSprites() override { removeChildren(); }

private:
    const int m_place;
    const GuildOrderRankingData m_guild;
};

}  // namespace

UIGuildOrderRanking::UIGuildOrderRanking() {
    load("UI_Resources_brask/Xml/Order_guild_4.xml");
    const Node* row = element("dp");
    if (!row) return;
    int place = 0;
    fillList({.cell = {row->size().width, row->size().height + 5}, .visible = 4, .at = {25, 21}},
             GuildOrderManager::getInstance()->overall.guilds,
             [&place](const GuildOrderRankingData& guild) { return new GuildRow(++place, guild); });
}

void UIGuildOrderRanking::createControl(UIResource* r) {
    createSprite(r->id.c_str(), r->id != "dp");
}  // that one tells how large the rows are

void UIGuildOrderRanking::onEnter() {
    UISwallowPopup::onEnter();
    UIFournitureInterface::getInstance()->attach(this, UIFournitureInterface::kGuild);
}

static TourStop stop{"guild order ranking", [] { return openPopup(new UIGuildOrderRanking, {.tag = Tag::named}); }};
