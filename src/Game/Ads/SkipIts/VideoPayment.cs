namespace Studio.Game;

/// <summary>
/// What a player gives for a reward in place of money: a video that was watched, or a Skip-It, which is spent together with what it buys.
/// Until this ends nobody can use the same Skip-It for something else.
/// </summary>
public sealed class VideoPayment : IDisposable
{
    private bool _holdsSkipIt;

    private VideoPayment(PlayerCommand[] commands)
    {
        Commands = commands;
        _holdsSkipIt = commands.Length > 0;
        GameApp.Current.State.SkipItsInUse += commands.Length;
    }

    /// <summary>To be enqueued together with the reward; nothing for a video.</summary>
    public PlayerCommand[] Commands { get; }

    public static VideoPayment OfVideo() => new([]);

    /// <param name="source">Where the video would be shown.</param>
    public static VideoPayment OfSkipIt(string source) => new([GrantResourceCommand.Create(KnownETs.ResourceSkipIts, -1, source, null)]);

    public void Dispose()
    {
        GameApp.Current.State.SkipItsInUse -= _holdsSkipIt ? 1 : 0;
        _holdsSkipIt = false;
    }
}
