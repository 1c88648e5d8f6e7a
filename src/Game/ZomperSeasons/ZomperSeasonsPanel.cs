using Studio.Engine;

namespace Studio.Game;

/// <summary>A season's bar, with what the next wins mean.</summary>
public sealed class ZomperSeasonsPanel : Component
{
    private const float MoveSeconds = 0.6f;

    public ZomperSeasonsProgressBar ProgressBar = null!;
    public TextLabel OutlookLabel = null!;

    /// <summary>Shows the season that the player is in. False in a division that content does not know.</summary>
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

    /// <summary>Shows the season as it was before a match.</summary>
    public void ShowBefore(ZomperSeasonsMatchEndData match, ZomperSeasonsDivision division)
    {
        ProgressBar.Setup(match.PreMatchWins, division);
        OutlookLabel.Text = "";
    }

    /// <summary>Counts the match.</summary>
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
