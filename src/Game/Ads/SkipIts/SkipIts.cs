namespace Studio.Game;

/// <summary>Skip-Its bring the reward of a video without the video.</summary>
public static class SkipIts
{
    /// <summary>The variant of the experiment in which players without any are asked before a video, once a day.</summary>
    private const int InterruptVariant = 2;

    internal const string InterruptTimer = "skip_its_interrupt";

    /// <summary>Who wants videos isn't asked before each of them.</summary>
    internal static readonly TimeSpan InterruptPause = TimeSpan.FromDays(1);

    public static bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeatureSkipIts);

    public static int Balance => GameState.Player.GetResourceValue(KnownETs.ResourceSkipIts, GameTime.Now, includeExpiring: true) - GameApp.Current.State.SkipItsInUse;

    /// <summary>The next video that takes one will be skipped.</summary>
    public static bool CanSkip => IsUnlocked && Balance > 0;

    private static bool IsInterruptDue =>
        GameState.Player.GetExperimentVariant(ExperimentNames.FeatureSkipIts, 0) == InterruptVariant
        && !(GameState.Player.TryGetTimerDateTime(InterruptTimer, out var next) && GameTime.Now < next);

    /// <summary>Uses one in place of a video. It is spent with what the player gets for it, so that nobody pays for nothing.</summary>
    /// <param name="source">Where the video would be shown.</param>
    /// <returns>Null when the video is to be watched.</returns>
    public static async Task<VideoPayment?> TryUse(string source)
    {
        if (IsUnlocked && Balance < 1 && IsInterruptDue)
        {
            SetTimerCommand.Create(InterruptTimer, GameTime.Now + InterruptPause).Enqueue().WrapErrors();
            await SkipItsInterruptDialog.Display();
        }

        if (!CanSkip)
        {
            return null;
        }

        var payment = VideoPayment.OfSkipIt(source);
        FlyUpText.PlayGeneric(Loc.alize("skip_its_used"), delay: 0, system: true).WrapErrors();
        return payment;
    }
}
