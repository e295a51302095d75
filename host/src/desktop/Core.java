package desktop;

/** The core's exports for a host that owns the loop. All are called on the thread that started the game. */
final class Core {
    private Core() {}

    /** What the game logs goes into this file, apart from what concerns whoever has started it. */
    static native boolean logInto(String path);

    /**
     * Opens the window and brings the first scene on stage.
     *
     * @param searchPaths where the game looks for its files, in this order
     * @return false when that was impossible; the log tells why
     */
    static native boolean start(String writablePath, String[] searchPaths, int width, int height, boolean window);

    /**
     * Runs one frame.
     *
     * @param seconds the time that passes in the game; 0: as much as has really passed since the last frame
     * @return false once the game has ended
     */
    static native boolean frame(float seconds);

    /** The game ends after this frame. */
    static native void end();

    /** Ends the process at once, for the game's other threads may still be at work. */
    static native void leave(int exitCode);

    static native boolean savePicture(String path);

    /**
     * From the next frame on the game shows itself, and ends when it has shown all.
     *
     * @param pictures the folder that gets a picture of each screen
     * @param names only the screens whose name contains this text are opened; null: it plays in the shop by itself
     */
    static native void startTour(String pictures, String names);

    /** How many screens could not be opened. */
    static native int failedStops();

    /** Shows a text in a window of the game. */
    static native void tell(String text);

    /** Shows a question over the game, with a line for so many letters (0: any) unless {@code text} is null. */
    static native void openPanel(String question, String text, int most);

    /** 0 while the player makes up his mind, 1 for yes, 2 for no. */
    static native int panelAnswer();

    /** What stands in the panel's line. */
    static native String panelText();

    static native void closePanel();
}
