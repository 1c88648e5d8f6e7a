/*
 * Checks the bots from single turns to whole matches: the dice and scores of generated turns, the
 * plan of turns for a match, how often hard bots appear, which behavior entry applies, and when
 * challengers disappear. Most tests call the generators or the Zomper service directly; the
 * challenger test sends commands and reads the player's state. Where results are random, the tests
 * repeat the call and assert ranges instead of exact values.
 */
namespace Studio.Game.Tests;

public sealed class BotsTest : IDisposable
{
    private readonly ShippedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(0, 300, false)]
    [InlineData(400, 700, true)]
    [InlineData(1000, 1050, false)]
    [InlineData(2000, 3000, true)]
    public void A_bot_turn_scores_within_its_bounds_and_matches_its_dice(int min, int max, bool canBonusRoll)
    {
        for (int i = 0; i < 100; i++)
        {
            var turn = BotTurnGenerator.GenerateTurn(min, max, canBonusRoll);
            // A turn that isn't a bust scores at least 50, the value of a single five, even if the
            // lower bound is 0.
            Assert.InRange(turn.turnScore, Math.Max(min, 50), max);
            Assert.Equal(turn.turnScore, new PlayerTurnState { Boards = { turn.boards } }.GetActiveTurnScore(null));
            Assert.InRange(turn.boards.Count, 1, canBonusRoll ? 2 : 1);
            // A further board is only reached by using all six dice, so every board but the last
            // holds six, and the last one leaves at least one die unused.
            Assert.All(turn.boards.SkipLast(1), b => Assert.Equal(6, b.Rows.Sum(r => r.Dice.Count)));
            Assert.InRange(turn.boards[^1].Rows.Sum(r => r.Dice.Count), 1, 5);
        }
    }

    [Fact]
    public async Task A_hard_bot_appears_every_six_to_nine_matches()
    {
        ServiceLocator.FeatureHardBotManager.Init();
        _game.Player.PlayerStats = new() { GamesPlayed = 30 };
        var isHard = new List<bool>();
        // The matches are created but not played, so the distance between hard bots has to advance
        // with creation alone.
        for (int i = 0; i < 60; i++)
        {
            string id = (await ServiceLocator.Zomper.CreateMatch(forceBotMatch: true))!;
            isHard.Add(_game.Player.LocalMatches[id].GameState.BotDifficultyEtid is KnownETs.HardBotDifficulty or KnownETs.VeryHardBotDifficulty);
        }

        int[] hard = [.. Enumerable.Range(0, isHard.Count).Where(i => isHard[i])];
        // The gap check below would also pass for an empty list or a single hit, so the number of
        // hits is checked too. Hits at 8, 17, 26, 35, 44 and 53, nine apart, still make six.
        Assert.InRange(hard.Length, 6, 11);
        Assert.All(hard.Zip(hard.Skip(1)), pair => Assert.InRange(pair.Second - pair.First, 6, 9));
    }

    /// <summary>
    /// No roll scores between 10 and 40, because the smallest score is 50, so the generator has to
    /// give up and return 0.
    /// </summary>
    [Fact]
    public void A_bot_turn_scores_zero_when_no_roll_fits_its_bounds() => Assert.Equal(0, BotTurnGenerator.GenerateTurn(10, 40, canBonusRoll: true).turnScore);

    [Fact]
    public void Planned_bot_turns_reach_the_goal_and_never_bust_first_last_or_twice_in_a_row()
    {
        for (int count = 10; count < 15; count++)
        {
            var state = new MatchGameState { MatchId = "m" };
            ServiceLocator.Zomper.PreGenerateBotTurns(state, count, maxZompers: 3, zomperChance: 100, turnScoreMargin: 100);
            int[] scores = [.. state.GeneratedBotTurns.Select(t => t.Score)];
            Assert.Equal(count, scores.Length);
            // The goal of 5000 must be reached, and the overshoot may grow by the margin of 100
            // per turn: ten turns may total up to 6450.
            Assert.InRange(scores.Sum(), 5000, 5450 + (100 * count));
            Assert.NotEqual(0, scores[0]);
            Assert.NotEqual(0, scores[^1]);
            // A score of 0 is a bust; pairing each score with its successor reveals two in a row.
            Assert.DoesNotContain((0, 0), scores.Zip(scores.Skip(1)));
        }
    }

    /// <summary>
    /// The two introductory entries serve games 0 and 1. After them the position in the cycle is
    /// (gamesPlayed - 2) % 3, and the last position is the boss: game 4 gives 2, game 5 starts
    /// again at 0.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 2)]
    [InlineData(2, 10)]
    [InlineData(3, 10)]
    [InlineData(4, 20)]
    [InlineData(5, 10)]
    public void After_the_introductory_matches_every_cycle_ends_with_a_boss_match(int gamesPlayed, int turns)
    {
        static BotBehaviorProgressionEntry Entry(int turns) => new() { TurnCountMin = turns };
        var tuning = new BotBehaviorProgressionComponent { Matches = { Entry(1), Entry(2) }, CycleLength = 3, CycleNormal = Entry(10), CycleBoss = Entry(20) };
        Assert.Equal(turns, tuning.GetEntry(gamesPlayed).TurnCountMin);
    }

    [Fact]
    public void A_bot_challenger_is_removed_with_its_match_or_once_the_match_is_accepted()
    {
        var player = _game.Player;
        ScheduleBotMatchChallengerCommand.Create(60, 7).Enqueue();
        foreach (string id in new[] { "a", "b", "c" })
        {
            ServiceLocator.Zomper.CreateLocalMatch(LocalMatchType.Bot, id, 0, 7, "", "", 0, "classic");
            ActivateBotMatchChallengerCommand.Create(-1, id).Enqueue();
        }

        // The scheduled challenger has no match yet, hence the empty id; activating the others
        // with -1 leaves it in place.
        Assert.Equal(["", "a", "b", "c"], player.BotMatchChallengers.Select(c => c.LocalMatchId));
        // Three ways to lose a challenger follow: removing "a" and cancelling "c" delete their
        // matches too, while accepting "b" keeps its match.
        RemoveBotMatchChallengerCommand.Create(1).Enqueue();
        MatchPlayerTurnAcceptCommand.Create("b").Enqueue();
        MatchLocalConcedeCommand.Create("c", cancelled: true, timedout: false).Enqueue();
        Assert.True(Assert.Single(player.BotMatchChallengers).IsScheduled);
        Assert.Equal(["b"], player.LocalMatches.Keys);
    }
}
