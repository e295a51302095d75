/*
 * Creates the batch node at construction, but the sprite for sorting only in setIsoSprite; until
 * then getIso_Sprite returns null. A later call replaces the sprite.
 */
#include "map/SimpleSortGameObject.h"

#include "engine/Sprite.h"

SimpleSortGameObject::SimpleSortGameObject(eObjectType type, const std::string& picture)
    : m_type(type), m_node(make<engine::SpriteBatch>(picture)) {}

SimpleSortGameObject::~SimpleSortGameObject() = default;

void SimpleSortGameObject::setIsoSprite(const std::string& frameName) {
    m_isoSprite = make<KivoSpriteMap>(this);
    m_isoSprite->setPicture(engine::sheets().frame(frameName));
}
