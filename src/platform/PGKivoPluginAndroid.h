// The host's web view, in which a player joins the platform and signs out of it.
//
// Rests: nothing in the game asks for it at present.
#pragma once

class PGKivoPluginAndroid {
public:
    static PGKivoPluginAndroid* sharedPgKivoPlugin() {
        static auto* const view = new PGKivoPluginAndroid;
        return view;
    }

    // Opens the page of this step in place of the open one; false when it is open already, or the host has no such
    // view.
    bool addWebView(int step);
    // Who leaves the view without a key has no account: the application ends, except after signing out.
    bool removeWebView();

private:
    bool m_isOpen = false;
};
