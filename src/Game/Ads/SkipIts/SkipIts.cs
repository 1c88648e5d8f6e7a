namespace Studio.Game;

/// <summary>Skip-Its are items that grant the reward of a video without watching it.</summary>
public static class SkipIts
{
    /// <summary>The experiment variant that offers Skip-Its before a video to players who have none, once a day.</summary>
    private const int InterruptVariant = 2;

    internal const string InterruptTimer = "skip_its_interrupt";

    /// <summary>The minimum time between two such offers, so that players who prefer videos aren't asked each time.</summary>
    internal static readonly TimeSpan InterruptPause = TimeSpan.FromDays(1);

    public static bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeatureSkipIts);

    public static int Balance => GameState.Player.GetResourceValue(KnownETs.ResourceSkipIts, GameTime.Now, includeExpiring: true) - GameApp.Current.State.SkipItsInUse;

    /// <summary>True if the player can use a Skip-It for the next video that allows it.</summary>
    public static bool CanSkip => IsUnlocked && Balance > 0;

    private static bool IsInterruptDue =>
        GameState.Player.GetExperimentVariant(ExperimentNames.FeatureSkipIts, 0) == InterruptVariant
        && !(GameState.Player.TryGetTimerDateTime(InterruptTimer, out var next) && GameTime.Now < next);

    /// <summary>Uses a Skip-It in place of a video. It is spent together with the reward, so that it can't be lost if the reward fails.</summary>
    /// <param name="source">Where the video would be shown.</param>
    /// <returns>The payment, or null if the player must watch the video.</returns>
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
