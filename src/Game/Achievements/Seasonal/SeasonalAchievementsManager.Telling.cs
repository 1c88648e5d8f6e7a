namespace Studio.Game;

// What the home screen shows about seasons.
public sealed partial class SeasonalAchievementsManager
{
    /// <summary>True if the last season has unclaimed chests, or if the player hasn't been told about its end.</summary>
    public bool HasEndToTell => GetEndedSeasonalAchievement() is { } ended && (ended.Progress.IsClaimable || SeasonalAchievementEndedDialog.ShouldDisplay(ended));

    /// <summary>Returns the current season if it should be announced to the player, or null.</summary>
    public SeasonalAchievement? FindSeasonToTell() => GetActiveSeasonalAchievement() is { } season && SeasonalAchievementDialog.ShouldDisplay(season) ? season : null;

    /// <summary>Opens the remaining chests of the last season, and announces its end.</summary>
    public async Task TellOfEnd()
    {
        if (GetEndedSeasonalAchievement() is { } ended)
        {
            while (await Claim(ended))
            {
            }

            if (SeasonalAchievementEndedDialog.ShouldDisplay(ended))
            {
                await SeasonalAchievementEndedDialog.Display(ended);
            }
        }
    }
}
