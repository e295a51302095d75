package desktop;

import java.util.HashSet;
import java.util.Queue;
import java.util.Set;
import java.util.concurrent.ConcurrentLinkedQueue;

/** What the host has to tell the game. It is told between two frames, on the game's thread, in this order. */
public final class Answers {
    private static final Queue<Runnable> waiting = new ConcurrentLinkedQueue<>();
    private static final Set<String> missing = new HashSet<>();

    private Answers() {}

    /** From any thread. */
    public static void later(Runnable answer) {
        waiting.add(answer);
    }

    static void deliver() {
        for (int left = waiting.size(); left > 0; --left) now(waiting.remove());
    }

    /** An entry point that the core lacks is named once, and the game goes on. */
    static void now(Runnable call) {
        try {
            call.run();
        } catch (UnsatisfiedLinkError error) {
            if (missing.add(error.getMessage())) Journal.write("The core lacks " + error.getMessage());
        }
    }
}
