package android.app;

/** A type that the game log names in one signature; a desktop has nothing to put there. */
public final class Activity {
    private Activity() {}
}
