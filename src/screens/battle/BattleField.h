// The field on which heroes and creatures act out a battle.
//
//     auto* field = make<BattleField>("UI_Resources_Q/Image_World/battle_1.png", BattleRules{.leastDamage = 0},
//                                    BattleField::kDungeon);
//     field->add(*hero, fighterOf(…), level);
//     field->manager().start();
//     field->onEnd({this, &UIDungeonAttackLayer::battleEnded});
//     field->step(seconds, secondsLeft);                       // in each frame
#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "battle/BattleManager.h"
#include "core/Engine.h"
#include "engine/Node.h"

class BattleHpBar;
class CkivoCharacter;

class BattleField : public Node, public BattleScreen {
public:
    // In what the fields differ.
    struct Site {
        std::vector<Point> enemies;                           // their places
        std::array<Point, 2> middle;                          // where an ally and an enemy stand who hit nobody
        const char* blocked;                                  // the mark of a blow that was blocked
        bool shakes = false;                                  // when somebody is hit
        bool isDaily = false;                                 // there, the enemies' heroes strike in their own way
    };
    static const Site kArena, kDungeon, kDailyDungeon;

    BattleField(const std::string& background, BattleRules rules, const Site& site);
    ~BattleField() override;

    BattleManager& manager() { return m_manager; }
    Battle& battle() { return m_manager.battle(); }

    // The next on his side, as long as there are places: allies first.
    void add(const sMERCENARY& hero, BattleObjectData fighter, int level);
    void add(const MonsterData& monster, BattleObjectData fighter);
    void addPet(const MonsterData& look);
    void addEffect(int action);                               // moves behind the fighters
    void refreshBars();                                       // after everybody's HP was raised

    void onEnd(Callback<int> ended) { m_onEnd = std::move(ended); }  // BattleScreen::End; all have come to rest
    void onHit(Callback<> hit) { m_onHit = std::move(hit); }  // somebody's HP has changed

    void step(float seconds, int64_t secondsLeft);
    void setCameraFixed(bool fixed);
    Node* ground() const { return m_ground; }                 // what the camera moves

    // --- Afterwards (BattleFieldResults.cpp)
    void cheer(BattleSide side);                              // those who still stand
    void collapse(BattleSide side);
    void fadeEnemies();
    void celebrate();                                         // the heroes alone, for as long as they stay
    void mourn();                                             // the same on their way home
    void tellWayHome();                                       // that nobody need wait for them
    void mournAfter(const std::string& title);                // a picture of the words that tell why
    void showTitle(const std::string& picture);               // comes, shines, and goes

    // --- BattleScreen
    void showAction(const BattleAction& action) override;
    void showFighters() override;
    void showFinish(BattleSide winner, int localIndex) override;
    void battleEnded(End end) override;

private:
    enum Pose { kIdle, kAttack, kHit, kFalls, kLies, kGroggy, kSkill, kFinish, kCheers, kPoses };
    struct Figure {
        int battleIndex = 0, localIndex = -1;
        BattleSide side = kNobody;
        Ptr<Node> node;                                       // that moves
        Ptr<CkivoCharacter> body;                             // that plays
        Ptr<BattleHpBar> bar;
        std::array<int, kPoses> poses{};                      // actions; negative ones look the other way, 0: any blow
        Point home;
        std::optional<Point> barPlace;                        // where the bar stays; else it moves along
        Pose pose = kIdle;
        bool isDown() const { return pose == kFalls || pose == kLies; }
    };

    void place(Figure figure, BattleObjectData fighter, int level, int grade);
    static void hangBar(const Figure& figure);                // over its head
    Figure* figureOf(int battleIndex);
    void take(Figure& figure, Pose pose, Callback<> then = {});
    void playOnce(Figure& figure, int action, Callback<> then);
    void runTo(Figure& figure, Point to, Callback<> then);
    Point destinationOf(const Figure& attacker, bool isHeal) const;
    void lookAt(Point at, BattleSide side);
    void lookAtAll();
    void comeHome(int battleIndex);
    void showHits();
    bool isStruck(const Figure& figure) const;
    void showHit(Figure& figure, const BattleHit& hit);
    void showDamageNumber(const Figure& figure, const BattleHit& hit);
    void shake();
    void showSkill(int skill, BattleSide side);
    void reorderByY();
    static constexpr int kFigureZ = 2, kFrontZ = 102, kNumberZ = 103;  // on the ground
    void placeHeroes(const std::array<Point, 4>& places, int action, bool inPairs);

    BattleManager m_manager;
    const Site& m_site;
    Ptr<Node> m_ground;
    Ptr<CkivoCharacter> m_pet, m_effect;
    std::vector<Figure> m_figures;
    std::array<Ptr<Sprite>, 2> m_panels;                      // with the skills' names
    BattleAction m_action;                                    // that is being shown
    int m_attacker = 0;                                       // his battle index; 0 nobody
    bool m_areHitsPending = false, m_isOnHit = false, m_isCameraFixed = false;
    BattleSide m_finisher = kNobody;
    Callback<int> m_onEnd;
    Callback<> m_onHit;
};
