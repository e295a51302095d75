// The pack as the game reads it: what it lists, names and refers to must be there.
#include <cairo/cairo.h>
#include <gtest/gtest.h>
#include <json/json.h>
#include <minizip/unzip.h>
#include <zlib.h>

#include <algorithm>
#include <cctype>
#include <cstring>
#include <fstream>
#include <map>
#include <pugixml.hpp>
#include <regex>
#include <set>
#include <sstream>

#include "World.h"

namespace fs = std::filesystem;

namespace {

// Two roots that the tests share: what lies in the package itself, and what the game fetches. The
// helpers below turn files under them into strings, rows of text cells, picture sizes or numeric
// records, and the tests compare these with one another. Nothing is cached between calls, so the
// tests may run in whatever order. Both paths are set while the program starts, so builtWorld()
// has to work before main.
const fs::path package = builtWorld() / "package/EN", downloads = builtWorld() / "cdn/patch_new";

// A file that cannot be opened marks the test as failed but does not end it: the caller goes on
// with an empty string and must cope with that. Binary mode keeps the bytes as they are on disk,
// which the checksums and the records of numbers depend on.
std::string read(const fs::path& file) {
    std::ifstream in(file, std::ios::binary);
    EXPECT_TRUE(in) << file;
    return {std::istreambuf_iterator<char>(in), {}};
}

// The entry's name must match in case, too. The buffer takes 1 << 20 bytes, or 1048576, and one
// call reads the entry, so a longer one would come back cut to that length.
std::string unzipped(const fs::path& archive, const char* name) {
    std::string bytes(1 << 20, 0);
    unzFile zip = unzOpen(archive.c_str());
    const bool open = zip && unzLocateFile(zip, name, 1) == UNZ_OK && unzOpenCurrentFile(zip) == UNZ_OK;
    EXPECT_TRUE(open) << archive << " " << name;
    // A negative count from unzReadCurrentFile means an error. Raising it to 0 keeps it from
    // turning into a huge size in resize, and the caller gets an empty string.
    bytes.resize(open ? std::max(unzReadCurrentFile(zip, bytes.data(), bytes.size()), 0) : 0);
    unzClose(zip);
    return bytes;
}

using Row = std::map<std::string, std::string>;

// Reads a property list made of an array of dicts into one map for each dict, with the cells left
// as text. Each call parses the file anew and returns its own copy. A missing or empty table fails
// the test here and returns no rows, so a loop over it simply does nothing.
std::vector<Row> table(const std::string& name) {
    pugi::xml_document file;
    EXPECT_TRUE(file.load_file((downloads / "Plist" / (name + ".plist")).c_str())) << name;
    std::vector<Row> rows;
    for (pugi::xml_node dict : file.child("plist").child("array").children("dict")) {
        rows.emplace_back();
        // In a plist the value is the element right after its key. That holds for next_sibling()
        // because pugixml by default drops text that is only white space between elements. A key
        // given twice in one dict keeps its last value.
        for (pugi::xml_node key : dict.children("key")) rows.back()[key.text().get()] = key.next_sibling().text().get();
    }
    EXPECT_FALSE(rows.empty()) << name;
    return rows;
}

// The width and height of a PNG file, from its header.
std::pair<int, int> sizeOf(const fs::path& picture) {
    const std::string bytes = read(picture);
    // An empty string from a missing file ends here as well and gives 0 by 0, so comparisons with
    // the size fail instead of reading past the end.
    if (bytes.size() < 24) return {};
    // PNG stores its numbers with the highest byte first: 0, 0, 0, 88 gives 88, and 0, 0, 1, 44
    // gives 256 + 44 = 300. The bytes are read as unsigned, since a plain char above 127 could
    // turn negative and spoil the sum.
    const auto number = [&](int at) {
        const auto* b = reinterpret_cast<const unsigned char*>(bytes.data()) + at;
        return b[0] << 24 | b[1] << 16 | b[2] << 8 | b[3];
    };
    // Eight bytes of signature, four of length and four of the name IHDR come first, so the width
    // starts at 16 and the height at 20.
    return {number(16), number(20)};
}

// Records of 32-bit numbers, as their files hold them.
struct Records {
    // The number of columns is not in the file. The caller has to give the right one, or the rows
    // shift against each other.
    Records(const char* name, size_t columns) : columns(columns), bytes(read(package / "Kivodata" / name)) {}
    // The division drops an unfinished record at the end, and a file that could not be read has
    // size 0.
    int size() const { return int(bytes.size() / 4 / columns); }
    template <class Number = int>
    Number at(int row, int column) const {
        // Number must be a type of four bytes, int or float here, since just that many are copied.
        // In records of 3 columns, row 2 and column 1 start at (2 * 3 + 1) * 4 = 28. Neither index
        // is checked, so callers keep them within size() and columns. memcpy is used because the
        // bytes of a string need not be aligned for a number.
        Number value;
        std::memcpy(&value, bytes.data() + (row * columns + column) * 4, 4);
        return value;
    }
    size_t columns;
    std::string bytes;
};

}  // namespace

// Checks the list in both directions: a listed file must exist and have the given checksum, and at
// the end the counts show whether a file on disk is left out of the list.
TEST(Pack, ListsEveryDownloadWithItsChecksum) {
    const std::string text = unzipped(builtWorld() / "cdn/patch/downloadlist.zip", "downloadlist.txt");
    std::istringstream list(text);
    std::set<std::string> listed;
    // A line holds folder, name and checksum, parted by tabs. The loop ends at the first line that
    // lacks one of the three.
    for (std::string folder, name, sum;
         std::getline(list, folder, '\t') && std::getline(list, name, '\t') && std::getline(list, sum);) {
        // Joined as strings, because the folder begins with a slash: the / operator of a path
        // would take it for an absolute path and drop the root before it.
        const std::string bytes = read(downloads.string() + folder + name);
        // The list holds the CRC-32 as a decimal number without sign, so it is compared as text in
        // that form.
        EXPECT_EQ(sum, std::to_string(crc32(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size())));
        EXPECT_TRUE(folder.front() == '/' && folder.back() == '/') << folder;
        EXPECT_LT(folder.size() + name.size() + sum.size(), 250u);
        // Being a set, this counts a file listed twice once, so a double entry cannot make up for
        // a missing one in the comparison below.
        listed.insert(folder + name);
    }
    size_t files = 0;
    for (const auto& entry : fs::recursive_directory_iterator(downloads)) files += entry.is_regular_file();
    EXPECT_EQ(listed.size(), files);
    EXPECT_GT(std::stoi(read(builtWorld() / "cdn/patch/patchversion.txt")), 0);
}

