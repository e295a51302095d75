// People whom screens show. `ui` declares them.
#include "data/staff/NpcManager.h"
#include "engine/Sprite.h"
#include "map/animation/CkivoCharacter.h"
#include "state/KivoRuleData.h"
#include "ui/MadeInCode.h"
#include "ui/Portrait.h"
#include "ui/TalkBox.h"
#include "ui/tutorial/TutorialNpcTalkBox.h"

// Shows a talking person, dressed as the given npc, inside a box. The figure is doubled and
// shifted by -60, and the clip window, as large as the box, cuts off what reaches beyond it.
void addPortrait(Node* box, int npc, bool mirrored) {
    constexpr int kTalks = 205;
    if (!box) return;
    auto* person = make<CkivoCharacter>();
    person->readyToRender(0, kTalks, false);
    person->setSetClothes(CkivoCharacter::lookOf(npc));
    if (mirrored) person->setFlipCharacter(-1);
    person->setAnchor({0, 0});
    person->setPosition(0, -60);
    person->setScale(2);
    auto* window = make<engine::ClipBox>(box->size());
    window->setPosition(0, 2);
    window->add(person);
    box->add(window);
}

void TalkBox::addPerson(CkivoCharacter* person, float scale) {
    constexpr float kLeft = 7.5f, kRight = 490, kGround = 2;
    person->updateFrame(0, 0);  // else its first moment would show a bare shadow
    person->setScale(scale);
    if (m_isRight) person->setFlipCharacter(-1);
    // The right-hand speaker stands at 490 and is mirrored, the left-hand one at 7.5.
    put(person, this, points(m_isRight ? kRight : kLeft, kGround), {0, 0});
}

Node* TutorialNpcTalkBox::addMentor() {
    constexpr int kMentor = 1, kSpeaks = 2570;
    const KivoRuleData& rules = *KivoRuleData::sharedData();
    auto* mentor = make<CkivoCharacter>();
    mentor->readyToRender(0, kSpeaks, true);
    // An illustration brings its own scale and place from the rules, so this way skips both the
    // clothes and addPerson.
    if (rules.getIsIllustUse()) {
        mentor->setScale(rules.getIllustScaleInfo());
        return put(mentor, this, {rules.getIllustPosInfo()}, {0, 0});
    }
    const NpcData* npc = NpcManager::getInstance()->getItemByNpcID(kMentor);
    // The mentor's record may be missing; the plain look then stands in, so that somebody still
    // appears.
    mentor->setSetClothes(npc ? CkivoCharacter::lookOf(npc->clothes) : CkivoCharacter::kPlainLook);
    addPerson(mentor, 2.3f);
    return mentor;
}
