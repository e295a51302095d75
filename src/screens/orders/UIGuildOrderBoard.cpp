#include "screens/orders/UIGuildOrderBoard.h"

#include <algorithm>

#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "screens/orders/UIFournitureInterface.h"
#include "screens/orders/UIGuildOrderSheet.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/lists/RankingRow.h"

namespace {

constexpr Color kWhite{255, 255, 255, 255}, kGrey{197, 197, 197, 255}, kSand{239, 212, 161, 255},
    kYellow{255, 204, 0, 255};
constexpr Point kLeft{0, 0.5f};

const GuildOrderManager& orders() { return *GuildOrderManager::getInstance(); }

float shareOf(int points) {
    const int most = GuildOrderManager::getMaxLp();
    return most > 0 ? std::clamp(static_cast<float>(points) / static_cast<float>(most), 0.0f, 1.0f) : 0;
}

class LeagueCell : public cUIScrollitem {
public:
    explicit LeagueCell(GuildOrderLeagueData guild) : m_guild(std::move(guild)) {}
    void loadSprite() override {
        load("UI_Resources_brask/Xml/guild_order_board_list.xml");
        addText(this, m_guild.name, points(152.5, 54.25), {.size = 13, .color = kWhite, .maxWidth = 160});
        const auto say = [this](const std::string& text, float y) {
            addText(this, text, points(71.5, y), {.size = 9, .color = kGrey, .maxWidth = 180, .anchor = kLeft});
        };
        say(textOf("SCRIPT_GUILD_ORDER_14", KivoUtility::getPriceString(m_guild.lp)), 37);
        say(textOf("SCRIPT_GUILD_ORDER_15", m_guild.firstCounter), 24);
        say(textOf("SCRIPT_GUILD_ORDER_16", m_guild.secondCounter), 10.5f);
        addEmblem(this, m_guild.emblem, points(33, 34));
    }
    void removeSprites() override { removeChildren(); }

protected:
    void createControl(UIResource* r) override { createSprite(r->id.c_str()); }

private:
    const GuildOrderLeagueData m_guild;
};

}  // namespace

UIGuildOrderBoard::UIGuildOrderBoard() : m_guilds(orders().getGuildOrderLeagueList()) {
    load("UI_Resources_brask/Xml/guild_order_board.xml");
    for (int row = 0; row < std::min(kMost, static_cast<int>(m_guilds.size())); ++row) addRow(row);
    show(kRace);
}

void UIGuildOrderBoard::onEnter() {
    UISwallowPopup::onEnter();
    UIFournitureInterface::getInstance()->attach(this, UIFournitureInterface::kGuild);
}

void UIGuildOrderBoard::createControl(UIResource* r) {
    const auto opener = [&](Panel panel) { makeButton(r, {this, [this, panel] { show(panel); }}, this); };
    switch (hashStr(r->name())) {
        case hashStr("bg_info"): m_panels[kList] = createSprite(r->id.c_str()); break;
        case hashStr("bg_weagon"): m_panels[kRace] = createSprite(r->id.c_str()); break;
        case hashStr("bg_reward"):
            m_panels[kRewards] = createSprite(r->id.c_str());
            for (int i = 0; i < 4; ++i)
                addText(m_panels[kRewards], textOf(MakeStr("SCRIPT_GUILD_ORDER_%d", 37 + i)), points(19.5, 64 - 14 * i),
                        {.size = 9, .color = i == 1 ? kYellow : kSand, .maxWidth = 330, .anchor = kLeft});
            break;
        case hashStr("btn_info"): opener(kList); break;
        case hashStr("btn_weagon"): opener(kRace); break;
        case hashStr("btn_rwd_info"): opener(kRewards); break;
        case hashStr("title_reward"): moveTo(m_panels[kRewards], r); break;
        case hashStr("sp_dummy"): moveTo(m_panels[kRace], r); break;
        case hashStr("reward"): {
            const GuildOrderReward* reward = orders().getGuildOrderReward(r->number());
            Sprite* place = moveTo(m_panels[kRewards], r);
            if (!reward || !place) break;
            put(KivoUtility::createDownloadSprite("/Icon_Resources/order", reward->icon, {40, 34}, {0.5f, 0.5f}), place,
                part(0.5, 0.6));
            addText(place, KivoUtility::getPriceString(reward->point), part(0.5, 0.18), {.size = 10});
            break;
        }
        default: break;                            // parts of the race, see below
    }
}

