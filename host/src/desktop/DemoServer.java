package desktop;

import java.io.BufferedReader;
import java.io.IOException;
import java.io.InputStreamReader;
import java.nio.file.Files;
import java.nio.file.Path;

/** The demo server as a process beside the game. It ends with the game, however that ends: its input closes then. */
final class DemoServer {
    private DemoServer() {}

    /** Starts it and waits until it listens; it has written its port into {@code texts} by then. */
    static void start(Path texts) throws IOException, Problem {
        Path log = Settings.data.resolve("server.log");
        Process process = new ProcessBuilder(Settings.server.toString(), Settings.world.toString(), "--until-eof",
                "--state", Settings.worldState,
                "--port", String.valueOf(Settings.port), "--texts", texts.toString())
                .redirectError(log.toFile())
                .start();
        BufferedReader output = new BufferedReader(new InputStreamReader(process.getInputStream()));
        if (output.readLine() == null) throw new Problem(Files.readString(log).strip());
    }
}
