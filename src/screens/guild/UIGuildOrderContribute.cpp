/*
 * Shows two lists side by side in one window: the prizes by rank, and the members' contributions
 * for this week. Both read from GuildDataManager and take place and row size from elements of the
 * layout, so load has to come before them. The prizes are filled once, while the ranking is filled
 * again whenever GuildContributionsTold is heard. Last week's ranking opens in a popup of its own.
 */
#include "screens/guild/UIGuildOrderContribute.h"

#include "commands/guild/KivoSendDataGuild.h"
#include "core/Format.h"
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/News.h"
#include "core/cKivoIcon.h"
#include "data/StringDefineDataManager.h"
#include "screens/guild/PopupGuildOrderLastWeekContribute.h"
#include "state/guild/GuildDataManager.h"
#include "ui/Buttons.h"
#include "ui/MadeInCode.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/dialogs/Notices.h"
#include "ui/lists/RankingRow.h"

namespace {

constexpr Color kDark{57, 32, 12, 255};
constexpr Point kLeft{0, 0.5f};
// Shared by all rows of the ranking; what differs from member to member is passed to RankingRow
// beside it.
constexpr RankingRow::Look kMember{
    .layout = "UI_Resources_Q/Xml/Guild_list7.xml", .photoSize = 41, .number = {313.25f, 25.75f}, .numberSize = 14};

GuildDataManager& guild() { return *GuildDataManager::getInstance(); }

// Who came so far gets this.
class PrizeRow : public cUIScrollitem {
public:
    // The row keeps its own copy of the prize, so loadSprite doesn't depend on the manager's list
    // staying as it was.
    explicit PrizeRow(GuildContributeRewardData prize) : m_prize(std::move(prize)) {}
    void loadSprite() override {
        load("UI_Resources_Q/Xml/Guild_contribution_list.xml");
        const RewardPostData& reward = m_prize.reward;
        // A rankFrom of 0 stands for everybody and must be tested first, or it would be printed as
        // a rank. Otherwise a single rank names one number, and a span names both: from 4 to 10
        // passes 4 and 10 to the range text.
        const std::string who = m_prize.rankFrom == 0 ? textOf("SCRIPT_STR_RANKING_EVERYBODY")
                                : m_prize.isSingleRank()
                                    ? textOf("SCRIPT_STR_RANKING", m_prize.rankFrom)
                                    : textOf("SCRIPT_STR_RANKING_RANGE", m_prize.rankFrom, m_prize.rankTo);
        addText(this, who, halved(65.5, 27), {.size = 9, .color = kDark, .maxWidth = 60});
        // Anchored at its right edge, at x = 0.95 * 232 = 220.4, so longer amounts grow to the
        // left.
        addText(this, textOf("SCRIPT_STR_RANKING_CNT", KivoUtility::getPriceString(reward.rewardCount)),
                points(0.95 * 232, 13.5), {.size = 9, .color = kDark, .anchor = {1, 0.5f}});
        // A prize without a picture ends here with its two texts.
        if (reward.imgFile.empty()) return;
        // A picture from the game's own files is scaled below by the reward's imgScale. A
        // downloaded one is given its 24 by 24 size here, so that scale is not applied to it.
        Node* icon = reward.isLocalImage
                         ? static_cast<Node*>(KivoUtility::spriteWithFile(reward.imgFolder + "/" + reward.imgFile))
                         : KivoUtility::createDownloadSprite(reward.imgFolder, reward.imgFile, {24, 24}, {0.5f, 0.5f});
        if (put(icon, this, halved(270, 27)) && reward.isLocalImage) icon->setScale(reward.imgScale);
    }
    void removeSprites() override { removeChildren(); }

protected:
    void createControl(UIResource* r) override { createSprite(r->id.c_str()); }

private:
    const GuildContributeRewardData m_prize;
};

}  // namespace

UIGuildOrderContribute* UIGuildOrderContribute::create() { return make<UIGuildOrderContribute>(); }

UIGuildOrderContribute::UIGuildOrderContribute() {
    m_restoreHud = false;                          // it lies in the guild's window
    // Makes the elements sp_dp and sp_dp2, which the two calls below look up; without them no list
    // would appear.
    load("UI_Resources_Q/Xml/Guild9.xml");
    initRewardList();
    initRankingList();
    // Only the ranking is bound to the news, so initRankingList must bear being called many times.
    news::hear<GuildContributionsTold>({this, &UIGuildOrderContribute::initRankingList});
}