// Follows the references from file to file: an action names an animation, an animation its first
// and last frame, a layer a kind and a frame, and a strip of that kind the picture the frame is
// cut from. Each index must fall inside the file it points into.
TEST(Pack, MovesEveryBodyInEveryAction) {
    const Records animations("ANIMATION_DATA_CAT.kivo", 3), frames("FRAMEDATA_CAT.kivo", 3),
        layers("ANIDATA_LAYER_CAT.kivo", 14), strips("TEXTUREINFO_CAT.kivo", 17), sets("FURINFO_CAT.kivo", 2);

    Json::Value file;
    std::istringstream(read(package / "Kivodata/animationId.json")) >> file;
    // The list is one string inside the JSON array, with two characters before the numbers and one
    // after them. Taking size - 3 characters from position 2 leaves the numbers: of six characters
    // with 5,7 in the middle, the three from position 2 remain.
    const std::string text = file["ani_id"][0].asString();
    std::istringstream numbers(text.substr(2, text.size() - 3));
    int actions = 0;
    for (std::string number; std::getline(numbers, number, ','); ++actions) {
        const int record = std::stoi(number);
        // This has to be an ASSERT, as the lines below read the record and at() does not check its
        // row.
        ASSERT_TRUE(record >= 0 && record < animations.size()) << "action " << actions;
        // The end of an animation of one frame would come before anyone waits for it.
        EXPECT_GT(animations.at(record, 2), animations.at(record, 1)) << "action " << actions;
        // The last frame is itself an index into the frames, so it must be smaller than their
        // number, not equal to it.
        EXPECT_LT(animations.at(record, 2), frames.size()) << "action " << actions;
    }
    // A list that is empty or cut short would otherwise pass, since the loop would have little to
    // check.
    EXPECT_GT(actions, 2400);

    // The order of the lines matters: column 2 of a strip is the position of its picture in this
    // list, counted from 0.
    std::vector<std::pair<int, int>> pictures;
    std::istringstream names(read(package / "Kivodata/TEXTURENAME_CAT.kivo"));
    for (std::string name; std::getline(names, name);) {
        EXPECT_LE(name.size(), 63u);
        pictures.push_back(sizeOf(downloads / "Images" / (name + ".png")));
    }
    std::set<int> looks;
    // Column 1 holds the look. The set drops repeated ones, so twenty rows with the same value
    // count as one look.
    for (int i = 0; i < sets.size(); ++i) looks.insert(sets.at(i, 1));
    EXPECT_GE(looks.size(), 20u) << "a crowd of twins";

    // Each layer's frame lies within the picture of every strip of its kind. Second layers share the strip of the
    // first.
    const std::map<int, int> second{{24, 13}, {25, 6}, {26, 17}, {29, 15}, {30, 15}, {31, 15}, {33, 32}};
    // Many layers show the same frame of the same kind. Gathering the pairs first means that each
    // is held against the strips just once.
    std::set<std::pair<int, int>> shown;
    for (int i = 0; i < layers.size(); ++i) {
        const int kind = layers.at(i, 0);
        shown.emplace(second.count(kind) ? second.at(kind) : kind, layers.at(i, 1));
    }
    for (const auto& [kind, frame] : shown) {
        int found = 0;
        for (int i = 0; i < strips.size(); ++i) {
            if (strips.at(i, 0) != kind) continue;
            ++found;
            // The checked at() throws if a strip points beyond the list of names, which fails the
            // test. A picture that could not be read has size 0 by 0.
            const auto [width, height] = pictures.at(strips.at(i, 2));
            // Frames lie side by side, so the frame number moves only the horizontal position.
            // With a start of 10 and a step of 50, frame 3 gives 10 + 3 * 50 = 160, and the
            // picture must be at least that wide. These columns hold floats, unlike the kind and
            // the picture's index.
            EXPECT_LE(strips.at<float>(i, 4) + frame * strips.at<float>(i, 3), width) << kind << " " << frame;
            EXPECT_LE(strips.at<float>(i, 5) + strips.at<float>(i, 7), height) << kind << " " << frame;
        }
        // Without this, a kind that has no strip would pass, because the inner loop would have
        // nothing to compare.
        EXPECT_GT(found, 0) << "no picture for layers of kind " << kind;
    }
}

TEST(Pack, NamesACurrencyForEachPrice) {
    // The type is looked at only if the price is not "0", so a free item may leave it out
    // altogether. For the others a missing cell throws and fails the test.
    for (const Row& row : table("ShopItems"))
        EXPECT_TRUE(row.at("Price") == "0" || std::stoi(row.at("Price_type")) > 0) << row.at("Name");
}

// Each room of the pack may add rows to these.
TEST(Pack, DescribesEachThingOnce) {
    // Table and the column that must be unique in it. The cells are compared as text, so "7" and
    // "07" would count as two keys.
    const std::pair<const char*, const char*> keys[] = {
        {"sound", "no"}, {"recipe_mtrl", "mtrlNum"}, {"NPC", "npc_id"}, {"gear", "index"}};
    for (const auto& [name, key] : keys) {
        // Made anew for each table: the same number may stand in two tables, but not twice in one.
        std::set<std::string> known;
        for (const Row& row : table(name)) EXPECT_TRUE(known.insert(row.at(key)).second) << name << " " << row.at(key);
    }
}

