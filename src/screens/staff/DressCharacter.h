// Somebody who tries clothes on, for the screens that dress people. It knows what he wore, what he shows now, and what
// he has tried on since.
#pragma once

#include <utility>

#include "map/animation/CkivoCharacter.h"

class ClerkData;
struct CostumeData;

enum eGENDER_TYPE : int { genderFemale = 0, genderMale = 1 };

class DressCharacter {
public:
    // Clothes by their place in a look; 0: nothing, or the standard top and trousers.
    using Costume = CkivoCharacter::Look;
    enum CostumeIndex { indexHat = 2, indexTop = 3, indexBottom = 4, indexGlasses = 6, indexCount = 7 };
    static constexpr int CostumeIdxToParts[indexCount] = {0, 3, 2, 9, 10, 6, 12};
    static int PartsToCostumeIdx(int part);  // -1 for a part without clothes
    static Costume lookOf(const ClerkData& clerk);  // his own, and over it what the player has given him

    void setCharacter(eGENDER_TYPE gender);              // a new one, in the look that all begin with
    void setCharacter(const CkivoCharacter& character);  // as he is dressed
    void changeCostume(int part, int type);              // tries it on; what the table lacks changes nothing
    std::pair<int64_t, int64_t> getCostGoldCashBucketCostume() const;

    const Costume& worn() const { return m_wornCostume; }
    const Costume& shown() const { return m_dpCostume; }
    const Costume& tried() const { return m_bucketCostume; }
    CkivoCharacter* figure() const { return m_dpCharacter; }

protected:
    void showFigure(Node* screen, Point at);  // in place of the old one
    void takeWorn(const CkivoCharacter& character);  // he has changed, and what was tried on stays

private:
    bool isOnepieceByHipItem(int type) const;
    void dress();

    Ptr<CkivoCharacter> m_dpCharacter;
    int m_gender = genderFemale, m_itemSet = 1;
    Costume m_wornCostume{}, m_dpCostume{}, m_bucketCostume{};
};
