namespace Studio.Game;

// What home tells the player of the seasons.
public sealed partial class SeasonalAchievementsManager
{
    /// <summary>The last season has left a chest, or the player has not heard of its end.</summary>
    public bool HasEndToTell => GetEndedSeasonalAchievement() is { } ended && (ended.Progress.IsClaimable || SeasonalAchievementEndedDialog.ShouldDisplay(ended));

    /// <summary>The season that is on, if the player is to hear of it.</summary>
    public SeasonalAchievement? FindSeasonToTell() => GetActiveSeasonalAchievement() is { } season && SeasonalAchievementDialog.ShouldDisplay(season) ? season : null;

    /// <summary>Opens the chests that the last season has left, and speaks of its end.</summary>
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
