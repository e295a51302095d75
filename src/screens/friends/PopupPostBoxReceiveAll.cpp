/*
 * Adds up a batch of taken letters by kind of reward and shows one row for each kind whose total
 * is above zero. The constructor takes over the letters, loads the layout and then has
 * createItemList run every line of the table through sumOf. Each total becomes a SumCell in a list
 * that is placed by the layout's dummy element, so the layout has to be loaded first. The OK
 * button hands the same letters, one by one, to the post box if it is still open, and then closes
 * this popup.
 */
#include "screens/friends/PopupPostBoxReceiveAll.h"

#include "core/KivoSoundManager.h"
#include "core/KivoUtility.h"
#include "data/StringDefineDataManager.h"
#include "engine/Sprite.h"
#include "screens/friends/PopupPostBox.h"
#include "screens/friends/PostRewards.h"
#include "ui/Popups.h"
#include "ui/TourStop.h"
#include "ui/lists/PopupCell.h"

namespace {

// In the order of the lines. Where `words` is a unit, the amount goes before it.
struct Line {
    // Picks the letters that count towards this row and also the picture shown in it.
    RewardType type;
    const char* words;
    bool isUnit = false;
};
// Rows appear in this order. A kind without a line here gets no row; a friend's gift has none of
// its own because sumOf spreads it over gold and experience.
constexpr Line kLines[] = {{RewardType::gold, "SCRIPT_STR_GOODS_1", true},
                           {RewardType::cash, "SCRIPT_STR_GOODS_2", true},
                           {RewardType::exp, "SCRIPT_STR_EXP", true},
                           {RewardType::ticket, "DESC_POPUP_POST_GET_10"},
                           {RewardType::ticketHigh, "DESC_POPUP_POST_GET_11"},
                           {RewardType::ticketTheme, "DESC_POPUP_POST_GET_13"},
                           {RewardType::energy, "DESC_POPUP_POST_GET_12"},
                           {RewardType::specialPoints, "DESC_POPUP_POST_GET_14"},
                           {RewardType::ticketPremium, "DESC_POPUP_POST_GET_15"}};

// A friend's gift is gold and experience.
int64_t sumOf(const std::vector<PostData>& posts, RewardType type) {
    // A gift with value 500 and second value 20 beside a gold letter of 300 gives 800 for gold and
    // 20 for exp.
    int64_t sum = 0;
    for (const PostData& post : posts) {
        const bool isGift = post.rewardType == RewardType::friendGift;
        if (post.rewardType == type || (isGift && type == RewardType::gold)) sum += post.rewardValue;
        if (isGift && type == RewardType::exp) sum += post.rewardSecondValue;
    }
    return sum;
}

class SumCell : public PopupCell {
public:
    SumCell(UIBasePopup* popup, const Line& line, int64_t sum)
        : PopupCell(popup, "UI_Resources_Q/Xml/post_popup2_list.xml"), m_line(line), m_sum(sum) {}

    void createControl(UIResource* r) override {
        Sprite* row = createSprite(r->id.c_str());
        const std::string amount = KivoUtility::getPriceString(m_sum);
        put(makePostPicture(amountOf(m_line.type, m_sum), 30), row, part(0.13, 0.5));
        addText(row, m_line.isUnit ? amount + " " + textOf(m_line.words) : textOf(m_line.words, amount),
                part(0.26, 0.5), {.size = 13, .maxWidth = row ? row->size().width * 0.7f : 0, .anchor = {0, 0.5f}});
    }

private:
    // A reference is enough, since the lines live in the constant table above for the whole run.
    const Line& m_line;
    const int64_t m_sum;
};

}  // namespace

PopupPostBoxReceiveAll::PopupPostBoxReceiveAll(std::vector<PostData> posts) : m_posts(std::move(posts)) {
    constexpr int kSound = 5;
    playSound(kSound);
    load("UI_Resources_Q/Xml/post_popup2.xml");
    setPositionCenter();
    createItemList();
}

void PopupPostBoxReceiveAll::createItemList() {
    constexpr int kMost = 3;
    const Node* dummy = element("dummy");
    if (!dummy) return;
    std::vector<std::pair<const Line*, int64_t>> sums;
    for (const Line& line : kLines)
        if (const int64_t sum = sumOf(m_posts, line.type); sum > 0) sums.emplace_back(&line, sum);
    // The 3 added to the height leaves a gap between rows.
    const Size cell{dummy->size().width, dummy->size().height + 3};
    // Two kinds give 2 visible rows and five give 3. No kinds still give 1, so the list never has
    // a height of zero rows.
    const int visible = std::clamp(static_cast<int>(sums.size()), 1, kMost);
    // Half of the unused height shifts the list, which keeps a short one in the middle. With a
    // dummy 40 high a cell is 43, so two rows leave 43 free and start 21.5 further on.
    const float free = cell.height * static_cast<float>(kMost - visible);
    fillList({.cell = cell,
              .visible = visible,
              .at = dummy->box().corner() + Point{0, free / 2},
              .extra = sums.size() > kMost ? 12.f : 0.f},
             sums, [this](const auto& sum) { return new SumCell(this, *sum.first, sum.second); });
}

void PopupPostBoxReceiveAll::createControl(UIResource* r) {
    if (r->id == "dummy") createSprite("dummy", false);
    else if (r->id == "btn_ok")
        addButton(r, textOf("SCRIPT_STR_CONFIRM"), {this, [this] {
                      // The post box is looked up at the press, not earlier, because it may have
                      // gone by then; with none found the loop is skipped. The loop reads m_posts,
                      // a member of this popup, so closing comes last.
                      auto* box = findOnFloor<PopupPostBox>();
                      for (size_t i = 0; box && i < m_posts.size(); ++i)
                          box->addEffectMtrl(m_posts[i].rewardType, static_cast<int>(i));
                      BackToGamePlay();
                  }});
    else createSprite(r->id.c_str());
}

static TourStop stop{
    "all post taken", [] {
        return openPopup(new PopupPostBoxReceiveAll({amountOf(RewardType::gold, 12000), amountOf(RewardType::cash, 20),
                                                     amountOf(RewardType::energy, 5), amountOf(RewardType::ticket, 1)}),
                         {.tag = Tag::post, .z = Z::screen});
    }};