// Luck lets a pet bring both of two finds that are alike.
TEST(Pack, LeavesEachDungeonSomethingForLuckyPets) {
    // From a material's number to its dungeon group, for those that have one. It must be filled
    // before the boxes are counted, which look the groups up here.
    std::map<std::string, std::string> groups;
    for (const Row& row : table("recipe_mtrl"))
        if (row.contains("Dungeon_group")) groups[row.at("mtrlNum")] = row.at("Dungeon_group");
    // Only rows of ItemType "3" count. A box with two finds of group 4 and one of group 5 gets the
    // counts 2 and 1, and the 2 is enough for the dungeon that rewards with it. A dungeon whose
    // box has no such rows finds an empty map and fails.
    std::map<std::string, std::map<std::string, int>> alike;  // by box and group
    for (const Row& row : table("BoxItems"))
        if (row.contains("ItemType") && row.at("ItemType") == "3") ++alike[row.at("BoxID")][groups[row.at("Type1")]];
    for (const Row& row : table("Dungeon"))
        EXPECT_TRUE(std::ranges::any_of(alike[row.at("Reward")], [](const auto& one) { return one.second > 1; }))
            << row.at("Name");
}

TEST(Pack, RefersToRowsThatAreThere) {
    // The numbers in this column of table must be found under key in the table to. A new relation
    // between tables needs only a new line in the list below.
    struct Reference {
        const char *table, *column, *to, *key;
    };
    constexpr Reference kReferences[] = {{"NPC_soldier", "StageBonus", "StageMap", "ID"},
                                         {"NPC_soldier", "Pskill", "skill", "Index"},
                                         {"NPC_soldier", "Askill", "skill", "Index"},
                                         {"skill", "function", "skill_function", "Index"},
                                         {"skill", "levelup", "skill_levelup", "Index"},
                                         {"Awaken", "skill_adv", "skill", "Index"},
                                         {"Monster", "Askill", "skill", "Index"},
                                         {"Dungeon", "Stage", "StageMap", "ID"},
                                         {"Dungeon", "PreDungeon", "Dungeon", "ID"},
                                         {"Dungeon", "Reward", "BoxItems", "BoxID"},
                                         {"Dungeon", "RegenMonster_test", "Monster", "ID"},
                                         {"event_dungeon", "rewardBox", "BoxItems", "BoxID"},
                                         {"event_dungeon", "buff_Npc", "NPC_soldier", "npc_id"},
                                         {"Mix_soldier", "rwd_no", "NPC_soldier", "npc_id"},
                                         {"gear", "private_no", "NPC_soldier", "NO"},
                                         {"dragon_basic", "monster", "Monster", "ID"},
                                         {"dragon_food", "kind", "recipe_mtrl", "mtrlNum"},
                                         {"LuckyBoxItems", "ItemID", "ShopItems", "ObjectNum"},
                                         {"Lab_Boost", "ability", "Lab_Boost_Ability", "ability_id"}};
    // A cell may hold several numbers with something else between them. They are picked out one by
    // one, so "12,-1" gives 12 and -1, and a cell without digits asks for nothing.
    const std::regex number("-?[0-9]+");
    for (const auto& [name, column, to, key] : kReferences) {
        // Cells use -1 and 0 for no reference. Putting both in the set from the start lets them
        // pass without a special case in the loop.
        std::set<std::string> known{"-1", "0"};        // none
        for (const Row& row : table(to)) known.insert(row.at(key));
        for (const Row& row : table(name)) {
            const auto found = row.find(column);
            // An absent column counts as an empty cell. The copy needs a name of its own, because
            // the regex iterator keeps pointing into the string while the loop runs.
            const std::string cell = found == row.end() ? "" : found->second;
            for (std::sregex_iterator one(cell.begin(), cell.end(), number), end; one != end; ++one)
                EXPECT_TRUE(known.contains(one->str())) << name << " " << column << " " << one->str();
        }
    }
}

// -1 where the row has none.
static int number(const Row& row, const char* column) {
    // An empty cell has to be caught before std::stoi, which throws if it finds no number.
    const auto cell = row.find(column);
    return cell == row.end() || cell->second.empty() ? -1 : std::stoi(cell->second);
}

