// Materials and goods that fly to a piece.
#include "core/KivoUtility.h"
#include "core/KivoUtilityDownloads.h"
#include "core/cKivoIcon.h"
#include "data/recipes/RecipeManager.h"
#include "data/recipes/RecipeMtrlManager.h"
#include "engine/Action.h"
#include "engine/Sprite.h"
#include "map/furniture/CFurnitureMng.h"
#include "map/furniture/ShopFloor.h"
#include "ui/Tags.h"

namespace act = engine::act;

namespace {


// The node is hidden until its own sequence shows it, as most flights begin with a delay and would
// otherwise hang in the air. It also starts at half size, from which the flights grow.
void start(Node* layer, Node* flying, Point at) {
    flying->setPosition(at);
    flying->setVisible(false);
    flying->setScale(0.5f);
    layer->add(flying, Z::panel);
}

}  // namespace

void CFurnitureMng::inputMtrlAni(Furniture* piece, int material1, int material2) {
    Node* layer = shopfloor::mapLayer();
    if (!layer || !piece || !piece->getM_sprite()) return;
    const Point at = piece->getM_sprite()->position();
    for (int i : {0, 1}) {
        // The second plate falls back to the first material when there is no second one, so two
        // plates fly in either case. An unknown material skips its plate and leaves the other
        // alone.
        const RecipeMtrlData* material =
            RecipeMtrlManager::getInstance()->getItemByID(i == 1 && material2 > 0 ? material2 : material1);
        Sprite* plate = material ? KivoUtility::initSprite("pn_property_bg", "UI_Resources_Q/Image_PVP/") : nullptr;
        if (!plate) continue;
        cKivoIcon* icon =
            KivoUtility::createDownloadSprite("/Icon_Resources/Rmtrl", material->image, {25, 25}, {0.5f, 0.5f});
        icon->setPosition(plate->size().width / 2, plate->size().height / 2);
        plate->add(icon);

        // The plates come in from mirrored sides. Relative to the piece the first goes from (-25,
        // 70) to (-5, 40), the second from (25, 70) to (5, 40).
        const Point low = at + Point{i ? 5.0f : -5.0f, 40}, high = low + Point{i ? 20.0f : -20.0f, 30};
        start(layer, plate, high);
        // Builds a new sequence for each of the two falls. One fall takes 0.15 + 0.4 + 0.5 = 1.05
        // seconds and ends at scale 0.5, the scale set by start, so the second fall looks like the
        // first.
        const auto fallIn = [&] {
            return act::sequence({act::show(), act::scaleTo(0.15f, 1.2f), act::delay(0.4f),
                                  act::together({act::moveTo(0.5f, low), act::scaleTo(0.5f, 0.5f)})});
        };
        // The second plate runs 0.4 seconds behind. With a pause of one second between the falls
        // the first plate is gone after 3.1 seconds and the second after 3.5.
        plate->run(act::sequence({act::delay(0.4f * static_cast<float>(i)), fallIn(), act::hide(), act::delay(1),
                                  act::place(high), fallIn(), act::removeSelf()}));
    }
}

void CFurnitureMng::inputDpRecipeAni(Furniture* piece, const RecipeData* recipe) {
    Node* layer = shopfloor::mapLayer();
    if (!layer || !piece || !piece->getM_sprite() || !recipe || recipe->imageName.empty()) return;
    const Point target = piece->getM_sprite()->position() + Point{0, 38};
    constexpr int kIcons = 11;
    for (int i = 0; i < kIcons; ++i) {
        cKivoIcon* icon =
            KivoUtility::createDownloadSprite("/Icon_Resources/Recipe", recipe->imageName, {30, 30}, {0.5f, 0.5f});
        start(layer, icon, target + Point{0, 42});
        // Icons set off 0.2 seconds apart and fly for 0.15 + 0.5 seconds, so the first lands at
        // 0.65 and the last at 2.65. Each removes itself from the layer on landing.
        icon->run(
            act::sequence({act::delay(0.2f * static_cast<float>(i)), act::show(),
                           act::together({act::moveBy(0.15f, {0, -6}), act::scaleTo(0.15f, 1.2f)}),
                           act::easeIn(act::together({act::moveTo(0.5f, target), act::scaleTo(0.5f, 0.3f)}), 1.8f),
                           act::removeSelf()}));
    }
    const auto burst = engine::cut(KivoUtility::initTexture("effect_b", "UI_Resources_Q/Image_Legacy/"), 6, 1);
    if (burst.empty()) return;
    auto* sprite = make<Sprite>(burst.front());
    start(layer, sprite, target);
    // Undoes the half size that start gives to everything.
    sprite->setScale(1);
    // The delay of 2.5 seconds is matched to the icons, so that the burst opens as the last of
    // them comes in. Changing kIcons or their spacing means changing it too.
    sprite->run(act::sequence(
        {act::delay(2.5f), act::show(), act::animate(make<engine::Animation>(burst, 0.07f)), act::removeSelf()}));
}
