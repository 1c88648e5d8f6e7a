/*
 * Checks how the rules of a match are chosen and what an undo costs. The tuning tests register
 * templates in a PlayerGame, or none at all, and look at both the result and the error log,
 * because a fallback still returns usable rules. The undo tests cover the price calculation on a
 * tuning built in memory and the daily reset of video undos on the game's clock.
 */
namespace Studio.Game.Tests;

public class MatchTuningTest
{
    /// <summary>
    /// Format and mode ignore case. "ftue" matches neither tuning, so the first is used and an
    /// error logged, whereas an empty mode matches the empty filter of tuning 1 and is no error.
    /// </summary>
    [Theory]
    [InlineData("default", "CLASSIC", 2, 0)]
    [InlineData("Default", "ftue", 1, 1)]
    [InlineData("Default", "", 1, 0)]
    public void A_mode_without_tuning_uses_the_first_tuning_of_its_format_and_logs_an_error(string format, string mode, int goal, int errors)
    {
        using var game = new PlayerGame(Tuning(1, ""), Tuning(2, "classic"));
        Assert.Equal(goal, MatchTuningComponent.GetMatchTuning(format, mode).ScoreWinGoal);
        Assert.Equal(errors, game.Log.Errors.Count());
    }

    [Fact]
    public void A_match_without_any_tuning_uses_default_rules()
    {
        using var game = new PlayerGame();
        var tuning = MatchTuningComponent.GetMatchTuning("Fast", "classic");
        Assert.Equal((300, KnownETs.BotDifficultyDefault, true), (tuning.PlayerTurnTime, tuning.BotDifficultyEtid, tuning.BotsPlayImmediately));
        Assert.Equal(["Could not find MatchTuning with format:fast"], game.Log.Errors);
    }

    /// <summary>
    /// Both score limits are inclusive, and an override without MaxScore has no upper end. At 1999
    /// points after two uses the price is 20 + 2 * 10 = 40; at 2000 the override's 50 applies
    /// without any increase.
    /// </summary>
    [Theory]
    [InlineData(300, 0, 10, false)]
    [InlineData(301, 0, 20, false)]
    [InlineData(1999, 2, 40, false)]
    [InlineData(2000, 2, 50, true)]
    public void Undo_prices_depend_on_the_points_at_stake_and_rise_with_each_use(int points, int undoCount, int cost, bool canRv)
    {
        using var game = new PlayerGame();
        // The first entry has a requirement that isn't met and must be skipped; otherwise the
        // price would start from 1.
        var tuning = new MatchTuningComponent
        {
            ZomperUndoCosts =
            {
                new ZomperUndoCost { Requirements = { PlayerGame.Is(false) }, Cost = 1 },
                new ZomperUndoCost
                {
                    Cost = 20,
                    IncAmtEachUse = 10,
                    CostOverrides = { new ZomperUndoCostScoreOverride { MaxScore = 300, Cost = 10 }, new ZomperUndoCostScoreOverride { MinScore = 2000, Cost = 50, CanRv = true } },
                },
            },
        };
        Assert.Equal((cost, canRv), tuning.GetUndoPrice(points, undoCount));
        // A tuning without undo costs falls back to a flat 20, however many undos were used.
        Assert.Equal((20, false), new MatchTuningComponent().GetUndoPrice(points, undoCount));
    }

    [Theory]
    [InlineData(-1, 0)]
    [InlineData(0, 1)]
    public void Video_undos_reset_at_eight_in_the_morning(int minutesAfterEight, int days)
    {
        using var game = new PlayerGame();
        // Twenty hours after the game's start it is eight in the morning. A minute earlier the
        // reset is due that same day; at eight exactly it is already the next day's.
        game.Wait(TimeSpan.FromMinutes((20 * 60) + minutesAfterEight));
        ZomperUndoRvUsedCommand.Create().Enqueue();
        ZomperUndoRvUsedCommand.Create().Enqueue();
        var state = game.Player.ZomperUndoState;
        Assert.Equal((1, PlayerGame.Start.Date.AddDays(1 + days).AddHours(8)), (state.RvsLeft, state.RvsResetAt.ToDateTime()));
    }

    /// <summary>
    /// The id doubles as the score goal, so the goal that a lookup returns tells which tuning was
    /// chosen.
    /// </summary>
    private static (string, EntityTemplate) Tuning(int id, string mode) => ($"e_tuning_{id}", new()
    {
        EntityTemplateId = id,
        Tags = { EntityTag.MatchTuning },
        Components = new() { MatchTuning = new() { FormatFilter = "Default", ModeFilter = mode, ScoreWinGoal = id } },
    });
}