// Whoever has just reached a level finds all that its wishes, recipes and rides ask for, and can use what it gives.
TEST(Pack, AsksForNothingThatOpensLater) {
    using Levels = std::map<std::string, int>;
    // Maps each key to the lowest level at which one of its rows opens. Several rows may share a
    // key, as the levels of a recipe do: with rows at 12 and 8 the result is 8. A row without a
    // level counts as -1 and so as open from the start.
    const auto levels = [&](const char* name, const char* key, const char* level) {
        Levels found;
        for (const Row& row : table(name)) {
            const int opens = number(row, level);
            // try_emplace leaves an entry that is already there untouched and says so through
            // isNew. Only then is the smaller of the two levels kept.
            const auto& [entry, isNew] = found.try_emplace(row.at(key), opens);
            if (!isNew) entry->second = std::min(entry->second, opens);
        }
        return found;
    };
    const Levels furniture = levels("ShopItems", "ObjectNum", "Level"), clerks = levels("NPC", "npc_id", "levelcap"),
                 recipes = levels("recipe", "RecipeNum", "limit_level");
    // Not const like the others, because the materials numbered 1 to 9 are set to level 1 below,
    // whatever task_mtrl says of them.
    Levels materials = levels("task_mtrl", "mtrlNum", "limit_level");
    for (const char* ordered : {"1", "2", "3", "4", "5"}) materials[ordered] = 1;
    for (const char* mixed : {"6", "7", "8", "9"}) materials[mixed] = 1;

    const auto expectOpen = [&](const Row& row, const char* column, const Levels& all, int level) {
        // Absent, empty, 0 and -1 all mean that nothing is asked for. The check also ensures that
        // the column exists before row.at() is used.
        if (number(row, column) <= 0) return;
        const auto wanted = all.find(row.at(column));
        // The ASSERT leaves only this lambda, so the test goes on with the next row. It must come
        // before the comparison, which would otherwise read through the end iterator.
        ASSERT_NE(wanted, all.end()) << column << " " << row.at(column);
        EXPECT_LE(wanted->second, level) << column << " " << row.at(column);
    };
    constexpr int kMake = 2, kHire = 25, kFurniture = 74, kHarvest = 75;
    // The kind of a wish decides in which table its target is looked up. Kinds that are not
    // listed, and the -1 of a row without one, are passed over. The pointers refer to the maps
    // above, which live until the test ends.
    const std::map<int, const Levels*> byKind{
        {kMake, &recipes}, {kHire, &clerks}, {kFurniture, &furniture}, {kHarvest, &materials}};
    for (const char* line : {"story_quest1", "story_quest2", "story_quest3"})
        for (const Row& row : table(line))
            for (const std::string place : {"story_quest01_", "story_quest02_"})
                if (const auto kind = byKind.find(number(row, (place + "kind").c_str())); kind != byKind.end())
                    expectOpen(row, (place + "target").c_str(), *kind->second, number(row, "level"));
    // Both kinds of recipe name up to two ingredients in the same columns, but call their own
    // level limit_level and req_level.
    for (const char* column : {"mtrl1_no", "mtrl2_no"}) {
        for (const Row& row : table("recipe")) expectOpen(row, column, materials, number(row, "limit_level"));
        for (const Row& row : table("SpecialRecipe")) expectOpen(row, column, materials, number(row, "req_level"));
    }
    // A recipe that must be known first may open at the same level as the one that needs it, but
    // not later.
    for (const Row& row : table("recipe")) expectOpen(row, "req_recipe_no", recipes, number(row, "limit_level"));
    for (const char* column : {"mtrl_type", "mtrl2_type"})
        for (const Row& row : table("deliverylist")) expectOpen(row, column, materials, number(row, "level"));
    for (const auto& [kinds, name, kind, level] : {std::tuple{"unlock_furniture", "ShopItems", "Kind", "Level"},
                                                   {"unlock_recipe", "recipe", "Kind", "limit_level"}}) {
        // The level in the unlock table must be exactly the lowest one at which a row of that kind
        // opens, not merely no lower. A kind without rows makes at() throw.
        const Levels first = levels(name, kind, level);
        for (const Row& row : table(kinds))
            EXPECT_EQ(first.at(row.at("KindNum")), number(row, "level")) << kinds << " " << row.at("KindNum");
    }
    constexpr int kRecipe = 2;
    for (const Row& row : table("recipe_set")) {
        // A set is whole when its last recipe opens, hence the maximum: with members at levels 4
        // and 10 it is whole at 10, and a recipe given as its reward must be open by then.
        int isWhole = 0;
        std::istringstream members(row.at("License"));
        for (std::string recipe; std::getline(members, recipe, ',');) isWhole = std::max(isWhole, recipes.at(recipe));
        // RewardFurniture holds the number of a recipe when the reward's type is 2. Sets with
        // other rewards are not checked here.
        if (number(row, "RewardType") == kRecipe) expectOpen(row, "RewardFurniture", recipes, isWhole);
    }
}

// Whoever is hired is paid for: at his level there may be as many pieces of his kind as people who stand at one.
TEST(Pack, HasWorkForAllWhoCanBeHired) {
    const std::map<int, const char*> places{{0, "COUNTER"}, {3, "BAKERY"}, {5, "FOOD"}, {7, "FREEZE"}};  // by the job
    for (const Row& cap : table("level_cap"))
        for (const auto& [job, limit] : places) {
            // Counts the clerks of this job whose level is reached. If three with jobtype 5 can be
            // hired by level 10, FOOD at level 10 must be 3 or more. A level without a limit in
            // its cell counts as -1 and fails even if nobody can be hired.
            const auto clerks = std::ranges::count_if(table("NPC"), [&, job = job](const Row& row) {
                return number(row, "jobtype") == job && number(row, "levelcap") <= number(cap, "level");
            });
            EXPECT_GE(number(cap, limit), clerks) << limit << " at level " << cap.at("level");
        }
}

