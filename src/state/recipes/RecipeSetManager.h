// The sets of recipes that the player collects: a whole one brings a reward, a part of one unlocks trainings.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/Lasting.h"
#include "data/TableStore.h"
#include "data/recipes/TrainingManager.h"

struct RecipeData;

struct RecipeSetData {
    enum Reward { kFurniture = 1, kRecipe = 2, kClothes = 3 };

    int index = -1, setNum = -1;
    std::array<int, 2> trainings{};                 // that it unlocks
    int rewardType = -1, reward = 0;
    std::array<int, 5> recipes{-1, -1, -1, -1, -1};
    int elementNum = -1;                            // how many of them count
    bool isOfGroups = false;                        // the numbers are groups of recipes
    bool isLegendary = false;                       // the others are not shown any more
    std::array<int, 4> bonus{2, 4, 7, 10};
    std::string name, image;
};

class RecipeSetManager : public TableStore<RecipeSetData> {
public:
    static RecipeSetManager* getInstance();

    std::vector<const RecipeSetData*> getSortList() const { return findAll(&RecipeSetData::isLegendary, true); }
    const RecipeSetData* getItemByID(int set) const;
    const RecipeSetData* getItemByRecipeID(int recipe) const;
    const RecipeSetData* getItemByRewardRcId(int recipe) const;  // which gives this recipe

private:
    RecipeSetManager();
};

// One set of which the player has a recipe.
struct InvenRecipeSetInfo {
    struct Member {
        int recipeNum = 0;
        bool collected = false;
    };
    const RecipeSetData* setData = nullptr;
    std::array<Member, 5> members{};
    bool isNew = false;                             // since the player looked at it last
    bool acquiredNow = false;                       // its first recipe has just come
    bool completeNotice = false;                    // and its last one: to be told once

    int setNum() const { return setData->setNum; }
    bool isCompleted() const;
    bool isRewarded() const;
};

enum TRAINING_SORT { kTrainingAll = 0, kTrainingWaiting = 1, kTrainingOwned = 2, kTrainingNotOwned = 3 };

struct RecipeSetRewarded {};  // news

class RecipeSetInven : public Lasting<RecipeSetInven, Until::otherPlayer> {
public:
    void init();                                    // anew, from what the player owns
    void addRecipe(const RecipeData& recipe);       // that he has just got
    const InvenRecipeSetInfo* getRecipeSet(int set) const;
    const InvenRecipeSetInfo* getRecipeTraining(int training) const;
    void newCheckCompleted(int set);                // it is not new any more
    void acquiredNowCompleted(int set);             // it has been told that it is begun, or whole

    const std::vector<InvenRecipeSetInfo>& getList() const { return m_sets; }
    enum CollectionOrder { kNewFirst, kRewardedFirst, kUnfinishedFirst, kLegends };
    std::vector<InvenRecipeSetInfo> getSortedListCollection(int order) const;

    // --- The trainings that the sets unlock
    const std::vector<const TrainingData*>& getSetTrainList() const { return m_trainings; }
    static void setTrainingSort(int sort, const TrainingData& training);  // marks it for this order alone
    void setRecipeSorting(int sort, bool ofFriend);

    void forget() override;

private:
    void addSet(const RecipeSetData& set, bool isNew);
    InvenRecipeSetInfo* find(int set);

    std::vector<InvenRecipeSetInfo> m_sets;
    std::vector<const TrainingData*> m_trainings;
};
