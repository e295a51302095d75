/*
 * Opens and closes the host's web view through the object that JNIGqtMgr holds. The step of the
 * open page lives in kivoSaveData, while m_isOpen tells whether there is a page at all.
 */
#include "platform/PGKivoPluginAndroid.h"

#include "platform/JNIGqtMgr.h"
#include "platform/VXRManagerAndroid.h"
#include "platform/kivoSaveData.h"

namespace {

constexpr int kNoStep = -1, kSignOut = 2;

bool ask(const char* method, const engine::host::Arguments& arguments = {}) {
    return engine::host::flag(JNIGqtMgr::getInstance()->host(), method, arguments);
}

}  // namespace

bool PGKivoPluginAndroid::addWebView(int step) {
    kivoSaveData* keys = kivoSaveData::sharedKivoSaveData();
    if (m_isOpen && step == keys->getStep()) return false;
    if (m_isOpen) removeWebView();
    keys->setStep(step);
    m_isOpen = ask("openPhonegap", {step});
    return m_isOpen;
}

bool PGKivoPluginAndroid::removeWebView() {
    if (!m_isOpen) return false;
    kivoSaveData* keys = kivoSaveData::sharedKivoSaveData();
    // Read before it is overwritten, since the test for signing out below still needs it.
    const int step = keys->getStep();
    keys->setStep(kNoStep);
    if (!ask("closePhonegap")) return false;
    m_isOpen = false;
    if (step != kSignOut && !keys->checkKey()) VXRManagerAndroid::getInstance()->processKill();
    return true;
}
