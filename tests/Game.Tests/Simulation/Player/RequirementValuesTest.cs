/*
 * Checks the number that GetCurrentRequirementsValue returns for each kind of requirement. The
 * first test gives nearly every source its own value, so that reading the wrong field shows up,
 * and then compares a whole table of cases at once. The second runs all types of the enum against
 * a blank player to find those that throw. Besides the player, some values come from global state
 * such as GameState.GeoIp and the preferences, which must be set before the table is evaluated.
 */
using static Studio.Game.RequirementType;

namespace Studio.Game.Tests;

public sealed class RequirementValuesTest : IDisposable
{
    /// <summary>
    /// The four templates separate the outcomes: 11 is a feature without conditions, 12 is a
    /// feature that can't be unlocked, 13 is no feature but a single reward, and 14 is a tile with
    /// one upgrade level.
    /// </summary>
    private readonly PlayerGame _game = new(
        ("e_open", new() { EntityTemplateId = 11, Components = new() { Feature = new() } }),
        ("e_closed", new()
        {
            EntityTemplateId = 12,
            Components = new() { Feature = new() { Requirements = new() { Unlock = { PlayerGame.Is(false) } } } },
        }),
        ("e_reward", new() { EntityTemplateId = 13, Components = new() { SingleTimeGrant = new() } }),
        ("e_tile", new()
        {
            EntityTemplateId = 14,
            Tags = { EntityTag.TileStyle },
            Components = new() { TileStyle = new() { UpgradeLevels = { new TileStyleUpgradeLevel() } } },
        }));

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Each_requirement_type_reads_the_matching_player_value()
    {
        var player = _game.Player;
        // 2.5 days are 216000 seconds, which the last case expects, while the days since install
        // are cut to 2.
        _game.Wait(TimeSpan.FromDays(2.5));
        player.Counters["c"] = 4;
        player.Flags["f"] = 3;
        player.PlayerStats = new() { GamesPlayed = 5, SecondsPlayed = 6, GamesStarted = 7 };
        player.PlayerHistory = new() { SessionCount = 8, ForcedInterstitialsSeen = 9, TotalLevelsCompleted = 10 };
        // Both values end in .5 to show the rounding to even: 2.5 gives 2 and 3.5 gives 4. The
        // second is stored under a template's name, because a case with an empty subject and ID 11
        // finds it through that template.
        player.EngagementModValues["even"] = 2.5f;
        player.EngagementModValues["e_open"] = 3.5f;
        // The key is the CheckSubjectId of the cases. ID 2 has no entry and gives 0.
        player.ForcedPresentations[1] = new() { RejectStreak = 2, SessionSeconds = 30 };
        player.CosmeticsState = new() { TileStates = { [14] = new() { Level = 1 } } };
        player.SessionSeconds = 12;
        player.TurnsCompleted = 13;
        player.LifetimeSpendCents = 14;
        // Claiming 99 must not use up the reward of template 13, which the table still expects to
        // be available.
        player.MarkSingleRewardClaimed(99);
        player.CurrentEnvironment = null;
        GameState.GeoIp = new() { CountryIso = "DE" };
        ServiceLocator.Preferences = new PlayerPreferencesManager { Locale = "fr-FR" };

        (RequirementType Type, string Subject, int Id, int Value)[] cases =
        [
            (ResourceRequirement, "", PlayerGame.Coins, 100),
            (CounterRequirement, "c", 0, 4),
            (FlagRequirement, "f", 0, 3),
            (FlagRequirement, "never set", 0, -1),
            (PremiumAccountRequirement, "", 0, 0),
            (FeatureUnlockedRequirement, "", 11, 1),
            (FeatureUnlockedRequirement, "", 12, 0),
            (FeatureUnlockedRequirement, "", 13, 0),
            (SingleTimeRewardAvailableRequirement, "", 13, 1),
            (SingleTimeRewardAvailableRequirement, "", 11, 0),
            (PlayerHistoryRequirement, "AdsSeen", 0, 9),
            (TotalLevelsCompletedRequirement, "", 0, 10),
            (UnixTimestampRequirement, "", 0, (int)_game.Now.ToUnixTime()),
            (DaysSinceInstallRequirement, "", 0, 2),
            (InstallDateRequirement, "", 0, (int)PlayerGame.Start.ToUnixTime()),
            (XpLevelRequirement, "", 0, 1),
            (LocaleRequirement, "en-US,fr-FR", 0, 1),
            (EnglishRequirement, "", 0, 0),
            (CountryCodeRequirement, "US,DE", 0, 1),
            (CountryCodeRequirement, "US", 0, 0),
            (Cpirequirement, "", 0, -1),
            (PlatformRequirement, "android", 0, 0),
            (LifetimeSpendRequirement, "", 0, 14),
            (SessionSecondsRequirement, "", 0, 12),
            (GamesCompletedRequirement, "", 0, 5),
            (SecondsPlayedRequirement, "", 0, 6),
            (GamesStartedRequirement, "", 0, 7),
            (TotalTurnsRequirement, "", 0, 13),
            (SessionCountRequirement, "", 0, 8),
            (OwnsTileRequirement, "", 14, 1),
            (MaxTilesRequirement, "", 0, 0),
            (EngagementModValueRequirement, "even", 0, 2),
            (EngagementModValueRequirement, "", 11, 4),
            (EngagementModValueRequirement, "none", 0, 0),
            (ForcedIttRejectStreakRequirement, "", 1, 2),
            (IttSessionSecondsRequirement, "", 1, 30),
            (IttSessionSecondsRequirement, "", 2, 0),
            (AppOpenSecondsRequirement, "", 0, 216000),
        ];
        // Each case is compared with a copy of itself that holds the actual value, so a failure
        // shows the type and subject along with the number.
        Assert.Equal(
            cases,
            cases.Select(c => c with
            {
                Value = player.GetCurrentRequirementsValue(
                    new() { RequirementType = c.Type, CheckSubject = c.Subject, CheckSubjectId = c.Id }, _game.Now),
            }));

        // With one upgrade level, a tile is complete at level 2. At level 1 it was owned but
        // didn't count, so the table expected 0.
        player.CosmeticsState.TileStates[14].Level = 2;
        Assert.Equal(1, player.GetCurrentRequirementsValue(new() { RequirementType = MaxTilesRequirement }, _game.Now));
    }

    [Fact]
    public void Every_requirement_type_can_be_evaluated_for_an_empty_player_record()
    {
        // This replaces the prepared player with one that has no stored data at all. Init must
        // follow, as it gives the new player its templates.
        var player = GameState.Player = new Player();
        player.Init(ServiceLocator.GlobalEntityTemplateManager, _game.Now);
        foreach (var type in Enum.GetValues<RequirementType>())
        {
            // The result doesn't matter here, only that nothing throws, even though no template
            // has ID 999.
            player.GetCurrentRequirementsValue(new() { RequirementType = type, CheckSubjectId = 999 }, _game.Now);
        }

        // A type without an implementation is logged instead of throwing.
        Assert.Contains(_game.Log, l => l.EndsWith("Unknown requirement type EventActiveRequirement"));
    }
}
