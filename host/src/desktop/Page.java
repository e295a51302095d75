package desktop;

import java.io.IOException;
import java.io.InputStream;
import java.net.HttpURLConnection;
import java.net.Proxy;
import java.net.URI;
import java.nio.charset.StandardCharsets;

/** A page of the demo server is one short text: the game shows it, and needs no browser. */
public final class Page {
    private static final int PATIENCE = 1000;   // milliseconds
    private static final int LONGEST = 1000;   // bytes

    private Page() {}

    /** False when it is no such page. */
    public static boolean show(String address) {
        if (!address.startsWith("http://127.0.0.1:")) return false;
        try {
            var page = (HttpURLConnection) URI.create(address).toURL().openConnection(Proxy.NO_PROXY);
            page.setConnectTimeout(PATIENCE);
            page.setReadTimeout(PATIENCE);
            if (page.getResponseCode() != HttpURLConnection.HTTP_OK || !"text/plain".equals(page.getContentType())) return false;
            try (InputStream text = page.getInputStream()) {
                Core.tell(new String(text.readNBytes(LONGEST), StandardCharsets.UTF_8));
            }
            return true;
        } catch (IOException | IllegalArgumentException error) {
            Journal.write("No page", error.getMessage());
            return false;
        }
    }
}
