/*
 * Begins a bot match and plays turns in it, then moves the calendar four days ahead and reopens
 * the game, so that the loss is first counted by the next start. The achievement score read before
 * the jump must then be exactly one higher.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>A match that ended while the player was away counts as much as one that the player has seen ending.</summary>
public sealed class CountedAtStartTest
{
    private const int Matches = 165074;

    [Fact]
    public void A_match_that_ended_while_the_player_was_away_counts_towards_achievements()
    {
        var time = new Calendar();
        using var game = new StartedGame(time: time);
        game.StartAtHome(matches: 60);
        game.WaitUntil(() => ServiceLocator.Achievements.GetActiveGroupAchievements().Count > 0);
        game.Do(async () =>
        {
            string id = await SampleGame.BeginBotMatch();
            await SampleGame.PlayTurns(id, 300, 5000);
        }).WrapErrors();
        game.Run(1);
        int before = AchievementsManager.Of(ET.Get(Matches)!).Score;
        time.Ahead += TimeSpan.FromDays(4);
        game.Reopen();

        game.Start();
        game.WaitUntil(() => GameState.Player.PlayerStats.GamesLost == 1, what: "The match is not counted");
        Assert.Equal(before + 1, AchievementsManager.Of(ET.Get(Matches)!).Score);
        // The four days also outlast the running goals, so each open group must have a refresh
        // time that lies ahead again.
        Assert.All(ServiceLocator.Achievements.AchievementGroups.Where(group => group.IsOpen), group => Assert.True(group.State!.RefreshTimestamp.ToDateTime() > GameTime.Now));
        Assert.Empty(game.Errors);
    }
}
