/*
 * Shows the player's statistics on one screen. OnShowing sets up the profile and calls Render,
 * which reads the statistics once and hands them to the methods for matches, scores and streaks;
 * the daily challenge and duel journey methods take their values from the player instead. Nothing
 * is cached between renders, so each showing starts from the current player state. The two click
 * handlers only open dialogs and don't render the screen again.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The player's statistics: matches, streaks, scores and special rolls.</summary>
public sealed partial class PlayerStatsScreenView : ScreenView
{
    public PlayerProfileWidget ProfileWidget = null!;
    public ResourceWidget CollectionLevel = null!;

    /// <summary>Covers the collection level, and opens the list of its levels.</summary>
    public SceneObject LevelsButton = null!;
    public AchievementsHUDButton Achievements = null!;

    public TextLabel GamesPlayedLabel = null!;
    public TextLabel GamesWonLabel = null!;
    public TextLabel GamesTiedLabel = null!;
    public TextLabel GamesLostLabel = null!;

    /// <summary>Drawn above the ties, which are drawn above the losses. The losses fill the whole bar.</summary>
    public Panel GameWonFill = null!;
    public Panel GameTiedFill = null!;
    public Panel GameLostFill = null!;
    public List<SceneObject> TiedObjects = [];

    public TextLabel HighestScoreLabel = null!;
    public TextLabel AverageScoreLabel = null!;
    public TextLabel HighestRoundScore = null!;
    public TextLabel AverageRoundScore = null!;

    /// <summary>Perfect rolls are no longer counted, so this is only shown to players who already have some.</summary>
    public SceneObject YatzyObjects = null!;
    public TextLabel NumYatzysLabel = null!;
    public TextLabel YatzyRateLabel = null!;
    public TextLabel SuperScoreTotal = null!;
    public List<SuperScoreItem> SuperScoreCounts = [];

    public override void OnShowing(bool back)
    {
        base.OnShowing(back);
        ProfileWidget.SetupAsMe();
        Render();
    }

    private void Render()
    {
        // A player without statistics gets a new, empty object, so the render methods below need
        // no null check.
        var stats = GameState.Player.PlayerStats ?? new();
        bool hasDice = Feature.IsUnlocked(KnownETs.FeatureCosmetics);
        CollectionLevel.SceneObject.SetActive(hasDice);
        LevelsButton.SetActive(hasDice);
        CollectionLevel.Init(KnownETs.ResourceCollectionLevel);
        if (Achievements.CanShow())
        {
            Achievements.Render();
        }
        else
        {
            Achievements.Hide();
        }

        RenderGames(stats);
        RenderScores(stats);
        RenderStreaks(stats);
        RenderDailyChallenge();
        RenderDuelJourney();
    }

    private void RenderGames(PlayerStatistics stats)
    {
        // Ties aren't read from the statistics but derived: 10 played, 6 won and 3 lost leave 1
        // tie.
        int ties = stats.GamesPlayed - stats.GamesWon - stats.GamesLost;
        GamesPlayedLabel.Text = StringUtils.FormatNumber(stats.GamesPlayed);
        GamesWonLabel.Text = StringUtils.FormatNumber(stats.GamesWon);
        GamesLostLabel.Text = StringUtils.FormatNumber(stats.GamesLost);
        GamesTiedLabel.Text = StringUtils.FormatNumber(ties);
        TiedObjects.SafeSetActive(ties > 0);
        // The bar is empty if the player has no matches.
        GameLostFill.SceneObject.SetActive(stats.GamesPlayed > 0);
        // At least 1, so that a player without matches gets 0 / 1 = 0 rather than a division by
        // zero. Being a float, it also keeps the divisions below from dropping their fractions.
        float played = Math.Max(stats.GamesPlayed, 1);
        GameWonFill.Fill = stats.GamesWon / played;
        // Includes the wins, because the win fill covers that part of the bar. With 6 wins and 1
        // tie in 10 matches the fills are 0.6 and 0.7, so a tenth shows as ties and the remaining
        // 0.3 as losses.
        GameTiedFill.Fill = (stats.GamesWon + ties) / played;
    }

    private void RenderScores(PlayerStatistics stats)
    {
        HighestScoreLabel.Text = StringUtils.FormatNumber(stats.HighestScore);
        AverageScoreLabel.Text = StringUtils.FormatNumber(stats.AverageScore);
        HighestRoundScore.Text = StringUtils.FormatNumber(stats.HighestRoundScore);
        AverageRoundScore.Text = StringUtils.FormatNumber(stats.AverageRoundScore);
        YatzyObjects.SetActive(stats.NumYatzys > 0);
        NumYatzysLabel.Text = StringUtils.FormatNumber(stats.NumYatzys);
        // The cast prevents an integer division, which would turn 1 in 8 matches into 0.
        float rate = stats.GamesPlayed == 0 ? 0 : (float)stats.NumYatzys / stats.GamesPlayed;
        // Halves round to the even number: 1 in 8 matches is 12.5 and shows as 12%.
        YatzyRateLabel.Text = StringUtils.FormatNumber((int)MathF.Round(rate * 100)) + "%";
        SuperScoreTotal.Text = StringUtils.FormatNumber(stats.SuperScores);
        foreach (var item in SuperScoreCounts)
        {
            // A type that the player has no count for shows 0.
            item.AmtLabel.Text = StringUtils.FormatNumber(stats.SuperScoreCounts.GetValueOrDefault((int)item.Type));
        }
    }

    private Task OnLevelsClicked() => CollectionLevelDialog.Display("player_stats", -1);

    private Task OnEditProfile() => EditPlayerProfileDialog.Display();
}