void UIGuildOrderContribute::createControl(UIResource* r) {
    switch (hashStr(r->id.c_str())) {
        case hashStr("sp_dp"):
        case hashStr("sp_dp2"):
            createSprite(r->id.c_str(), false);
            break;  // where the lists are, and how large their rows
        case hashStr("btn_week_last"):
            addButton(r, textOf("SCRIPT_GUILDORDER_CONTRIBUTE_MENT_04"), {this, &UIGuildOrderContribute::onBtnLastRank},
                      9);
            break;
        case hashStr("bg_reword_info"):
            if (Sprite* panel = createSprite(r->id.c_str())) {
                // One column per text: the first is the larger heading, the other three are lines
                // of size 9 below it. The index also completes the text key, so i = 2 takes the
                // one ending in 02; the one ending in 04 belongs to the button above.
                constexpr float kSizes[] = {12.5f, 9, 9, 9}, kX[] = {24, 26, 26, 26}, kY[] = {400.5f, 76, 56, 36};
                for (int i = 0; i < 4; ++i)
                    addText(panel, textOf(MakeStr("SCRIPT_GUILDORDER_CONTRIBUTE_MENT_0%d", i)), halved(kX[i], kY[i]),
                            {.size = kSizes[i], .color = kDark, .maxWidth = 222, .anchor = kLeft});
            }
            break;
        default: createSprite(r->id.c_str()); break;
    }
}

void UIGuildOrderContribute::initRewardList() {
    if (const Node* place = element("sp_dp2"))
        fillList({.cell = place->size(), .visible = 5, .at = place->position()}, guild().contributeRewards,
                 [](const GuildContributeRewardData& prize) { return new PrizeRow(prize); });
}

// Runs at the start and again with each news, so it must not add a second label or rely on earlier
// numbers.
void UIGuildOrderContribute::initRankingList() {
    const Node* place = element("sp_dp");
    if (!place) return;
    const auto& week = guild().contributions(eWeek::thisWeek);
    const Size row = place->size();
    // Made once and kept; later calls only show or hide it. Its x is the middle of a row: the
    // place's x plus half the row's width.
    if (!m_nobody)
        m_nobody = addText(this, textOf("GUILD_NOBODY_PACKED"), points(place->position().x + row.width / 2, 165),
                           {.size = 12, .color = kDark, .maxWidth = row.width});
    m_nobody->setVisible(week.members.empty());
    // Each cell is 5 higher than the row itself, which leaves the gap between rows.
    fillList(
        {.cell = {row.width, row.height + 5}, .visible = 4, .at = place->position(), .extra = row.height * 0.15f},
        week.members, [&](const GuildContributeData& one) {
            // The share in percent: 30 points of 120 give 30 * 100.0 / 120 = 25. The 100.0 keeps
            // the fraction, and a total of 0 gives 0 instead of a division by zero.
            const double share = week.total > 0 ? one.point * 100.0 / week.total : 0;
            return new RankingRow(
                kMember, one.rank, one.memberNo,
                {{textOf(MakeStr("GUILDUSERINFOLAYER_GRADE%d", one.grade)),
                  halved(104, 67.5),
                  {.size = 10, .color = kDark, .anchor = kLeft}},
                 {one.userName, halved(104, 35.5), {.size = 14, .color = kDark, .maxWidth = 112, .anchor = kLeft}},
                 {MakeStr("Lv.%d", one.level), halved(290, 67.5), {.size = 10, .color = kDark, .anchor = {1, 0.5f}}},
                 {textOf("SCRIPT_STR_RANKING_SCORE", KivoUtility::getPriceString(one.point)),
                  halved(347, 49),
                  {.size = 10, .color = kDark, .anchor = kLeft}},
                 {textOf("SCRIPT_STR_RANKING_CONTROBUTE", share),
                  halved(347, 27),
                  {.size = 10, .color = kDark, .anchor = kLeft}}});
        });
}

void UIGuildOrderContribute::onBtnLastRank() {
    // An empty last week is answered with a message, so the popup opens only when it has members
    // to show.
    if (guild().contributions(eWeek::lastWeek).members.empty()) return tell(textOf("SCRIPT_STR_LASTWEEK_DATA_NONE"));
    openPopup(new PopupGuildOrderLastWeekContribute, {.tag = Tag::lastWeek});
}

static TourStop stop{"guild contributions", [] {
                         // The window doesn't wait for this request: it opens with what the
                         // manager already holds, and the news fills the ranking again.
                         KivoSendDataGuild::callGuildOrderContribute(guild().getMyGuildId(),
                                                                     static_cast<int>(eWeek::thisWeek));
                         return openPopup(new UIGuildOrderContribute);
                     }};
