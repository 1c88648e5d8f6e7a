/*
 * Plays whole matches in a started game and checks what happens at their end, when level, league,
 * season and achievement news compete for the screen. The tests put the player's state just short
 * of an event, win or end a match, and let TakeRewards clear the stage while a callback inspects
 * it and reports whether a wanted button can be reached. State is changed through game.Do, before
 * the match end that shall show it.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>A match after which many features have something to show.</summary>
public sealed class MatchEndStageTest
{
    [Fact]
    public void Level_up_and_league_dialogs_wait_for_the_level_bar_and_achievements_come_last()
    {
        using var game = new StartedGame();
        game.StartAtHome(matches: 42);
        game.WaitUntil(() => ServiceLocator.Leagues.Position > 0, 20, "The leagues do not open");
        game.Do(() =>
        {
            // A streak of 4 makes the coming win the fifth in a row, which the notification at the
            // end of the test depends on.
            GameState.Player.PlayerStats.CurrentWinStreak = 4;
            GameState.Player.LevelState[LevelManager.PlayerLevelConfig] = new()
            {
                LevelIndex = 18,
                SeenLevelIndex = 18,
                XpInLevel = ET.Get(LevelManager.PlayerLevelConfig)!.Components.LevelConfig.Levels[19].Threshold - 5,
            };
        });
        game.WinMatch();
        var level = game.Table.MatchEndSequence.Level;
        var covers = new HashSet<string>();
        game.TakeRewards(() =>
        {
            if (game.Top is LevelUpDialog || game.FindAll<LeagueClimbPanel>().Any())
            {
                // Top can be null while the league panel is showing, so the panel's own name is
                // recorded then.
                covers.Add(game.Top?.GetType().Name ?? nameof(LeagueClimbPanel));
                Assert.Equal("20", level.LevelLabel.Text);
            }

            // As long as the home button can't be reached, other rewards are still on stage and no
            // notification may be visible.
            bool isTold = game.CanReach("HomeButton");
            Assert.True(isTold || !IsAnnounced(game), $"An achievement lies over {game.Top}");
            return isTold;
        });
        // Without this check the test would also pass if neither cover had appeared and the label
        // had never been compared.
        Assert.Superset(new HashSet<string> { nameof(LevelUpDialog), nameof(LeagueClimbPanel) }, covers);
        game.WaitUntil(() => IsAnnounced(game), 10, "The fifth win in a row is not announced");
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_failing_season_panel_does_not_block_the_rest_of_the_match_end()
    {
        using var game = new StartedGame();
        game.StartAtHome(matches: 42);
        game.Do(() =>
        {
            ServiceLocator.ZomperSeasons.AdminSetDivision(5);
            ServiceLocator.ZomperSeasons.GetState().CurrentSeasonResults.Add(Enumerable.Repeat(true, 9));
        });
        game.WinMatch();
        bool isTold = false;
        game.TakeRewards(() =>
        {
            // Destroying the progress bar under the running panel provokes the failure. Bars that
            // are already destroyed are passed over, because the callback can run again.
            game.Do(() => game.FindAll<ZomperSeasonsPanel>().FirstOrDefault(panel => !panel.ProgressBar.IsDestroyed)?.ProgressBar.SceneObject.Destroy());
            // The dialog is gone by the time the home button is reachable, so a sighting has to be
            // remembered.
            isTold |= game.Top is ZomperSeasonsSeasonCompletedDialog;
            return game.CanReach("HomeButton");
        });
        Assert.True(isTold);
        // The error must have been logged, which proves that the panel really failed.
        Assert.Contains(game.Errors, error => error.Contains("A routine", StringComparison.Ordinal));
    }

    /// <summary>An expired match grants no rewards, so the level bar has nothing to count at its end.</summary>
    [Fact]
    public void Leaving_while_the_level_bar_counts_does_not_block_the_end_of_another_match()
    {
        using var game = new StartedGame();
        game.StartAtHome(matches: 42);
        game.WinMatch();
        game.TakeRewards(() => game.CanReach("CollectButton"));
        game.Tap("CollectButton");
        // The short run leaves the level bar in the middle of its count when the player goes home.
        game.Run(0.3);
        game.GoHome();
        game.Do(async () =>
        {
            // The result of the season covers the panel, so it waits until everything there has stopped moving.
            ServiceLocator.ZomperSeasons.AdminSetDivision(5);
            ServiceLocator.ZomperSeasons.GetState().CurrentSeasonResults.Add(Enumerable.Repeat(false, 9));
            string id = await SampleGame.BeginBotMatch();
            await SampleGame.PlayTurns(id, 300, 200);
            await ServiceLocator.Zomper.ConcedeMatch(ServiceLocator.Zomper.GetMatch(id)!, isEarlyConcede: false, cancelled: false, timedout: true);
            await ServiceLocator.Zomper.PlayMatch(id, "test", simulateLookingForOpponent: false);
        }).WrapErrors();
        game.WaitForEnd();
        game.TakeRewards(() => game.CanReach("HomeButton"));
        Assert.Empty(game.Errors);
    }

    /// <summary>Returns true if a notification is visible. Queued notifications are placed above the screen.</summary>
    private static bool IsAnnounced(StartedGame game) =>
        game.FindAll<AchievementsNotificationDialog>().Any(notice => notice.NotifContainer.Transform.WorldCorners()[0].Y < 960);
}
