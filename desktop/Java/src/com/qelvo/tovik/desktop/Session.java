package com.qelvo.tovik.desktop;

/** What a desktop adds to a phone: a game server of its own, a faster clock, and hands that play by steps. */
final class Session {
    private Session() {}

    /**
     * Once the game has been launched. The folder gets files by which the game finds the server; without steps the
     * user plays. False when the steps can't be understood.
     */
    static native boolean begin(String serverFolder, double speed, String steps);

    /** False when the game did not go as the steps say. */
    static native boolean end();
}
