package desktop;

import java.util.function.Consumer;

/**
 * The host's own panel over the game, as a phone's dialogs and keyboard are. It asks for a yes or no, or for a text.
 * Without a window nobody is there to answer: then it is a yes.
 */
public final class Panel {
    private static Consumer<Boolean> answered;
    private static boolean typing;
    private static String text = "";

    private Panel() {}

    public static void ask(String question, Consumer<Boolean> answer) {
        Answers.later(() -> open(question, null, 0, answer));
    }

    /** At most so many letters (0: any). What was typed stays readable until the next time. */
    public static void type(String title, String start, int most, Consumer<String> done) {
        text = start;
        Answers.later(() -> open(title, start, most, yes -> {
            if (yes) done.accept(text);
        }));
    }

    public static String text() {
        return text;
    }

    public static void close() {
        Answers.later(Panel::shut);
    }

    /** Between two frames. */
    static void look() {
        if (answered == null) return;
        if (typing) text = Core.panelText();
        int answer = Core.panelAnswer();
        if (answer == 0) return;
        Consumer<Boolean> listener = answered;
        shut();
        Answers.now(() -> listener.accept(answer == 1));
    }

    private static void open(String question, String start, int most, Consumer<Boolean> answer) {
        shut();
        if (Settings.plays) {
            answer.accept(true);
            return;
        }
        Core.openPanel(question, start, most);
        answered = answer;
        typing = start != null;
    }

    private static void shut() {
        if (answered != null) Core.closePanel();
        answered = null;
    }
}
