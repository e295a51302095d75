package com.kivokivo.zunaEN;

import desktop.Journal;
import desktop.Panel;
import desktop.Settings;

import java.awt.image.BufferedImage;
import java.io.IOException;
import java.nio.file.Files;
import java.nio.file.Path;

import javax.imageio.ImageIO;

/** The photos of this device. The player names the file of one. */
final class Album {
    /** Where the game looks for the photo that it sends to its server. */
    private static final Path chosen = Settings.data.resolve("files/cache/userPhoto/myPic.jpg");
    private static final int SIDE = 256;

    private Album() {}

    static void open() {
        ask("Path of a photo", "");
    }

    private static void ask(String question, String before) {
        Panel.type(question, before, path -> {
            if (path.isBlank()) return;
            if (keep(Path.of(path.strip()))) JNIGqtMgr.JNI_retSavePhoto(chosen.toString());
            else ask("No picture is there. Another path?", path);
        });
    }

    private static boolean keep(Path file) {
        System.setProperty("java.awt.headless", "true"); // the window is the game's
        try {
            BufferedImage photo = ImageIO.read(file.toFile());
            if (photo == null) throw new IOException("it is no picture");
            Files.createDirectories(chosen.getParent());
            ImageIO.write(squareOf(photo), "jpg", chosen.toFile());
            return true;
        } catch (IOException error) {
            Journal.write("The photo could not be taken", file, error.getMessage());
            return false;
        }
    }

    /** Its middle, on white where it has holes. */
    private static BufferedImage squareOf(BufferedImage photo) {
        int side = Math.min(photo.getWidth(), photo.getHeight());
        int left = (photo.getWidth() - side) / 2;
        int top = (photo.getHeight() - side) / 2;
        BufferedImage square = new BufferedImage(SIDE, SIDE, BufferedImage.TYPE_INT_RGB);
        for (int y = 0; y < SIDE; ++y) {
            for (int x = 0; x < SIDE; ++x) {
                int color = photo.getRGB(left + x * side / SIDE, top + y * side / SIDE);
                square.setRGB(x, y, color >>> 24 < 128 ? 0xFFFFFF : color);
            }
        }
        return square;
    }
}