Sprite* UIGuildOrderBoard::moveTo(Node* panel, UIResource* r) {
    Sprite* picture = panel && r ? makeSprite(r, panel) : nullptr;
    if (picture) picture->setPosition(picture->position() - panel->position());
    return picture;
}

void UIGuildOrderBoard::addRow(int row) {
    constexpr float kX = 98, kRows[] = {195, 155, 123, 91, 59, 27};
    Sprite* panel = m_panels[kRace];
    const GuildOrderLeagueData& guild = m_guilds[static_cast<size_t>(row)];
    Sprite* road = addPicture(panel, "UI_Resources_brask/Image_Order/bar_bg.png", points(kX, kRows[row]), {0, 0});
    Sprite* way = addPicture(panel, "UI_Resources_brask/Image_Order/bar_sp.png", points(kX, kRows[row]), {0, 0});
    if (!road || !way) return;
    const float length = road->size().width, share = shareOf(guild.lp);
    way->setCrop({0, 0, length * share, way->size().height});
    if (Sprite* plate = moveTo(panel, resource(MakeStr("bar_name_%d", row)))) {
        addText(plate, guild.name, part(0.6, 0.5),
                {.size = 10, .color = kWhite, .maxWidth = plate->size().width * 0.7f});
        if (Sprite* emblem = addEmblem(plate, guild.emblem, part(0.12, 0.5))) emblem->setScale(0.45f);
    }
    moveTo(panel, resource(MakeStr("bar_edot_%d", row)));
    if (row == 0) addBoxes({kX, kRows[row]}, length);
    // Upper carts lie over lower ones.
    Sprite* cart = addPicture(
        panel, MakeStr("UI_Resources_Q/Image_Order/dummy_weagon%d.png", truckGrade(guild.lp) - 1),
        points(kX + length * share, kRows[row]), {0, 0.1f}, 100 - row);
    addText(cart, KivoUtility::getPriceString(guild.lp), part(0, 0.5),
            {.size = 10, .color = kWhite, .outline = 1, .anchor = {1, 0.5f}});
}

// Along the road of the player's own guild.
void UIGuildOrderBoard::addBoxes(Point road, float length) {
    const std::vector<int> steps = orders().getRewardPointList();
    const GuildOrderLeagueData& own = m_guilds.front();
    for (int i = 0; i < std::min(kMost, static_cast<int>(steps.size())); ++i) {
        const int step = steps[static_cast<size_t>(i)];
        Sprite* box = addPicture(m_panels[kRace],
                                 MakeStr("UI_Resources_brask/Image_Order/icon_box%d_%d.png", i + 1, own.lp >= step),
                                 points(road.x + length * shareOf(step) - 20, road.y + 10), {0, 0});
        addText(box, KivoUtility::getPriceString(step), part(0.5, 0.2), {.size = 9, .color = kWhite, .outline = 1});
    }
}

void UIGuildOrderBoard::show(int panel) {
    for (int i = 0; i < kPanels; ++i)
        if (Node* one = m_panels[static_cast<size_t>(i)]) one->setVisible(i == panel);
    if (panel == kList && m_panels[kList])
        fillList({.cell = {260.5f, 70}, .visible = 3, .at = {20, 10}, .tab = m_panels[kList], .extra = 24},
                 orders().getGuildOrderLeagueList(),
                 [](const GuildOrderLeagueData& guild) { return new LeagueCell(guild); });
}

static TourStop race{"guild league", [] { return openPopup(new UIGuildOrderBoard, {.tag = Tag::guildOrderBoard}); }};
static TourStop list{"guild league list", [] {
                         auto* board = openPopup(new UIGuildOrderBoard, {.tag = Tag::guildOrderBoard});
                         board->show(UIGuildOrderBoard::kList);
                         return board;
                     }};
