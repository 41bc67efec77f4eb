package com.qelvo.tovik.tessik.avatar;

import com.qelvo.tovik.desktop.Dialogs;
import com.qelvo.tovik.desktop.GameThread;
import java.io.IOException;
import java.nio.charset.StandardCharsets;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardCopyOption;
import java.util.Arrays;
import java.util.UUID;
import javax.imageio.ImageIO;

/** Stands in for the avatar platform: it paints a picture for each key, and keeps it in the cache directory. */
public final class AvatarHelper {
    private static final int LARGE = 320, SMALL = 84;
    /** The world gives the player keys that begin so. */
    private static final String OWN_PREFIX = "own";
    /** Its owner has deleted the picture. */
    private static final String KEY_WITHOUT_PICTURE = "avatar20005";

    private static volatile Path folder;
    private static String ownKey;

    private AvatarHelper() {}

    public static void initWithCachePath(String path) {
        folder = path.isEmpty() ? null : Path.of(path, "avatars");
        // Java's first digest takes longer than a frame.
        GameThread.inBackground(() -> isAvatarInLocalCache("", true));
    }

    public static boolean isAvatarInLocalCache(String key, boolean small) {
        return folder != null && Files.exists(file(key, small ? SMALL : LARGE));
    }

    /** Answers with both sizes, whichever was asked for: the first answer ends all requests for a key. */
    public static void obtainAvatarPath(String key, boolean small, boolean large) {
        if (key.startsWith(OWN_PREFIX))
            ownKey = key;
        GameThread.inBackground(() -> {
            boolean found = fetch(key);
            String largePath = found ? file(key, LARGE).toString() : "";
            String smallPath = found ? file(key, SMALL).toString() : "";
            GameThread.post(() -> AvatarPlatformListener.onGetPlayerAvatarPathCallback(key, largePath, smallPath));
        });
    }

    /** The new picture replaces the old one under the same key. */
    public static void openUploadAvatar() {
        String key = ownKey;
        Dialogs.ask("Your picture", "Have a new one painted?", new String[] {"Cancel", "Yes"}, button -> {
            if (button == 1 && key != null && folder != null)
                GameThread.inBackground(() -> {
                    if (repaint(key))
                        GameThread.post(AvatarPlatformListener::onUploadAvatarSuccessCallback);
                });
        });
    }

    /** Keys come from the server, so they don't name files themselves. */
    private static Path file(String key, int side) {
        return folder.resolve(UUID.nameUUIDFromBytes(key.getBytes(StandardCharsets.UTF_8)) + "_" + side + ".png");
    }

    private static synchronized boolean fetch(String key) {
        if (folder == null || key.equals(KEY_WITHOUT_PICTURE))
            return false;
        return (isAvatarInLocalCache(key, true) && isAvatarInLocalCache(key, false)) || store(key, key.hashCode());
    }

    private static synchronized boolean repaint(String key) {
        try {
            return store(key, Arrays.hashCode(Files.readAllBytes(file(key, SMALL))));
        } catch (IOException unreadable) {
            return false;
        }
    }

    private static boolean store(String key, int seed) {
        try {
            Files.createDirectories(folder);
            for (int side : new int[] {LARGE, SMALL}) {
                // The game may be reading the old file.
                Path draft = folder.resolve("draft.png");
                ImageIO.write(new AvatarPainter(seed).paint(side), "png", draft.toFile());
                Files.move(draft, file(key, side), StandardCopyOption.ATOMIC_MOVE);
            }
            return true;
        } catch (IOException unwritable) {
            return false;
        }
    }
}
