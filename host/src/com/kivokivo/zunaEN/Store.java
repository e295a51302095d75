package com.kivokivo.zunaEN;

import desktop.Answers;
import desktop.Journal;
import desktop.Panel;
import desktop.Settings;

import java.io.IOException;
import java.nio.file.Files;
import java.nio.file.Path;
import java.util.List;

/**
 * The store of the demo world: it sells everything and takes no money. A purchase is kept until the game server has
 * booked it, so that one that was interrupted is delivered at the next start.
 */
final class Store {
    private static final int BOUGHT = 0;
    private static final int REFUSED = 1;

    private final Path pending = Settings.data.resolve("purchase.txt");

    void buy(String product, String paymentKey) {
        Panel.ask("Buy this? It is a demo: nothing is paid.", yes -> {
            if (!yes) {
                JNIGqtMgr.JNI_purchaseResult(REFUSED, product, "", "", "", "");
                return;
            }
            try {
                Files.write(pending, List.of(product, paymentKey));
            } catch (IOException error) {
                Journal.write("The purchase could not be kept", error.getMessage());
            }
            report(product, paymentKey);
        });
    }

    void deliverPending() {
        if (!Files.exists(pending)) return;
        try {
            List<String> lines = Files.readAllLines(pending);
            if (lines.size() == 2) Answers.later(() -> report(lines.get(0), lines.get(1)));
        } catch (IOException error) {
            Journal.write("The pending purchase could not be read", error.getMessage());
        }
    }

    void booked() {
        try {
            Files.deleteIfExists(pending);
        } catch (IOException error) {
            Journal.write("The booked purchase could not be removed", error.getMessage());
        }
    }

    private static void report(String product, String paymentKey) {
        String purchase = "{\"productId\":\"%s\",\"developerPayload\":\"%s\"}".formatted(product, paymentKey);
        JNIGqtMgr.JNI_purchaseResult(BOUGHT, product, "demo-receipt", "demo-" + paymentKey, "demo-signature", purchase);
    }
}
