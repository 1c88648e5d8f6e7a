/*
 * Runs the challenge's commands on a player without any screens, and checks goal, status and prize
 * around the daily change at nine. The game starts one second before it, so that Move can cross
 * the border in small or large steps, also backwards. Play begins an attempt, creates its match
 * and hands in turns; the finishing command is then run separately, so that tests can also send it
 * too often or at the wrong time. The exact comparisons of times need a clock that goes on only
 * through Move.
 */
using static Studio.Game.SoloChallengeStatus;

namespace Studio.Game.Tests;

/// <summary>When a new goal starts, and what the commands do when they are valid and when they aren't.</summary>
public sealed class SoloChallengeTest : IDisposable
{
    private const string Id = SoloChallengeManager.MatchId;
    private const int Gems = 2;

    /// <summary>
    /// Three goals that differ only in their id: 1000 points in two turns. So 600 and 400 win, and
    /// 600 and 300 lose.
    /// </summary>
    private readonly PlayerGame _game = new(new DateTime(2027, 3, 10, 8, 59, 59, DateTimeKind.Utc), ("e_solo", new()
    {
        EntityTemplateId = KnownETs.SoloChallengeTuning,
        Components = new()
        {
            SoloChallengeTuning = new()
            {
                RewardGems = Gems,
                RewardLeagueCups = 20,
                Objectives =
                {
                    Enumerable.Range(1, 3).Select(id => new SoloChallengeObjective { Id = id, Type = SoloChallengeObjectiveType.ScoreTotal, TargetScore = 1000, TurnLimit = 2 }),
                },
            },
        },
    }), ("e_resource_collection_level", PlayerGame.Resource(KnownETs.ResourceCollectionLevel, max: 100)));

    public SoloChallengeTest()
    {
        _game.Player.InitializeExperiments();
        // Drops what the setup logged, so that a test starts with an empty log.
        _game.Log.Clear();
    }

    private SoloChallengeState State => _game.Player.SoloChallengeState;

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task A_new_goal_starts_daily_at_nine_and_a_clock_set_back_allows_no_second_prize()
    {
        Assert.Equal(TimeSpan.FromSeconds(1), SoloChallengeManager.NextGoalAt - GameTime.Now);
        // Read before the command runs, to show that it stores the goal that the manager has
        // already named.
        int expected = SoloChallengeManager.Objective!.Id;
        await _game.Run(InitSoloChallengeCommand.Create());
        Assert.Equal(expected, State.CurrentObjectiveId);
        await Play(600, 400);
        await _game.Run(SoloChallengeMatchFinishedCommand.Create(playerWon: true));
        Assert.True(SoloChallengeManager.IsCompletedToday);

        Move(TimeSpan.FromSeconds(1));
        // At nine sharp the old day is over: a reset is due, yesterday's win no longer counts, and
        // the next goal is a whole day away.
        Assert.Equal((true, false, TimeSpan.FromDays(1)), (SoloChallengeManager.IsDayResetNeeded, SoloChallengeManager.IsCompletedToday, SoloChallengeManager.NextGoalAt - GameTime.Now));
        expected = SoloChallengeManager.Objective!.Id;
        await _game.Run(InitSoloChallengeCommand.Create());
        Assert.NotEqual(State.PreviousObjectiveId, State.CurrentObjectiveId);
        Assert.Equal((expected, SoloChallengeAvailable), (State.CurrentObjectiveId, State.Status));
        await Play(1000);
        await _game.Run(SoloChallengeMatchFinishedCommand.Create(playerWon: true));
        // A copy, because the state itself may change in the commands that follow.
        var won = State.Clone();

        Move(TimeSpan.FromDays(-1));
        await _game.Run(InitSoloChallengeCommand.Create());
        await _game.Run(BeginSoloChallengeCommand.Create());
        Assert.Equal((won, true), (State, SoloChallengeManager.IsCompletedToday));
        // The clock now shows nine on the day before. The goal already won lasts until nine on the
        // day after it, which makes two days, so going back opens no second chance.
        Assert.Equal(TimeSpan.FromDays(2), SoloChallengeManager.NextGoalAt - GameTime.Now);

        // If the clock was wrong by weeks, the player doesn't have to wait that long.
        Move(TimeSpan.FromDays(-20));
        await _game.Run(InitSoloChallengeCommand.Create());
        Assert.Equal((SoloChallengeAvailable, SoloChallengeManager.Today), (State.Status, State.DailyCycleDayIndex));
    }

    [Fact]
    public async Task A_solo_challenge_match_keeps_its_goal_across_a_day_change_and_pays_once()
    {
        int before = _game.Have(PlayerGame.Coins);
        // No match exists yet, so this must pay nothing, which the balance below confirms.
        await _game.Run(SoloChallengeMatchFinishedCommand.Create(playerWon: true));
        await Play(600);
        var begun = State.Clone();
        Assert.Equal((SoloChallengeInProgress, 1), (begun.Status, begun.AttemptsToday));

        // Passes nine with one of the two turns played.
        Move(TimeSpan.FromHours(1));
        await _game.Run(BeginSoloChallengeCommand.Create());
        await _game.Run(InitSoloChallengeCommand.Create());
        // Neither command touches a running match, and the reset isn't even reported as needed.
        Assert.Equal((begun, false), (State, SoloChallengeManager.IsDayResetNeeded));

        await Turn(400);
        Assert.Equal(MatchEndSummary.Outcome.Won, new MatchEndSummary(_game.Player.LocalMatches[Id].ToMatch()).outcome);
        await _game.Run(SoloChallengeMatchFinishedCommand.Create(playerWon: true));
        // The second call finds the match already counted and must not pay again.
        await _game.Run(SoloChallengeMatchFinishedCommand.Create(playerWon: true));
        Assert.Equal(before + Gems, _game.Have(PlayerGame.Coins));
        // With the match finished, the reset that it held back becomes due.
        Assert.True(SoloChallengeManager.IsDayResetNeeded);

        // There is no opponent, but the player can still lose.
        await Play(600, 300);
        Assert.Equal(MatchEndSummary.Outcome.Lost, new MatchEndSummary(_game.Player.LocalMatches[Id].ToMatch()).outcome);
        // The argument claims a win, but the turns made 900 of 1000. The balance stays as it was,
        // so the result is taken from the match.
        await _game.Run(SoloChallengeMatchFinishedCommand.Create(playerWon: true));
        Assert.Equal((before + Gems, SoloChallengeAvailable), (_game.Have(PlayerGame.Coins), State.Status));
        Assert.Empty(_game.Errors);
    }

    /// <summary>
    /// Adds to the present offset, so moves add up, and a negative time goes back.
    /// </summary>
    private static void Move(TimeSpan time) => ServiceLocator.Time.SetTimeOffset(ServiceLocator.Time.GetTimeOffset() + time);

    /// <summary>Starts an attempt, and plays these turns.</summary>
    private async Task Play(params int[] turns)
    {
        // The attempt must begin before its match is created, and both before the first turn.
        await _game.Run(BeginSoloChallengeCommand.Create());
        await _game.Run(CreateLocalMatchCommand.Create(Id, LocalMatchType.SoloChallenge, new() { MatchId = Id, Mode = Id }, "", "", 0, -1));
        foreach (int score in turns)
        {
            await Turn(score);
        }
    }

    private Task Turn(int score) => _game.Run(MatchLocalSubmitTurnCommand.Create(Id, score, botSubmit: false, []));
}