// What is sold, made or asked for under one name is found under it, too: in these words, or as a part of its own name.
TEST(Pack, CallsEachThingByItsName) {
    // Describes one comparison. Rows of table whose kindColumn equals kind are taken; their number
    // is looked up in the key column of the table of, and the name found there is held against the
    // row's words.
    struct Named {
        const char *table, *words, *number, *kindColumn, *kind, *of, *key, *name;
    };
    constexpr Named kNamed[] = {
        {"CraftRecipe", "name", "rwd_no", "rwd_kind", "1", "gear", "index", "name"},
        {"CraftRecipe", "name", "rwd_no", "rwd_kind", "2", "ShopItems", "ObjectNum", "Name"},
        {"PVP_Shop", "Name", "ID", "kind", "3", "ShopItems", "ObjectNum", "Name"},
        {"PVP_Shop", "Name", "ID", "kind", "11", "gear", "index", "name"},
        {"PVP_Shop", "Name", "ID", "kind", "15", "NPC_soldier", "npc_id", "nickname"},
        {"LuckyBoxItems", "Slot_1", "ItemID", "kind", "15", "ShopItems", "ObjectNum", "Name"},
        {"LuckyBoxBonus", "Reward_3_text", "Reward_3_qty", "Reward_3_kind", "3", "ShopItems", "ObjectNum", "Name"},
        {"dragon_food", "Name", "kind", "type", "1", "recipe_mtrl", "mtrlNum", "mtrlName"},
        {"story_quest1", "story_quest01_title", "story_quest01_target", "story_quest01_kind", "2", "recipe",
         "RecipeNum", "RecipeName"},
        {"story_quest1", "story_quest01_title", "story_quest01_target", "story_quest01_kind", "74", "ShopItems",
         "ObjectNum", "Name"},
        {"story_quest2", "story_quest01_title", "story_quest01_target", "story_quest01_kind", "2", "recipe",
         "RecipeNum", "RecipeName"},
        {"story_quest2", "story_quest02_title", "story_quest02_target", "story_quest02_kind", "74", "ShopItems",
         "ObjectNum", "Name"},
        {"story_quest3", "story_quest01_title", "story_quest01_target", "story_quest01_kind", "25", "NPC", "npc_id",
         "nickname"},
        {"story_quest3", "story_quest01_title", "story_quest01_target", "story_quest01_kind", "74", "ShopItems",
         "ObjectNum", "Name"}};
    // Letters pass through unsigned char because std::tolower must not be given a negative value,
    // which a plain char above 127 may be.
    const auto lowered = [](std::string text) {
        std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::tolower(letter); });
        return text;
    };
    for (const Named& one : kNamed) {
        std::map<std::string, std::string> names;
        for (const Row& row : table(one.of)) names[row.at(one.key)] = lowered(row.at(one.name));
        int found = 0;
        for (const Row& row : table(one.table)) {
            const auto kind = row.find(one.kindColumn);
            // Rows of another kind use the same number column for other tables, so they must be
            // skipped before the lookup. A number of "0" refers to nothing.
            if (kind == row.end() || kind->second != one.kind || row.at(one.number) == "0") continue;
            // A number that the other table lacks gives an empty name. The check below has to rule
            // that out by itself, since an empty string is found in every text.
            const std::string words = lowered(row.at(one.words)), name = names[row.at(one.number)];
            // Either may contain the other: "bake a cherry pie" holds "cherry pie", and "cherry"
            // is a part of "cherry pie". Both pass.
            EXPECT_TRUE(!name.empty() && (words.find(name) != words.npos || name.find(words) != name.npos))
                << one.table << ": " << words << " is called " << name;
            ++found;
        }
        // If the kinds were renumbered, no row would match and nothing would be compared. This
        // makes such a line of the list fail.
        EXPECT_GT(found, 0) << one.table << " " << one.kind;
    }
}

TEST(Pack, HasThePicturesThatItsTablesName) {
    for (const Row& row : table("ShopItems")) {
        const std::string name = "Furniture" + row.at("ImgNum");
        const std::string icon = "FurnitureIcon" + row.at("ImgNum") + ".png";
        EXPECT_TRUE(fs::exists(downloads / "Icon_Resources/Furniture" / icon)) << icon;
        const int kind = std::stoi(row.at("Kind")), tile = std::stoi(row.at("Tile"));
        // Kind 3 has a single picture of fixed size in a folder of its own, so the checks for
        // parts and sides are skipped.
        if (kind == 3) {
            EXPECT_EQ(sizeOf(downloads / "Tile" / (name + ".png")), std::pair(88, 44)) << name;
            continue;
        }
        // Above 10 the two digits are multiplied: 23 stands for 2 * 3 = 6 parts. Up to 10 the
        // number itself is the count, so 4 means 4 parts.
        const int parts = tile > 10 ? tile / 10 * (tile % 10) : tile;
        for (int part = 0; part < parts; ++part) {
            // The parts have consecutive numbers, starting at the item's own: ImgNum 120 with 3
            // parts needs the pictures 120, 121 and 122.
            const std::string of = "Furniture" + std::to_string(std::stoi(row.at("ImgNum")) + part) + ".png";
            EXPECT_TRUE(fs::exists(downloads / "Furniture" / of)) << of;
        }
        // Only furniture of kind 0 needs these two further pictures, whose letter follows the
        // number, as in Furniture120L.png.
        for (const char* more : {"L", "R"})
            EXPECT_TRUE(kind != 0 || fs::exists(downloads / "Furniture" / (name + more + ".png"))) << name << more;
    }
    // Cells in the column name of this table hold the names of pictures in that folder of
    // Icon_Resources.
    struct Column {
        const char *table, *name, *folder;
    };
    constexpr Column kColumns[] = {{"recipe", "ImageName", "Recipe"},
                                   {"SpecialRecipe", "Image", "Recipe"},
                                   {"CraftRecipe", "Image", "Recipe"},
                                   {"recipe_mtrl", "mtrlImage", "Rmtrl"},
                                   {"gear", "image", "gear"},
                                   {"skill", "icon_img", "Skill"},
                                   {"NPC_soldier", "thumb", "Mercenary_thumb"},
                                   {"Monster", "Thumb", "Monster"},
                                   {"Lab_Boost", "thumb", "order"},
                                   {"order_story", "image", "order"},
                                   {"event_order_story", "image", "order"},
                                   {"guild_order_story", "image", "order"},
                                   {"guild_order_rewardboxIcon", "icon", "order"},
                                   {"order_species", "box_icon1", "order"},
                                   {"order_species", "box_icon2", "order"}};
    for (const auto& [name, column, folder] : kColumns)
        for (const Row& row : table(name)) {
            const auto cell = row.find(column);
            // One cell may name several pictures, parted by commas. An absent or empty cell gives
            // an empty stream, and nothing is checked.
            std::istringstream pictures(cell == row.end() ? "" : cell->second);
            for (std::string picture; std::getline(pictures, picture, ',');)
                EXPECT_TRUE(fs::exists(downloads / "Icon_Resources" / folder / picture)) << name << ": " << picture;
        }
    for (const Row& row : table("cloth"))  // the first and the bare ones are no pieces of their own
        EXPECT_TRUE(!row.contains("SortNum") || row.at("SortNum") == "0" ||
                    fs::exists(downloads / "Icon_Resources/Costume" / row.at("fileName"))) << row.at("fileName");
    for (const Row& row : table("sound"))
        EXPECT_TRUE(fs::exists(package / "Sound" / (row.at("mp3") + ".mp3"))) << row.at("mp3");
}

