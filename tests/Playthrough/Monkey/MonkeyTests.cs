/*
 * Crosses the two switches of LetLoose, poor or rich and steady or fickle server, one pair to a
 * class; the assertion lies in LetLoose, which fails when the diary has gathered any fault in the
 * course of its sessions.
 */
namespace Playthrough.Tests;

// A class for each, so that they run side by side.

public sealed class PoorMonkeyTests : MonkeyJourney
{
    [Fact]
    public void Nothing_that_is_pressed_fails_or_leaves_a_lock() => LetLoose(isRich: false, serverIsFickle: false);
}

public sealed class RichMonkeyTests : MonkeyJourney
{
    [Fact]
    public void Nothing_that_is_pressed_fails_or_leaves_a_lock() => LetLoose(isRich: true, serverIsFickle: false);
}

public sealed class PoorUnluckyMonkeyTests : MonkeyJourney
{
    [Fact]
    public void No_refusal_and_no_lost_reply_leaves_a_lock() => LetLoose(isRich: false, serverIsFickle: true);
}

public sealed class RichUnluckyMonkeyTests : MonkeyJourney
{
    [Fact]
    public void No_refusal_and_no_lost_reply_leaves_a_lock() => LetLoose(isRich: true, serverIsFickle: true);
}
