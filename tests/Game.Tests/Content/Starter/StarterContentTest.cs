/*
 * Checks the shipped content itself rather than the code that reads it: settings needed at
 * startup, feature gates, the first rewards, the tutorial's dice, match modes and prices. Each
 * test looks up templates in a ShippedGame by id, tag or mode and compares their components with
 * what the game relies on. Where a rule is involved, such as scoring or unlocking, the content is
 * passed through the real service. A failure here can therefore come from a content edit as well
 * as from a code change.
 */
namespace Studio.Game.Tests;

public sealed class StarterContentTest : IDisposable
{
    private readonly ShippedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_shipped_content_contains_everything_needed_at_startup()
    {
        // The exclamation mark only silences the compiler. If a template is missing, this throws a
        // NullReferenceException, which also fails the test.
        ComponentSet Of(int etid) => _game.Content.GetEntityTemplateById(etid)!.Components;

        Assert.NotNull(Of(KnownETs.CollectionLevelTuning).CollectionLevelTuning);
        var suggested = Of(KnownETs.FeatureSuggestedMatches).SuggestedMatches;
        // At least one suggested match must be active, and no more than there are entries in
        // Stats.
        Assert.InRange(suggested.NumActiveGames, 1, suggested.Stats.Count);
        Assert.NotEmpty(Of(KnownETs.FeatureDailyLeaderboards).DailyLeaderboard.DailyCycle);
        Assert.NotEmpty(Of(KnownETs.FeatureDailyLeaderboards).DailyLeaderboard.WeeklyCycle);
        Assert.NotEmpty(_game.Player.Tuning.KeepStreakTuning);
        Assert.NotNull(_game.Player.AdBarTuning);
        Assert.NotEmpty(Of(KnownETs.MainShopEtid).Shop.Shelves);

        // These settings are used if the service doesn't send any for adverts. Each platform needs a key.
        var adverts = Json.ReadObject(_game.App.ReadText("ad_configuration")!)!.SafeGetDict("applovin")!;
        Assert.All(["iOS", "Android"], platform => Assert.NotEmpty(adverts.SafeGetDict(platform)!.SafeGetString("MediationKey")));

        // The lobby's button for a new match does nothing until this script has run.
        var script = Of(KnownETs.FtueLobbyNewGame).Uxscript;
        Assert.Contains(script.SeriesId, _game.Player.Tuning.ActiveUxScriptSeries);
        Assert.Contains(script.Contexts, c => c.Context == UxScriptContext.LobbyScreenContext);
    }

    [Fact]
    public void Every_feature_has_a_gate_and_unfinished_features_stay_locked()
    {
        var gates = _game.Content.GetEntityTemplatesByTag(EntityTag.Feature, includeAbstract: false);
        // The ids are collected by reflection, so a new constant whose name starts with "Feature"
        // is checked without a change here. Constants with other names have to be added to the
        // pattern. GetRawConstantValue only works for const fields; a static readonly field would
        // throw.
        var known = typeof(KnownETs).GetFields()
            .Where(field => field.Name != nameof(KnownETs.FeatureTeasers))
            .Where(field => field.Name.StartsWith("Feature", StringComparison.Ordinal) || field.Name is "EarlyATT" or "QuietInvitesQueue" or "QuietInvitesSend")
            .Select(field => (int)field.GetRawConstantValue()!);
        // Except leaves the known ids without a gate. Gates without a constant are allowed,
        // because the comparison only goes one way.
        Assert.Empty(known.Except(gates.Select(et => et.EntityTemplateId)));

        // Some features unlock after a number of matches.
        _game.Player.PlayerStats = new PlayerStatistics { GamesPlayed = 50 };
        _game.Player.Counters[CollectionLevelManager.SetUnlockCounter] = 1;
        // Templates that inherit directly from this one are the unfinished features. They must
        // stay locked even with the progress given above, while the other gates must open. Only
        // the direct parent is compared, so a gate that inherits through a further template would
        // be expected to be open.
        int unbuilt = _game.Content.GetEntityTemplateByNameThisIsExpensive("e_feature_unbuilt")!.EntityTemplateId;
        // Two features are only unlocked by experiments.
        Assert.All(gates.Where(et => et.EntityTemplateId is not (KnownETs.FeatureAppOpenAdsItt or KnownETs.FeatureRewardedApp)), et => Assert.Equal(et.Inherits != unbuilt, ServiceLocator.Requirements.CheckFeature(et.EntityTemplateId)));
    }

