namespace Studio.Game;

/// <summary>
/// The player's payment for a reward that costs a video: either a watched video, or a Skip-It, which is spent together with the reward. The Skip-It
/// stays reserved until this object is disposed.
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

    /// <summary>Must be enqueued together with the reward. Empty for a video.</summary>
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
