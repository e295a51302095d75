package desktop;

import java.io.IOException;
import java.io.PrintWriter;
import java.nio.file.Files;
import java.util.Arrays;

/** The file "host.log": what the game reports to the services of a phone that a desktop does not have. */
public final class Journal {
    private static PrintWriter file;

    private Journal() {}

    static void open() throws IOException {
        file = new PrintWriter(Files.newBufferedWriter(Settings.data.resolve("host.log")), true);
    }

    /** Answers true, for reports whose caller wants to hear that they were taken. */
    public static synchronized boolean write(String what, Object... details) {
        file.println(details.length == 0 ? what : what + " " + Arrays.deepToString(details));
        return true;
    }
}