// What reaches over the edge of its picture ends there in a straight line.
TEST(Pack, CutsNoIconOffAtItsSides) {
    for (const char* folder : {"Recipe", "Rmtrl"})
        for (const auto& file : fs::directory_iterator(downloads / "Icon_Resources" / folder)) {
            cairo_surface_t* icon = cairo_image_surface_create_from_png(file.path().c_str());
            // cairo reports a file it cannot read through the status and not by a null pointer.
            // The test ends here, since there would be no pixels to look at.
            ASSERT_EQ(cairo_surface_status(icon), CAIRO_STATUS_SUCCESS) << file.path();
            const unsigned char* pixels = cairo_image_surface_get_data(icon);
            const int width = cairo_image_surface_get_width(icon), height = cairo_image_surface_get_height(icon);
            // A pixel takes four bytes, and on a little-endian machine the last of them is its
            // opacity, from 0 to 255. Rows are found by the stride and not by the width, because
            // cairo may pad them.
            const auto isFull = [&](int x, int y) {
                return pixels[y * cairo_image_surface_get_stride(icon) + x * 4 + 3] > 150;
            };
            // Nearly opaque pixels on the four edges are counted together. A corner belongs to two
            // edges and so counts twice. Up to 3 are let through, so a shape may touch the edge
            // with its tip, while a straight run of four pixels fails.
            int cut = 0;
            for (int x = 0; x < width; ++x) cut += isFull(x, 0) + isFull(x, height - 1);
            for (int y = 0; y < height; ++y) cut += isFull(0, y) + isFull(width - 1, y);
            EXPECT_LT(cut, 4) << file.path().filename();
            // The surface belongs to this loop and has to be released for each file.
            cairo_surface_destroy(icon);
        }
}

// Fame comes with the further levels of recipes alone.
TEST(Pack, AsksForNoMoreFameThanThereIs) {
    int all = 0, achievements = 0;
    // The two tables name their fame columns differently. Rows of level "1" are left out of the
    // sum: a recipe whose levels 1, 2 and 3 show 5, 3 and 4 adds only 3 + 4 = 7.
    for (const auto& [name, level, fame] :
         {std::tuple{"recipe", "lv", "RewardFame"}, std::tuple{"SpecialRecipe", "lv", "rwd_Fame"}})
        for (const Row& row : table(name))
            if (row.at(level) != "1") all += std::stoi(row.at(fame));
    // The sum is the most a player can gather, so it must be complete before the limits are held
    // against it.
    for (const Row& row : table("recipe_mtrl2")) EXPECT_LE(std::stoi(row.at("LimitFame")), all) << row.at("index");
    for (const Row& row : table("Achievement")) {
        constexpr const char* kFame = "96";
        if (row.at("achieve_kind") != kFame) continue;
        EXPECT_LE(std::stoi(row.at("achieve_value")), all) << row.at("achieve_title");
        ++achievements;
    }
    // Shows that there are achievements of this kind at all; otherwise the comparison above would
    // never have run.
    EXPECT_GT(achievements, 0);
}

// Nobody would go where more strength earns less for each point of energy.
TEST(Pack, PaysMoreForStrongerCreatures) {
    // Filled before the dungeons are read, as their strength is added up from it. A creature that
    // is not in the table makes at() throw below.
    std::map<std::string, int> powers;
    for (const Row& row : table("Monster")) powers[row.at("ID")] = std::stoi(row.at("BattlePower"));
    // The map keeps the dungeons sorted by strength, which the comparison of neighbours relies on.
    // Of two with equal strength, the one further down the table stays.
    std::map<int, Row> places;  // by their safe strength
    for (const Row& row : table("Dungeon")) {
        int strength = 0;
        std::istringstream creatures(row.at("RegenMonster_test"));
        // A creature that is listed twice counts twice: for "4,4,7" with powers of 100 for 4 and
        // 150 for 7, the strength is 350.
        for (std::string one; std::getline(creatures, one, ',');) strength += powers.at(one);
        places[strength] = row;
    }
    EXPECT_GT(places.size(), 30u);
    // Comparing each place with the next weaker one is enough, because a strict rise from
    // neighbour to neighbour holds for the whole row.
    for (auto next = std::next(places.begin()); next != places.end(); ++next)
        for (const char* reward : {"Gold", "EXP", "Mercenary_EXP"}) {
            // ItemCount is the energy a visit costs: 300 gold for 6 gives 50 for each point, and
            // the next stronger place must give more than 50.
            const auto forEnergy = [&](const Row& row) {
                return std::stod(row.at(reward)) / std::stod(row.at("ItemCount"));
            };
            EXPECT_GT(forEnergy(next->second), forEnergy(std::prev(next)->second))
                << reward << " of " << next->second.at("ID");
        }
}

