package desktop;

import java.io.BufferedReader;
import java.io.IOException;
import java.io.InputStreamReader;
import java.net.InetAddress;
import java.net.InetSocketAddress;
import java.net.Socket;
import java.nio.charset.StandardCharsets;
import java.nio.file.Files;
import java.nio.file.Path;
import java.util.ArrayList;
import java.util.List;
import java.util.concurrent.TimeUnit;

/**
 * The demo server as a process beside the game, with the player in the data folder. It ends with the game, however that
 * ends: its input closes then. When it dies alone or does not answer any more, another one takes its place, and the game
 * notices nothing but a delay.
 */
final class DemoServer {
    private static final int MILLISECONDS_BEFORE_NEXT_TRY = 1000;
    private static final int SECONDS_BETWEEN_QUESTIONS = 5;
    /** Milliseconds that it has for an answer. */
    private static final int PATIENCE = 10_000;

    private final Path texts;
    private Process process;
    private int port = Settings.port;
    /** Why nothing can be kept at present. */
    private String trouble = "";

    private DemoServer(Path texts) {
        this.texts = texts;
    }

    /** Starts it and waits until it listens; it has written its port into {@code texts} by then. */
    static void start(Path texts) throws IOException, Problem {
        DemoServer server = new DemoServer(texts);
        server.launch(false);
        Thread watch = new Thread(server::keepRunning, "demo server");
        watch.setDaemon(true);
        watch.start();
    }

    private void launch(boolean resumes) throws IOException, Problem {
        List<String> command = new ArrayList<>(List.of(Settings.server.toString(), Settings.world.toString(),
                "--until-eof", "--state", Settings.worldState, "--keep", Settings.data.resolve("player.db").toString(),
                "--port", String.valueOf(port), "--texts", texts.toString()));
        if (resumes) command.add("--resume");
        Path log = Settings.data.resolve("server.log");
        if (!resumes) Files.deleteIfExists(log);
        process = new ProcessBuilder(command).redirectError(ProcessBuilder.Redirect.appendTo(log.toFile())).start();
        BufferedReader output = new BufferedReader(new InputStreamReader(process.getInputStream()));
        String line = output.readLine();
        for (; line != null && !line.startsWith("listening on "); line = output.readLine()) System.out.println(line);
        if (line == null) {
            String reason = Files.readString(log).strip();
            throw new Problem(reason.isEmpty() ? "The demo server ends at once, without a word in " + log : reason);
        }
        port = Integer.parseInt(line.substring(line.lastIndexOf(' ') + 1));
    }

    private boolean answers() {
        try (Socket socket = new Socket()) {
            socket.connect(new InetSocketAddress(InetAddress.getLoopbackAddress(), port), PATIENCE);
            socket.setSoTimeout(PATIENCE);
            socket.getOutputStream().write("HEAD / HTTP/1.1\r\n\r\n".getBytes(StandardCharsets.US_ASCII));
            return socket.getInputStream().read() >= 0;
        } catch (IOException silence) {
            return false;
        }
    }

    /** The shop waits until there is room again, and the logs can't tell why. */
    private void tellOfFullDisk() {
        String now = "";
        try {
            Main.needPlace(0);
        } catch (IOException | Problem problem) {
            now = problem.getMessage();
        }
        if (!now.isEmpty() && trouble.isEmpty()) System.err.println(now);
        trouble = now;
    }

    private void keepRunning() {
        try {
            while (true) {
                while (!process.waitFor(SECONDS_BETWEEN_QUESTIONS, TimeUnit.SECONDS)) {
                    if (!answers()) process.destroyForcibly();
                    tellOfFullDisk();
                }
                Journal.write("The server has ended", process.exitValue());
                try {
                    launch(true);
                } catch (IOException | Problem problem) {
                    Journal.write("The server does not start again", problem.getMessage());
                    Thread.sleep(MILLISECONDS_BEFORE_NEXT_TRY);
                }
            }
        } catch (InterruptedException end) {
            // Nobody plays any more.
        }
    }
}
