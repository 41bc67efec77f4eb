package com.qelvo.tovik.tessik.avatar;

import com.qelvo.tovik.desktop.Dialogs;
import com.qelvo.tovik.desktop.GameThread;
import java.io.IOException;
import java.nio.charset.StandardCharsets;
import java.nio.file.Files;
import java.nio.file.Path;
import java.nio.file.StandardCopyOption;
import java.util.ArrayDeque;
import java.util.Arrays;
import java.util.Queue;
import java.util.UUID;
import javax.imageio.ImageIO;

/**
 * Stands in for the avatar platform: it paints a picture for each key, and keeps it in the cache directory. The player
 * has none until he asks for one, and shows the hero's face.
 */
public final class AvatarHelper {
    private static final int LARGE = 320, SMALL = 84;
    /** The world gives the player keys that begin so. */
    private static final String OWN_PREFIX = "own";
    /** Its owner has deleted the picture. */
    private static final String KEY_WITHOUT_PICTURE = "avatar20005";
    /** The core loads each picture as it is told of it, and a map asks for dozens at once. */
    private static final int ANSWERS_A_FRAME = 3;

    private static volatile Path folder;
    // Game thread only.
    private static String ownKey;
    private static final Queue<Request> unanswered = new ArrayDeque<>();

    private static final class Request implements Runnable {
        final String key;
        String largePath = "", smallPath = "";
        volatile boolean done;

        Request(String key) {
            this.key = key;
        }

        @Override
        public void run() {
            try {
                if (fetch(key)) {
                    largePath = file(key, LARGE).toString();
                    smallPath = file(key, SMALL).toString();
                }
            } finally {
                done = true;
            }
        }
    }

    private AvatarHelper() {}

    public static void initWithCachePath(String path) {
        folder = path.isEmpty() ? null : Path.of(path, "avatars");
        // A list asks for dozens at once, which takes longer than a frame until Java has compiled the code.
        GameThread.inBackground(() -> {
            for (int i = 0; i < 300; ++i)
                isAvatarInLocalCache(KEY_WITHOUT_PICTURE, true);
        });
    }

    public static boolean isAvatarInLocalCache(String key, boolean small) {
        return folder != null && file(key, small ? SMALL : LARGE).toFile().exists();
    }

    /** Answers with both sizes, whichever was asked for: the first answer ends all requests for a key. */
    public static void obtainAvatarPath(String key, boolean small, boolean large) {
        if (key.startsWith(OWN_PREFIX))
            ownKey = key;
        Request request = new Request(key);
        GameThread.inBackground(request);
        unanswered.add(request);
        if (unanswered.size() == 1)
            GameThread.post(AvatarHelper::answer);
    }

    /** In the order of the requests, frame by frame until none is left. */
    private static void answer() {
        for (int i = 0; i < ANSWERS_A_FRAME && !unanswered.isEmpty() && unanswered.peek().done; ++i) {
            // It stays in the queue meanwhile, or a request that the core makes now would start a second series.
            Request request = unanswered.peek();
            AvatarPlatformListener.onGetPlayerAvatarPathCallback(request.key, request.largePath, request.smallPath);
            unanswered.remove();
        }
        if (!unanswered.isEmpty())
            GameThread.post(AvatarHelper::answer);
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
        if (isAvatarInLocalCache(key, true) && isAvatarInLocalCache(key, false))
            return true;
        return !key.startsWith(OWN_PREFIX) && store(key, key.hashCode());
    }

    private static synchronized boolean repaint(String key) {
        try {
            Path old = file(key, SMALL);
            return store(key, Files.exists(old) ? Arrays.hashCode(Files.readAllBytes(old)) : key.hashCode());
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
