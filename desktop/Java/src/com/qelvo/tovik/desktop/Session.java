package com.qelvo.tovik.desktop;

/** What a desktop adds to a phone: a game server of its own, a faster clock, and hands that play by steps. */
final class Session {
    private Session() {}

    /** How a session ended; also the exit code of the process. */
    static final int DONE = 0, FAILED = 1, RESTART = 2;

    /** Before the game is launched. */
    static native void prepare();

    /** Once the game has been launched. False when there is nothing to play. */
    static native boolean begin(String cachesFolder, String filesFolder);

    static native int end();
}
