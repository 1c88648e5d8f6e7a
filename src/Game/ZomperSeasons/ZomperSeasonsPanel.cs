using Studio.Engine;

namespace Studio.Game;

/// <summary>The progress bar of a season, with a text about what the next wins lead to.</summary>
public sealed class ZomperSeasonsPanel : Component
{
    private const float MoveSeconds = 0.6f;

    public ZomperSeasonsProgressBar ProgressBar = null!;
    public TextLabel OutlookLabel = null!;

    /// <summary>Shows the player's current season. Returns false if the content doesn't contain the division.</summary>
    public bool ShowCurrentSeason()
    {
        var seasons = ServiceLocator.ZomperSeasons;
        var state = seasons.GetState();
        if (seasons.GetDivisionConfig(ZomperSeasonsManager.GetDivision(state)) is not { } division)
        {
            return false;
        }

        int wins = ZomperSeasonsManager.GetWins(state);
        ProgressBar.Setup(wins, division);
        OutlookLabel.Text = ZomperSeasonsOutlook.Get(division, wins, ZomperSeasonsManager.GetMatchesPlayed(state));
        return true;
    }

    /// <summary>Shows the season's state before a match.</summary>
    public void ShowBefore(ZomperSeasonsMatchEndData match, ZomperSeasonsDivision division)
    {
        ProgressBar.Setup(match.PreMatchWins, division);
        OutlookLabel.Text = "";
    }

    /// <summary>Animates the season's progress through a match.</summary>
    public async Task Count(ZomperSeasonsMatchEndData match, ZomperSeasonsDivision division, bool isWon)
    {
        int wins = match.PreMatchWins + (isWon ? 1 : 0);
        OutlookLabel.Text = match.IsSeasonOver ? Loc.alize("zomper_seasons_completed") : ZomperSeasonsOutlook.Get(division, wins, match.MatchesPlayed);
        if (isWon)
        {
            ServiceLocator.Sound.PlayClip("StarAppear");
            await ProgressBar.AnimateToWins(wins, MoveSeconds);
        }
    }
}
