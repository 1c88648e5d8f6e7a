namespace Studio.Game;

/// <summary>Skip-Its bring the reward of a video without the video.</summary>
public static class SkipIts
{
    /// <summary>The variant of the experiment in which players without any are asked before each video.</summary>
    private const int InterruptVariant = 2;

    public static bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeatureSkipIts);

    public static int Balance => GameState.Player.GetResourceValue(KnownETs.ResourceSkipIts, GameTime.Now, includeExpiring: true);

    /// <summary>The next video that takes one will be skipped.</summary>
    public static bool CanSkip => IsUnlocked && Balance > 0;

    /// <summary>Spends one in place of a video; false when the video is to be watched.</summary>
    /// <param name="source">Where the video would be shown.</param>
    public static async Task<bool> TrySpend(string source)
    {
        if (IsUnlocked && Balance < 1 && GameState.Player.GetExperimentVariant(ExperimentNames.FeatureSkipIts, 0) == InterruptVariant)
        {
            await SkipItsInterruptDialog.Display();
        }

        if (!CanSkip)
        {
            return false;
        }

        await GrantResourceCommand.Create(KnownETs.ResourceSkipIts, -1, source, null).Enqueue();
        FlyUpText.PlayGeneric(Loc.alize("skip_its_used"), delay: 0, system: true).WrapErrors();
        return true;
    }
}
