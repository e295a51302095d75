package desktop;

import java.nio.file.Path;

/** What the game is started with. Each setting is a system property of its name: {@code java -Dseconds=30 …}. */
public final class Settings {
    public static final Path library = path("library", "libzuna.so");
    /** The demo world's folder, and the program that serves it. */
    public static final Path world = path("world", "world");
    public static final Path server = path("server", "demo_server");
    /** Whom the player is at first, when the data folder has none yet: the server knows some by name. */
    public static final String worldState = System.getProperty("worldState", "");
    /** 0: any free port. */
    public static final int port = Integer.getInteger("port", 0);

    /** What the player and this host keep between two runs. */
    public static final Path data = path("data", "run-data");
    public static final Path pictures = path("pictures", "pictures");

    public static final int width = Integer.getInteger("width", 1280);
    public static final int height = Integer.getInteger("height", 720);
    public static final boolean window = !Boolean.getBoolean("headless");

    /** The game ends by itself after this time; 0: never. */
    public static final int seconds = Integer.getInteger("seconds", 0);
    /** Opens one screen after another: all whose name contains this text. Null: the player plays. */
    public static final String tour = System.getProperty("tour");
    /** The game plays by itself, as it always does without a window: it is signed in, and every question gets a yes. */
    public static final boolean plays = !window || tour != null || Boolean.getBoolean("play");

    private Settings() {}

    private static Path path(String name, String otherwise) {
        return Path.of(System.getProperty(name, otherwise)).toAbsolutePath();
    }
}
