/*
 * Checks how experience turns into levels, on the built-in player track and on extra tracks added
 * as templates. Giving a resource feeds the tracks based on it, and the outcome is read from the
 * player's LevelState, where LevelIndex counts from 0 and XpInLevel is what remains after paying
 * for the levels reached. PlayerLevel is the index of the player track plus one. The last test
 * instead calls the level manager directly, to combine rewards.
 */
using static Studio.Game.Tests.PlayerGame;

namespace Studio.Game.Tests;

public class LevelManagerTest
{
    [Fact]
    public void Experience_can_raise_the_player_by_several_levels_at_once()
    {
        using var game = new PlayerGame();
        game.Give(Xp, 99);
        Assert.Equal(1, game.Player.PlayerLevel);
        Assert.DoesNotContain(game.TakeEvents(), e => e.LevelUp is not null);

        game.Give(Xp, 251);

        var state = game.Player.LevelState[LevelManager.PlayerLevelConfig];
        // 99 + 251 = 350 experience pays 100 for level 2 and 200 for level 3, which leaves 50.
        Assert.Equal((2, 50), (state.LevelIndex, state.XpInLevel));
        Assert.Equal([Grant(Coins, 1), Grant(Coins, 2)], state.UnseenGrants);
        // Two levels gained in one step produce a single event, though both rewards are stored.
        Assert.Equal(LevelManager.PlayerLevelConfig, Assert.Single(game.TakeEvents(), e => e.LevelUp is not null).LevelUp.LevelConfigEtid);
        Assert.Equal((3, 3), (game.Player.PlayerLevel, game.Have(KnownETs.ScoreCurrency)));
        Assert.Equal(300, ServiceLocator.LevelManager.GetNextLevelTheshold(game.Player, game.Now, LevelManager.PlayerLevelConfig));

        game.Give(Xp, 5000);
        // The 5050 now in the level pays 300 for the last level, and the remaining 4750 is kept.
        Assert.Equal((3, 4750), (state.LevelIndex, state.XpInLevel));
        // 0 means that there is no further level.
        Assert.Equal(0, ServiceLocator.LevelManager.GetNextLevelTheshold(game.Player, game.Now, LevelManager.PlayerLevelConfig));
    }

    [Fact]
    public void A_level_track_counts_experience_only_after_it_is_unlocked()
    {
        var second = LevelTrack(7, Xp, 0, 10);
        second.Components.Feature.Requirements = new()
        {
            Unlock = { Require(RequirementType.XpLevelRequirement, RequirementCheckType.GreaterThanOrEqualTo, 2) },
        };
        using var game = new PlayerGame(("e_second_track", second));

        // This grant brings the player to level 2 and so unlocks the track, but its 100 experience
        // isn't credited to it.
        game.Give(Xp, 100);
        Assert.False(game.Player.LevelState.ContainsKey(7));
        game.Give(Xp, 15);

        // Of the 15 experience granted after the unlock, 10 pays for index 1 and 5 remains.
        Assert.Equal((1, 5), (game.Player.LevelState[7].LevelIndex, game.Player.LevelState[7].XpInLevel));
    }

    [Fact]
    public void A_track_based_on_player_levels_counts_each_level_once()
    {
        // The track has room for six steps, so a level counted twice would push the index above 3.
        using var game = new PlayerGame(("e_second_track", LevelTrack(7, KnownETs.ScoreCurrency, 0, 1, 1, 1, 1, 1, 1)));
        game.Give(Xp, 300);
        Assert.Equal((3, 3), (game.Have(KnownETs.ScoreCurrency), game.Player.LevelState[7].LevelIndex));
    }

    [Fact]
    public void Stored_experience_raises_the_level_when_the_level_tracks_are_reloaded()
    {
        using var game = new PlayerGame();
        game.Player.LevelState[LevelManager.PlayerLevelConfig] = new() { XpInLevel = 120 };
        Assert.Equal(2, game.Player.PlayerLevel);

        // Writing the state directly doesn't trigger a level check, so the level stays at 2 until
        // TearDown makes the next read load the tracks again.
        game.Player.LevelState[LevelManager.PlayerLevelConfig].XpInLevel = 200;
        Assert.Equal(2, game.Player.PlayerLevel);
        ServiceLocator.LevelManager.TearDown();
        Assert.Equal(3, game.Player.PlayerLevel);
    }

    [Fact]
    public void Level_up_rewards_of_the_same_kind_are_combined_and_listed_last()
    {
        using var game = new PlayerGame();
        static Grant Expiring(int etid, int amount, int seconds) =>
            new(Grant(etid, amount)) { GrantType = GrantType.ExpiringResourceGrant, ExpiringSeconds = seconds };
        var counter = new Grant { GrantType = GrantType.CounterGrant, GrantSubject = "c" };

        // Expiring grants merge only if both resource and duration match: 5 + 2 swaps for an hour
        // become 7, while the one for two hours stays apart. Other grants come first, then plain
        // resources, then expiring ones.
        Assert.Equal(
            [counter, Grant(Coins, 30), Expiring(Swaps, 7, 3600), Expiring(Swaps, 1, 7200), Expiring(Xp, 4, 3600)],
            ServiceLocator.LevelManager.FlattenLevelUpGrants(
            [
                Expiring(Swaps, 5, 3600), Grant(Coins, 10), Expiring(Xp, 4, 3600), counter,
                Expiring(Swaps, 1, 7200), Grant(Coins, 20), Expiring(Swaps, 2, 3600),
            ]));
    }
}
