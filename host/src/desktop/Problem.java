package desktop;

/** Why the game cannot be played, in one line for whoever started it. */
final class Problem extends Exception {
    private static final long serialVersionUID = 1;

    Problem(String line) {
        super(line);
    }
}