    [Fact]
    public void A_new_player_has_100_gems_and_reaches_level_2_with_the_first_win()
    {
        // Gems, XP and level, in this order.
        Assert.Equal((100, 0, 1), (_game.Gems, _game.Have(KnownETs.Xp), _game.Player.PlayerLevel));
        _game.Give(_game.MatchTuning("ftue").WinRewards);
        Assert.Equal(2, _game.Player.PlayerLevel);
    }

    /// <summary>
    /// Each row has the round, the roll, the dice, the scoring dice in ascending order and the
    /// points. A single 5 gives 50, three 4s give 400, 1 to 6 in a row gives 1500, and a 1 with a 5
    /// gives 100 + 50 = 150. The last roll scores nothing, so its list is empty.
    /// </summary>
    [Theory]
    [InlineData(0, 0, new[] { 2, 3, 5, 3, 6, 4 }, new[] { 5 }, 50)]
    [InlineData(0, 1, new[] { 4, 4, 4, 2, 6 }, new[] { 4, 4, 4 }, 400)]
    [InlineData(1, 0, new[] { 2, 3, 5, 1, 6, 4 }, new[] { 1, 2, 3, 4, 5, 6 }, 1500)]
    [InlineData(1, 1, new[] { 1, 5, 2, 3, 3, 6 }, new[] { 1, 5 }, 150)]
    [InlineData(1, 2, new[] { 2, 3, 4, 6 }, new int[0], 0)]
    public void The_tutorial_match_rolls_the_expected_dice_and_scores(int round, int roll, int[] dice, int[] scoring, int points)
    {
        // The same dice are first compared with the content and then scored, so a change to either
        // the tutorial or the scoring rules is noticed.
        Assert.Equal(dice, _game.MatchTuning("ftue").CuratedRoundDice[round].CuratedRollDice[roll].DiceValues);
        var scores = ServiceLocator.Zomper.GetScoresForDice(dice, out _);
        // The dice of the separate scores are joined and sorted, so the order in which
        // combinations are found doesn't matter.
        Assert.Equal(scoring, scores.SelectMany(s => s.Dice).Order());
        Assert.Equal(points, ServiceLocator.Zomper.GetTotalScore(scores));
    }

    [Theory]
    [InlineData("classic")]
    [InlineData("ftue")]
    [InlineData("duel_journey")]
    [InlineData("play_offs")]
    [InlineData("ranking_challenge")]
    public void Every_match_mode_has_a_winning_score_rewards_and_a_bot(string mode)
    {
        var tuning = _game.MatchTuning(mode);
        Assert.True(tuning.ScoreWinGoal > 0);
        Assert.NotEmpty(tuning.WinRewards);
        Assert.NotEmpty(tuning.LoseRewards);
        // With the question mark, an unknown bot id fails as a missing difficulty instead of a
        // NullReferenceException.
        Assert.NotNull(_game.Content.GetEntityTemplateById(tuning.BotDifficultyEtid)?.Components.BotDifficulty);
    }

    [Theory]
    [InlineData(KnownETs.ResourceUndoPowerUp, 20)]
    [InlineData(KnownETs.ResourceReRollPowerUp, 15)]
    public void Power_ups_cost_the_expected_number_of_gems(int powerUp, int price) =>
        Assert.Equal(price, _game.Player.GetPremiumPrice(powerUp, 1, GameTime.Now));
}
