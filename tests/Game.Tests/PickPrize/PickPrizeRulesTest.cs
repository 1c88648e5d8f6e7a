/*
 * Checks the rules of pick-a-prize by running its commands instead of tapping. PickPrizeCommand
 * plays one stage, which its second argument must name correctly; a loss blocks further picks
 * until PickPrizeRetryCommand, PickPrizeExitCommand ends the run and starts the cooldown, and
 * PickPrizePlayAgainCommand starts the next run. Do requires a command to succeed, and Ignore also
 * requires unchanged state and gems, since a command that doesn't fit still reports success. Some
 * tests write the state or the stage settings directly, to get to a situation without playing up
 * to it.
 */
namespace Studio.Game.Tests;

/// <summary>What the stages of pick-a-prize promise, show and cost, with the shipped content.</summary>
public sealed class PickPrizeRulesTest : IDisposable
{
    private const int Game = KnownETs.FeaturePickPrize;

    private readonly ScreenGame _game = new();

    private static PickPrizeManager Manager => ServiceLocator.PickPrize;

    private static PickPrizeState Run => Manager.GetState();

    private static Player Player => GameState.Player;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Each_button_hides_a_different_outcome()
    {
        for (int run = 0; run < 60; run++)
        {
            while (!Manager.IsComplete)
            {
                int index = Run.Stage;
                var stage = Manager.Component.Stages[index];
                // Read before the pick, because a win moves Run.Stage on.
                var showcase = Manager.GetJackpotPeekRewards(next: false).GetValueOrDefault(index);
                // The first entry is what the player gets, the others are what the remaining
                // buttons hid; null stands for the loss.
                var outcomes = Await(Manager.PickNextReward());

                Assert.Equal(stage.Cards, outcomes.Count);
                // A null entry compares as three nulls, so this also rules out two losses in one
                // stage.
                Assert.Equal(outcomes.Count, outcomes.Select(one => (one?.GrantType, one?.GrantSubjectId, one?.GrantAmount)).Distinct().Count());
                Assert.Equal(stage.MaxLoseChance > 0, outcomes.Contains(null));
                Assert.Equal(stage.Jackpot, showcase is not null);
                Assert.True(showcase is null || outcomes.Exists(one => one?.IsSameAs(showcase) == true && one.GrantAmount >= showcase.GrantAmount));
                Assert.Equal((outcomes[0] is null, outcomes[0] is null ? index : index + 1), (Run.Lost, Run.Stage));
                Assert.True(outcomes[0] is null || Run.Rewards[^1].Equals(outcomes[0]));
                if (Run.Lost)
                {
                    // A free retry keeps the run going, so that the stages after a loss are
                    // checked too.
                    Do(PickPrizeRetryCommand.Create(Game, 0));
                }
            }

            Do(PickPrizeExitCommand.Create(Game));
            // Asked for after leaving and before playing again, so that the jackpots promised for
            // the next run can be compared with those it really has.
            var next = Manager.GetJackpotPeekRewards(next: true);
            Do(PickPrizePlayAgainCommand.Create(Game, 0));
            Assert.Equal(next, Manager.GetJackpotPeekRewards(next: false));
        }

        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Commands_that_do_not_fit_the_current_state_succeed_without_any_effect()
    {
        Ignore(PickPrizeExitCommand.Create(Game), PickPrizeRetryCommand.Create(Game, 0), PickPrizePlayAgainCommand.Create(Game, 0), PickPrizeCommand.Create(Game, 1));
        Do(PickPrizeCommand.Create(Game, 0));
        // The stage is now 1, so a repeated command for stage 0 is stale and must not pick again.
        Ignore(PickPrizeCommand.Create(Game, 0), PickPrizeRetryCommand.Create(Game, 0), PickPrizePlayAgainCommand.Create(Game, 0));
        Run.Lost = true;
        Ignore(PickPrizeCommand.Create(Game, 1), PickPrizeRetryCommand.Create(Game, 1_000_000));
        Run.Lost = false;
        Do(PickPrizeExitCommand.Create(Game));
        Ignore(PickPrizeExitCommand.Create(Game), PickPrizeCommand.Create(Game, 1), PickPrizeRetryCommand.Create(Game, 0), PickPrizePlayAgainCommand.Create(Game, 1_000_000));
        Assert.Equal((true, 1), (Run.Cooldown, Run.CompletedCount));
    }

    [Fact]
    public void Playing_again_with_tickets_does_not_extend_the_cooldown()
    {
        Player.GrantResource(KnownETs.ResourceEventTicket, 3, GameTime.Now, new GrantContext(GrantContextType.Admin));
        Do(PickPrizeCommand.Create(Game, 0));
        Do(PickPrizeExitCommand.Create(Game));
        var end = Run.CooldownTimestamp;
        Assert.Equal(GameTime.Now.AddHours(20), end.ToDateTime(), TimeSpan.FromMinutes(1));
        Assert.Equal(1, Manager.GetPlayAgainCoinCost());
        Assert.True(Await(Manager.PlayAgain(1)));
        Do(PickPrizeCommand.Create(Game, 0));
        Do(PickPrizeExitCommand.Create(Game));
        // The second exit keeps the end time of the first one, while the completed run raises the
        // price from 1 to 2 tickets.
        Assert.Equal((end, 2, 2), (Run.CooldownTimestamp, Run.CompletedCount, Manager.GetPlayAgainCoinCost()));
        Assert.True(Await(Manager.PlayAgain(2)));
        // The prices 1 and 2 have used up the three granted tickets, and the run just started is
        // not in its cooldown.
        Assert.False(Await(Manager.PlayAgain(3)));

        // A waiting time that was set while the clock was wrong is corrected.
        Run.Cooldown = true;
        Run.CooldownTimestamp = Google.Protobuf.WellKnownTypes.Timestamp.FromDateTime(GameTime.Now.AddDays(400));
        StoredTimes.Mend(Player, GameTime.Now);
        // Runs 1 to 3 were started above, so the mended state is a fresh run 4.
        Assert.Equal((4, 0, false), (Run.Id, Run.CompletedCount, Run.Cooldown));
    }

    /// <summary>The reminder is first shown four hours after the game checks for it, until a flight has been completed.</summary>
    [Fact]
    public void The_reminder_appears_after_four_hours_until_a_run_is_completed()
    {
        const string Timer = "PickPrizeReminderDialog_timer";
        Player.PlayerStats = new() { GamesPlayed = 22 };
        Assert.False(_game.Do(PickPrizeReminderDialog.ShouldDisplay));
        // The first call starts the timer; the second must leave it running and still say no.
        Assert.False(_game.Do(PickPrizeReminderDialog.ShouldDisplay));
        Assert.Equal(GameTime.Now.AddHours(4), DateTimeOffset.FromUnixTimeSeconds(Player.GetTimer(Timer)).UtcDateTime, TimeSpan.FromMinutes(1));
        // Moves the due time back by 14,400 seconds instead of waiting four hours.
        Player.ClientTimers[Timer] -= 4 * 3600;
        Assert.True(_game.Do(PickPrizeReminderDialog.ShouldDisplay));
        Do(PickPrizeCommand.Create(Game, 0));
        Do(PickPrizeExitCommand.Create(Game));
        Assert.False(_game.Do(PickPrizeReminderDialog.ShouldDisplay));
    }

    [Fact]
    public void Only_dice_styles_that_the_player_does_not_own_can_be_won()
    {
        var tiles = Manager.Component.TileRewards;
        int last = Manager.Component.Stages.Count - 1;
        int first = Manager.GetTileReward(last);
        Assert.Contains(first, tiles);
        // With a tile chance of 100 and no chance to lose, the last stage must give the dice
        // style.
        Manager.Component.Stages[last].TileChance = 100;
        Manager.Component.Stages[last].MaxLoseChance = 0;
        Player.PickPrizeStates[Game] = new() { Id = 1, Stage = last };
        var outcomes = Await(Manager.PickNextReward());
        Assert.Equal((GrantType.TileStyleGrant, first), (outcomes[0]!.GrantType, outcomes[0]!.GrantSubjectId));
        Assert.Equal(first, Assert.Single(Await(PickPrizeExitCommand.Create(Game).Enqueue()).Given).GrantSubjectId);
        Assert.True(Player.CosmeticsState.TileStates.ContainsKey(first));
        Assert.Equal(tiles.Except([first]), Manager.GetStageTileEtids(next: true).Values);
    }

    /// <summary>At the last jackpot, 20 to 25 percent of the players lose.</summary>
    [Fact]
    public void The_loss_rate_matches_the_configured_chance()
    {
        int hits = 0;
        var command = PickPrizeCommand.Create(Game, 9).PickPrize;
        for (int i = 0; i < 20_000; i++)
        {
            // Each roll needs a new state, because the command moves the stage on or marks the run
            // as lost.
            Player.PickPrizeStates[Game] = new() { Id = 1, Stage = 9 };
            hits += command.Run(Player, GameTime.Now).PickPrizeResult.Reward is null ? 1 : 0;
        }

        // The middle of 20 to 25 percent is 22.5. With 20,000 rolls the standard error is about
        // 0.3 points, so the limits leave roughly five of them on either side, and chance alone
        // hardly ever fails the test.
        Assert.InRange(hits / 20_000.0, 0.21, 0.24);
    }

    private void Ignore(params PlayerCommand[] commands)
    {
        foreach (var command in commands)
        {
            // The clone keeps the old values even if the command changes the state in place;
            // without it, Run could be compared with itself.
            var before = (Run.Clone(), Player.GetGems(GameTime.Now));
            Do(command);
            Assert.Equal(before, (Run, Player.GetGems(GameTime.Now)));
        }
    }

    private void Do(PlayerCommand command) => Assert.True(Await(command.Enqueue()).Successful);

    /// <summary>Without a screen, commands are executed immediately.</summary>
    private static T Await<T>(Task<T> task) => task.Result;
}
