/*
 * Gathers a request's fields and hands them to KivoSendData together with its callbacks. Sending
 * moves values out of the object, so it goes out once. If it is destroyed unsent, its undo steps
 * run at once.
 */
#include "network/Request.h"

#include "ui/LoadingLayer.h"

Request::~Request() {
    if (m_sent) return;
    for (const Callback<>& undo : m_open.undo) undo();
}

Request& Request::cover(Node* screen) { return m_covered.emplace_back(screen), *this; }

void Request::send() {
    // A second call does nothing, as the fields and callbacks have been moved away by then.
    if (m_sent) return;
    m_sent = true;
    engine::ValueMap fields;
    for (auto& [name, item] : more) fields[name] = std::move(item.value);
    if (!data.empty()) fields["data"] = Item(data).value;
    if (!echo.value.empty() && !(echo.value.isList() && echo.value.size() == 0))
        fields["rdata2"] = std::move(echo.value);
    // A screen that has gone since cover() is passed over.
    for (Node* screen : m_covered)
        if (screen) m_open.covers.emplace_back(LoadingLayer::show(screen));
    KivoSendData::callCommonProcess(std::move(fields), static_cast<int>(m_procedure), std::move(m_open));
}

void Request::send(RequestHTTP::Listener listener) {
    m_open.listener = std::move(listener);
    send();
}

bool Request::isOpen() const {
    return KivoSendData::isOpen(m_open.command, data.empty() ? engine::Value() : Item(data).value);
}