// Whoever opens boxes for gold, and buys gold for the gems and town boxes for the tickets in them, must not grow rich.
TEST(Pack, HasNoLuckyBoxThatPaysForItself) {
    // Hides the function of the same name within this test. This one keeps fractions and throws if
    // the cell is missing, so that a gap in the table cannot enter the sums as -1.
    const auto number = [](const Row& row, const std::string& column) { return std::stod(row.at(column)); };
    double gem = 0;  // in gold
    // Takes the offer that gives the most gold for a gem. Gems found in a box are thus valued as
    // highly as they can be, which makes the test stricter.
    for (const Row& row : table("Gold")) gem = std::max(gem, number(row, "Gold") / number(row, "Cash"));
    const std::vector<Row> boxes = table("LuckyBoxList"), bonuses = table("LuckyBoxBonus");
    // What one opening brings on average, in gold: the fixed part plus the mean of the finds,
    // weighted by their rates. Rates need not add up to a certain total, since the sum is divided
    // by theirs. With 100 gold at rate 3 and a piece of furniture at rate 1, the mean is 300 / 4 =
    // 75.
    const auto worth = [&](const Row& box, double ticket) {
        const std::map<std::string, double> units{{"1", 1}, {"2", gem}, {"99", ticket}};
        double all = 0, rates = 0;
        for (const Row& row : table("LuckyBoxItems"))
            if (row.at("BoxID") == box.at("No")) {
                // Finds of other kinds count as worth nothing in gold, yet their rates must be
                // added, because they take up their share of the openings.
                rates += number(row, "rate");
                if (const auto unit = units.find(row.at("kind")); unit != units.end())
                    all += number(row, "rate") * number(row, "value") * unit->second;
            }
        return number(box, "RewardInfo") + all / rates;
    };
    const Row &forGold = boxes.front(), &forTickets = boxes.back();
    // Joins "1" for gold and "99" for tickets, and so checks that the first box is paid for in
    // gold and the last in tickets. The sums below depend on that order.
    ASSERT_EQ(forGold.at("cost_type") + forTickets.at("cost_type"), "199");
    double bonus = 0;
    for (const std::string reward : {"Reward_1", "Reward_2", "Reward_4"})  // the third is furniture
        bonus += number(bonuses.front(), reward + "_qty") * (bonuses.front().at(reward + "_kind") == "2" ? gem : 1);
    // The value of a ticket follows from the box it buys: a box worth 600 gold for 3 tickets makes
    // each worth 200. Tickets inside that box count as 0 here, because their value is only being
    // worked out.
    const double ticket = worth(forTickets, 0) / number(forTickets, "cost");
    // The bonus does not come with each box, so a fiftieth of it is added to a single opening.
    EXPECT_LT(worth(forGold, ticket) + bonus / 50, number(forGold, "cost"));
}

TEST(Pack, AsksForNoMoreGemsToFinishAWishThanItGives) {
    constexpr int kGems = 6;
    for (const char* line : {"story_quest1", "story_quest2", "story_quest3"})
        for (const Row& row : table(line)) {
            // Prices are in gems, so they can be compared only with a reward that is paid in gems,
            // too.
            if (number(row, "reward_type") != kGems) continue;
            int price = 0;
            for (const char* part : {"story_quest01_cash", "story_quest02_cash"})
                price += std::max(0, number(row, part));
            EXPECT_LE(price, number(row, "reward_value")) << row.at("story_title");
        }
}

// Or whoever has gems needs no shop.
TEST(Pack, SellsNoGoldCheaplyToWhoeverWillNotWait) {
    constexpr int kMostForAGem = 300, kHour = 3600, kHalfHour = 1800;
    for (const Row& row : table("deliverylist")) {
        // Time below an hour counts as a whole one: 1800 seconds give 1, and 7200 give 2. With a
        // finish_cash of 3, a task of two hours may bring 300 * 2 * 3 = 1800 gold at most.
        const double hours = std::max(1.0, number(row, "Task_Time") / double(kHour));
        EXPECT_LE(number(row, "gold"), kMostForAGem * hours * number(row, "finish_cash")) << row.at("Name");
    }
    for (const Row& row : table("SpecialRecipe")) {
        // Counts the half hours begun after the first. Less one second, 1800 gives 0, 1801 gives 1
        // and 5400 gives 2. At 4 gems and 1 more for each further half hour, 5400 seconds cost 6
        // gems and allow 1800 gold.
        const int more = (number(row, "cost_time") - 1) / kHalfHour;
        EXPECT_LE(number(row, "rwd_gold"),
                  kMostForAGem * (number(row, "cost_cash") + more * number(row, "cost_add_cash")))
            << row.at("name");
    }
}

// Whoever finds no line of his kind says the first of the table, which is a guest's.
TEST(Pack, GivesEverybodyHisWords) {
    // Two views of the same lines: by type and sex, for what anybody may say, and by type and
    // speaker, for what one clerk says himself.
    std::set<std::pair<std::string, std::string>> said, own;
    for (const Row& row : table("NPC_ment")) {
        said.emplace(row.at("Type"), row.at("sex"));
        own.emplace(row.at("Type"), row.at("NPC"));
    }
    for (const int type : {4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21, 22})
        for (const char* sex : {"0", "1"})
            EXPECT_TRUE(said.contains({std::to_string(type), sex})) << type << ", " << sex;
    // Both count rows by clerk. Looking up a clerk without rows gives 0, which fails the checks
    // below instead of throwing.
    std::map<std::string, int> skills, advice;
    for (const Row& row : table("PassiveSkill")) ++skills[row.at("NPCID")];
    for (const Row& row : table("advice_selectment")) ++advice[row.at("npc")];
    for (const Row& row : table("NPC")) {
        const std::string clerk = row.at("npc_id");
        EXPECT_TRUE(own.contains({"16", clerk})) << row.at("nickname") << " has nothing to say";
        EXPECT_GT(advice[clerk], 1) << row.at("nickname") << " has one worry for ever";
        // Each degree of affection must have its skill, so the count has to match the rows of
        // love_degree exactly; one too many fails as well.
        EXPECT_EQ(skills[clerk], int(table("love_degree").size())) << row.at("nickname") << " learns nothing";
    }
}

// Collects the keys of the game's texts without the texts themselves. If the file cannot be
// loaded, the set is empty, and the tests that use it report each key they look for.
std::set<std::string> textKeys() {
    std::set<std::string> keys;
    pugi::xml_document strings;
    EXPECT_TRUE(strings.load_file((package / "UI_Resources_Q/Xml/StringDefineEN.xml").c_str()));
    for (pugi::xml_node text : strings.child("DATAPACKET").child("ROWDATA").children())
        keys.insert(text.attribute("key").value());
    return keys;
}

