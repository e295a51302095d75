// A research is dragged onto a free place. It takes things, or a ticket that spares them.
#include "commands/inventory/KivoSendDataItem.h"
#include "scene/DemoGame.h"
#include "screens/farm/UILaboratory.h"
#include "state/items/InventoryItemDataManager.h"
#include "state/items/LaboratoryManager.h"
#include "ui/Popups.h"
#include "ui/dialogs/CommonPopup.h"

// Starts researches in the laboratory and checks what they cost and what they bring. begin() goes
// through the window as a player would, while other tests send the request directly or edit the
// server's player. Costs and tickets are compared before and after, and an effect is seen in the
// harvest.
class ResearchTest : public DemoGame {
protected:
    ResearchTest() : DemoGame(builtWorld(), "grown") {}

    // Success is read from the manager: a research that has begun can't be begun again, so
    // checkResearchCanDo() turns false.
    bool begin(int research) {
        openPopup(new UILaboratory)->createPopup(research);
        tap("Yes");
        EXPECT_TRUE(answered());
        return !LaboratoryManager::getInstance()->checkResearchCanDo(research);
    }
    // Counted on the server, so a difference shows what was really booked there.
    int64_t ideas() { return server.player()->count(14, 138); }
};

TEST_F(ResearchTest, TakesATicketOrWhatItNeeds) {
    constexpr int kBatches = 2, kWarmWords = 4;
    enterShop();
    const auto& laboratory = *LaboratoryManager::getInstance();
    ASSERT_TRUE(until([&] { return laboratory.isOnResearchBuff(ResearchData::kMachineTime); }))
        << "what is under way helps from the start";
    const int64_t before = ideas();
    ASSERT_TRUE(begin(kBatches));
    EXPECT_EQ(ideas(), before - 3);
    EXPECT_TRUE(laboratory.isOnResearchBuff(ResearchData::kMachineCount));

    const int tickets = laboratory.getRemainUniqueBoostCount(kWarmWords);
    ASSERT_GT(tickets, 0);
    ASSERT_TRUE(begin(kWarmWords));
    EXPECT_EQ(laboratory.getRemainUniqueBoostCount(kWarmWords), tickets - 1);
    // Asking for the list again replaces the client's own count, so the next check sees the
    // server's number.
    KivoSendDataItem::callResearchList();
    ASSERT_TRUE(answered());
    EXPECT_EQ(laboratory.getRemainUniqueBoostCount(kWarmWords), tickets - 1) << "the server has booked it, too";
}

// What the crop list promises comes.
TEST_F(ResearchTest, MakesFieldsGiveMore) {
    constexpr int kWeather = 3, kFlour = 1, kHillOfWheat = 14, kUsual = 75;
    enterShop();
    ASSERT_TRUE(begin(kWeather));
    // -1 means none found yet; the first piece that is a field of this crop with a state of two
    // values is taken, and later ones are skipped.
    int ripe = -1;  // key of a field
    for (const auto& piece : server.player()->pieces)
        if (ripe == -1 && piece[demo::pieceState].size() == 2 && piece[demo::pieceState][0] == kHillOfWheat)
            ripe = static_cast<int>(demo::numberOf(piece[0]));
    ASSERT_NE(ripe, -1);
    const auto flour = [] { return InventoryItemDataManager::getInstance()->getItemTotalCount(1, kFlour); };
    const int before = flour();
    KivoSendDataItem::callHarvestRecipeMtrl({ripe}, false);
    ASSERT_TRUE(answered());
    // The usual 75 are doubled, so one field must bring 150.
    EXPECT_EQ(flour(), before + 2 * kUsual);
}

TEST_F(ResearchTest, OpensNoWindowForAnIdea) {
    enterShop();
    tap(openPopup(new UILaboratory)->element("mtrl_0"));
    EXPECT_FALSE(findOnFloor<CommonPopup>());
}

TEST_F(ResearchTest, NeedsATicketForWhatIsNotAlwaysOffered) {
    constexpr int kWarmWords = 4;
    enterShop();
    for (const bool withTicket : {true, false}) {
        // Emptied in both rounds, so the request fails whether it claims a ticket or not. It is
        // sent without the window, which leaves the refusal to the server.
        server.player()->more["researchTickets"] = demo::list();
        KivoSendDataItem::callResearchStart(kWarmWords, false, withTicket);
        ASSERT_TRUE(answered());
        EXPECT_TRUE(LaboratoryManager::getInstance()->checkResearchCanDo(kWarmWords));
    }
}
