// Tags and z orders of what stands on the shop floor, above the map. Each screen and popup has its number here, and its
// class beside it. An open one is found by its class: `findOnFloor<PopupStock>()`.
#pragma once

namespace Tag {

// Shared by many
inline constexpr int named = 0;                 // found by its class alone
inline constexpr int popup = 59;                // notices, and popups that close before another opens
inline constexpr int question = 60;             // what opens above a popup: prices, amounts, confirmations
inline constexpr int dialog = 82;               // CommonPopup

// The player, his friends and his post
inline constexpr int options = 9;               // COptionPopup
inline constexpr int coupon = 23;               // GameSceneOptionNewCoupon
inline constexpr int couponResult = 24;         // GameSceneOptionNewCouponSub
inline constexpr int account = 25;              // GameSceneOptionNewAccount
inline constexpr int alert = 26;                // CommonAlertPopup
inline constexpr int longDialog = 49;           // ExtendCommonPopup
inline constexpr int screenshot = 58;           // CPannelScreenShot
inline constexpr int review = 71;               // CPannelReview
inline constexpr int recommender = 81;          // questions about friends and their codes
inline constexpr int message = 86;              // PopupLumoMsg
inline constexpr int quickFriends = 91;         // UIFriendQuick
inline constexpr int notice = 93;               // GameSceneNotice, CPannelEventNotice
inline constexpr int visitors = 94;             // PopupRecentVisitor
inline constexpr int stranger = 95;             // PopupNotFriendProfile
inline constexpr int guestBook = 97;            // PopupProfileGuestBook
inline constexpr int profileEdit = 98;          // PopupProfileEdit
inline constexpr int photoEdit = 99;            // PopupProfilePhotoEdit
inline constexpr int postBox = 126;             // PopupPostBox
inline constexpr int post = 127;                // PopupPostBoxReceive, PopupPostBoxReceiveAll
inline constexpr int quit = 175;                // PopupAdExit
inline constexpr int guildAttendance = 176;     // PopupGuildAttendReward
inline constexpr int guild = 179;               // UIGuild
inline constexpr int loginLink = 188;           // LoginAlertPopup
inline constexpr int friendRanking = 999;       // cUIFriendRanking

// The shop, its staff and its guests
inline constexpr int dressClerk = 2;            // UIDressClerk, UIDressNewCharacter, PopupNewCharacter
inline constexpr int employees = 5;             // UIEmployees
inline constexpr int decoShop = 11;             // UIDecoShop
inline constexpr int training = 15;             // UITraining
inline constexpr int topNotice = 18;            // PopupMainNotice
inline constexpr int shopClass = 20;            // UIShopClass
inline constexpr int quest = 36;                // GameSceneQuest, CPannelQuestEpisode, UIQuestNpcTalk
inline constexpr int questIcon = 64;            // UIMenuQuest, UIQuestArrow
inline constexpr int mentor = 65;               // UITutorialGuide
inline constexpr int mentorArrow = 66;
inline constexpr int advice = 67;               // PopupChooseBreadGame
inline constexpr int affection = 95;            // UILoveDegreeGame
inline constexpr int shopInShop = 107;          // UIShopInShop
inline constexpr int shopInShopUpgrade = 108;   // UIShopInShopUpgradePopup
inline constexpr int driveThru = 109;           // PopupGameDriveThru
inline constexpr int intruder = 110;            // PopupIntruder
inline constexpr int critic = 111;              // PopupCriticCommentGame
inline constexpr int partTimer = 122;           // PopupParttime
inline constexpr int playZone = 125;            // PopupAlbaState
inline constexpr int story = 187;               // TutorialNpcTalkBox, StoryNpcTalkBox, EventStoryNpcTalkBox
inline constexpr int missions = 194;            // PannelDWMQuest

// Recipes, goods and trade
inline constexpr int recipeBook = 13;           // UIRecipeCreate
inline constexpr int cashShop = 41;             // CPannelAddCashGoldNew
inline constexpr int storyChoice = 61;          // CommonPopup about PopupEventOrderSelect
inline constexpr int buyTrash = 102;            // PopupBuyTrash
inline constexpr int firstOffer = 106;          // PopupFirstBuyEvent
inline constexpr int riderTask = 113;           // UIRiderTask
inline constexpr int consumeBonus = 119;        // PopupConsumeBonus
inline constexpr int specialRecipes = 131;      // UISpecialRecipe
inline constexpr int making = 132;              // PopupRecipeCreateState
inline constexpr int amount = 133;              // PopupSlider, PopupGuildOrderSlider
inline constexpr int trade = 136;               // PopupKioskSub, PopupDoubleSlider
inline constexpr int farm = 142;                // UIFarm
inline constexpr int display = 143;             // UIDisplay
inline constexpr int orders = 146;              // UIFourniture
inline constexpr int guildOrders = 147;         // UIGuildOrderSheet
inline constexpr int guildOrderBoard = 148;     // UIGuildOrderBoard
inline constexpr int mixResult = 168;           // PopupItemMixResult
inline constexpr int luckyBox = 169;            // UILuckyBox
inline constexpr int orderRanking = 174;        // PopupFournitureRanking
inline constexpr int packageOffer = 178;        // UIHitPackageShop
inline constexpr int lastWeek = 180;            // PopupGuildOrderLastWeekContribute
inline constexpr int laboratory = 181;          // UILaboratory
inline constexpr int cityMerchant = 183;        // UICityMerchant
inline constexpr int cityMerchantHire = 184;    // PopupCityMerchantHire
inline constexpr int itemSearch = 185;          // PopupItemSearch

// Mercenaries, their gear and pets
inline constexpr int petSkillReset = 44;        // PopupPetSkillReset
inline constexpr int mercenaries = 128;         // UIMercenary
inline constexpr int borrowing = 137;           // CPannelMercenaryRental
inline constexpr int mercenaryUp = 138;         // PopupMercenaryLevelUp, PopupMercenaryGradeUp, PopupMercEnchantResult
inline constexpr int mercenaryTask = 139;       // PopupMercenaryTask
inline constexpr int experience = 140;          // CMercenaryUpgrade
inline constexpr int mercenaryTaskState = 141;  // PopupMercenaryTaskState
inline constexpr int gearEnchant = 144;         // EnchantPopup
inline constexpr int gearEnchanted = 145;       // EnchantResultPopup
inline constexpr int fusionTree = 157;          // UIMercenaryMixInfo
inline constexpr int fusionPick = 158;          // PopupMixReg
inline constexpr int skillUp = 159;             // UIMercSkillUp
inline constexpr int skillUpResult = 160;       // PopupMercSkillLvUp
inline constexpr int pet = 170;                 // UIPetManagement
inline constexpr int mercenaryEnchant = 186;    // MercenaryEnchant

// Dungeons and the arena
inline constexpr int worldMap = 105;            // UIWorldMapLayer
inline constexpr int arena = 149;               // UIArenaLobby
inline constexpr int arenaRival = 150;          // UIArenaSelect
inline constexpr int arenaStage = 151;          // UIArenaStage
inline constexpr int arenaWaitRoom = 152;       // UIArenaWaitRoom
inline constexpr int arenaResult = 153;         // UIArenaResult
inline constexpr int arenaRankUp = 154;         // UIArenaRankUp
inline constexpr int battle = 155;              // UIDungeonAttackLayer
inline constexpr int dailyDungeon = 161;        // UIDailyDungeon
inline constexpr int dailyWaitRoom = 162;       // UIDailyDungeonWaitRoom
inline constexpr int dailyStage = 163;          // UIDailyDungeonStage
inline constexpr int pickRate = 165;            // UIDailyDungeonPickRate: whom one may meet
inline constexpr int pickReward = 166;          // UIDailyDungeonPickRate: what one may win
inline constexpr int sweepReward = 177;         // SweepRewardItemPopup

}  // namespace Tag

namespace Z {

inline constexpr int hud = 6;                   // the HUD, and screens that hide it
inline constexpr int panel = 415;               // stalls, profiles, lists of mercenaries
inline constexpr int inventory = 425;           // opens above a panel
inline constexpr int upgrade = 430;
inline constexpr int screen = 440;
inline constexpr int battle = 450;
inline constexpr int popup = 999;
inline constexpr int alert = 2147483646;
inline constexpr int top = 2147483647;

}  // namespace Z