// The keys in a source file that begin with this; not those that are put together only as the game runs.
std::vector<std::string> keysIn(const std::string& code, const std::string& opening) {
    std::vector<std::string> keys;
    for (size_t at = 0; (at = code.find(opening, at)) != code.npos; at += opening.size()) {
        // On the first line rfind finds nothing, and npos + 1 wraps to 0, the start of the code.
        // The search for the opening quote begins at the match itself, so an opening such as "STR_
        // keeps its letters as part of the key, while in textOf(" the quote comes after the call's
        // name.
        const size_t line = code.rfind('\n', at) + 1, start = code.find('"', at) + 1, end = code.find('"', start);
        // The character after the closing quote tells whether the literal is the whole key. A plus
        // sign or another literal, even on the next line, means that more is joined to it.
        const size_t next = code.find_first_not_of(" \n", end + 1);
        const bool isComment = code.substr(line, at - line).find("//") != code.npos;
        if (isComment || next == code.npos || code[next] == '+' || code[next] == '"') continue;
        std::string key = code.substr(start, end - start);
        // Source code writes a line break as a backslash and an n, but the key holds the break
        // itself, so the two characters are replaced by one before the lookup.
        for (size_t i = 0; (i = key.find("\\n", i)) != key.npos;) key.replace(i, 2, "\n");
        // A literal with a percent sign that is found by its prefix may be a pattern to be filled
        // in, so it is left out. Inside a call such as textOf(" it is taken as the key itself.
        if (opening.front() != '"' || key.find('%') == key.npos) keys.push_back(key);
    }
    return keys;
}

std::vector<fs::path> sourcesOfTheGame() {
    // Climbs from the built world to the first folder above it that holds the sources. At the root
    // the loop ends even without a find, and the directory iterator below then throws if there is
    // no src.
    fs::path house = builtWorld();
    while (!fs::exists(house / "src/CMakeLists.txt") && house.has_relative_path()) house = house.parent_path();
    std::vector<fs::path> files;
    // Files that lie directly in a folder called debug are left out, so what they ask for need not
    // be in the pack.
    for (const auto& entry : fs::recursive_directory_iterator(house / "src"))
        if (entry.is_regular_file() && entry.path().parent_path().filename() != "debug") files.push_back(entry.path());
    return files;
}

TEST(Pack, HasTheSoundsThatTheGameAsksFor) {
    std::set<std::string> numbers;
    for (const Row& row : table("sound")) numbers.insert(row.at("no"));
    // Relies on how the sources name their constants: kDoorSound = 12 is found and gives 12. A
    // constant named or written otherwise is not checked.
    const std::regex constant(R"(k\w*Sound = (\d+))");
    int asked = 0;
    for (const fs::path& file : sourcesOfTheGame()) {
        const std::string code = read(file);
        for (std::sregex_iterator found(code.begin(), code.end(), constant), end; found != end; ++found, ++asked)
            EXPECT_TRUE(numbers.contains((*found)[1])) << file.filename() << ": " << found->str();
    }
    // Guards the search itself: if the constants were renamed or the sources not found, few or no
    // matches would remain and the test would fail.
    EXPECT_GT(asked, 30);
}

TEST(Pack, HasTheTextsThatTheGameAsksFor) {
    const std::set<std::string> texts = textKeys();
    int asked = 0;
    for (const fs::path& file : sourcesOfTheGame()) {
        const std::string code = read(file);
        // The first two openings catch literals handed straight to a call, the other four catch
        // keys by their prefix wherever they stand. A key that matches both ways is checked and
        // counted twice, which does no harm.
        for (const char* opening : {"textOf(\"", "translated(\"", "\"DESC_", "\"SCRIPT_", "\"POPUP_", "\"STR_"})
            for (const std::string& key : keysIn(code, opening)) {
                ++asked;
                EXPECT_TRUE(texts.contains(key)) << file.filename() << " asks for " << key;
            }
    }
    EXPECT_GT(asked, 1000);
}

TEST(Pack, HasThePicturesAndTextsThatItsLayoutsName) {
    const std::set<std::string> texts = textKeys();
    int layouts = 0;
    for (const auto& entry : fs::recursive_directory_iterator(package)) {
        // The table of texts lies among the layouts but has no scene, so it is passed over.
        if (entry.path().extension() != ".xml" || entry.path().filename() == "StringDefineEN.xml") continue;
        // Adds the name of the layout to the failures reported below, whose own messages show only
        // the element.
        SCOPED_TRACE(entry.path().filename());
        pugi::xml_document layout;
        ASSERT_TRUE(layout.load_file(entry.path().c_str()));
        ++layouts;
        for (pugi::xml_node element : layout.child("scene").children()) {
            const std::string text = element.attribute("txt").value();
            if (std::strcmp(element.attribute("type").value(), "label") == 0) {
                EXPECT_TRUE(element.attribute("x") && element.attribute("y") && element.attribute("size") &&
                            element.attribute("color"))
                    << element.attribute("id").value();
                // A label holds either a key or plain words. It is taken for a key if it has an
                // underscore and neither a space nor a small letter: STR_OK must be among the
                // texts, while Level_up is shown as it stands.
                const bool key =
                    text.find('_') != text.npos && text.find_first_of(" abcdefghijklmnopqrstuvwxyz") == text.npos;
                EXPECT_TRUE(!key || texts.count(text)) << text;
            } else {
                EXPECT_TRUE(element.attribute("openglX") && element.attribute("openglY"))
                    << element.attribute("id").value();
                // Pictures are named by their path from the root of the package, not from the
                // folder of the layout.
                EXPECT_TRUE(fs::exists(package / element.attribute("img").value())) << element.attribute("img").value();
            }
        }
    }
    // With no layouts found, nothing above would have been checked.
    EXPECT_GT(layouts, 3);
}
