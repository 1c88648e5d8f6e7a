/*
 * Checks the engagement factor, the profile metadata and the reward for a partner sign-up against
 * a real player from PlayerGame. That game's content gains one template with two factors, 1.25 and
 * 2, chosen by average daily turns. Steps within a test build on each other, because the factor,
 * the flags and the coins all stay on the same player.
 */
namespace Studio.Game.Tests;

public sealed class EngagementTest : IDisposable
{
    private const int Mod = 31;
    private readonly PlayerGame _game = new(("e_mod", new EntityTemplate
    {
        EntityTemplateId = Mod,
        Components = new()
        {
            EngagementMod = new()
            {
                DailyTurnsAvg = new() { MinDays = 2, AvgDays = 3 },
                ModValues =
                {
                    new EngagementModValue { MaxThreshold = 4.5f, Value = 1.25f },
                    new EngagementModValue { MinThreshold = 5, Value = 2 },
                },
            },
        },
    }));

    private Player Player => _game.Player;

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task The_engagement_factor_is_kept_until_it_is_refreshed_or_cleared()
    {
        // One recorded day is fewer than MinDays, so even 99 turns give the lower factor: 10 ×
        // 1.25 = 12.5, which the int overload returns as 12.
        Player.RecentDaysTurnsPlayed.Add(99);
        Assert.Equal(12, Player.GetValueModifiedByEngagement(10, Mod, "x"));

        // The last three days average 17 / 3 ≈ 5.67, which belongs to factor 2. The result of 12.5
        // shows that the stored 1.25 still applies until the refresh.
        Player.RecentDaysTurnsPlayed.Add([4, 6, 7]);
        Assert.Equal(12.5f, Player.GetValueModifiedByEngagement(10f, Mod, "x"));
        Player.ForceRefreshEngagementModValue(Mod, "x");
        Assert.Equal(20, Player.GetValueModifiedByEngagement(10, Mod, "x"));

        await Player.ClearEngagementModValue("x");
        Assert.Empty(Player.EngagementModValues);
        // Coins has no engagement component, so the value comes back unchanged.
        Assert.Equal(10, Player.GetValueModifiedByEngagement(10, PlayerGame.Coins, "x"));
    }

    [Fact]
    public void The_profile_metadata_contains_level_coins_and_match_statistics()
    {
        Player.PlayerStats = new() { GamesPlayed = 3, OpponentWins = { [7] = 1 }, OpponentLosses = { [8] = 2 } };
        var metadata = Player.GenerateMetadata(_game.Now);
        Assert.Equal((1, 100, 1), (metadata["ProgressionScore"], metadata["Coins"], metadata["XpLevel"]));
        Assert.Equal("{ \"gamesPlayed\": 3 }", metadata["MatchStats"]);
    }

    [Fact]
    public async Task A_partner_sign_up_stays_pending_while_the_tuning_has_no_reward()
    {
        Player.Flags["freecash_status"] = 1;
        await Player.FreecashCheck();
        Assert.Equal(1, Player.GetFlag("freecash_status", -1));
        Assert.False(MainGame.Instance.IsPanicked);
    }

    [Fact]
    public async Task The_reward_for_a_partner_sign_up_is_granted_only_once()
    {
        Player.Tuning.FreecashSignUpShopReward = PlayerGame.Grant(PlayerGame.Coins, 50);
        // Not awaited yet, so that the pending state can be seen: flag 1 and still 100 coins. The
        // check below then pays the 50, and the flow must end without paying them again.
        var signUp = Player.FreecashSignUpFlow("shop");
        Assert.Equal((1, 100), (Player.GetFlag("freecash_status", -1), _game.Have(PlayerGame.Coins)));

        Assert.True(await Player.FreecashCheck());
        _game.Wait(TimeSpan.FromSeconds(2));
        await signUp;

        Assert.Equal((2, 150), (Player.GetFlag("freecash_status", -1), _game.Have(PlayerGame.Coins)));
        Assert.False(await Player.FreecashCheck());
    }
}
