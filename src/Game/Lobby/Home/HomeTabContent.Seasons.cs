namespace Studio.Game;

// What there is to tell of the seasons of achievements.
public sealed partial class HomeTabContent
{
    /// <summary>Opens the chests that the last season has left and speaks of its end, or announces the one that is on.</summary>
    private async Task<bool> TellOfSeason()
    {
        var seasons = ServiceLocator.SeasonalAchievements;
        bool isPaid = false;
        if (seasons.GetEndedSeasonalAchievement() is { } ended)
        {
            while (await seasons.Claim(ended))
            {
                isPaid = true;
            }

            if (SeasonalAchievementEndedDialog.ShouldDisplay(ended))
            {
                if (await SeasonalAchievementEndedDialog.Display(ended) && !IsDestroyed)
                {
                    LobbyScrollerView.Refresh();
                }

                return true;
            }
        }

        if (!isPaid && seasons.GetActiveSeasonalAchievement() is { } season && SeasonalAchievementDialog.ShouldDisplay(season))
        {
            SeasonalAchievementDialog.Display(season);
            return true;
        }

        return isPaid;
    }
}
