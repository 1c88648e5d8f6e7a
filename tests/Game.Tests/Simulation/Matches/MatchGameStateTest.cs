/*
 * Checks the rules of a match between the player and a bot: when it ends, who wins, how turns form
 * rounds, and how the bot's outcome and difficulty are chosen. CreateMatch builds a match that
 * refers to the one difficulty template held by the game, and SetWinRate rewrites the tuning in
 * that template, so a change reaches matches created before or after it. Play submits turns
 * alternately, starting with the player.
 */
namespace Studio.Game.Tests;

public sealed class MatchGameStateTest : IDisposable
{
    private const int Difficulty = 9;
    private const long Bot = 99;
    private readonly PlayerGame _game = new(("e_difficulty", new EntityTemplate
    {
        EntityTemplateId = Difficulty,
        Components = new() { BotDifficulty = new() },
    }));

    private readonly MatchTuningComponent _tuning = new() { ScoreWinGoal = 100 };

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_opponent_gets_one_more_turn_after_a_player_reaches_the_goal()
    {
        var match = CreateMatch();
        Play(match, 100);
        // The player has reached 100, but the bot still has its turn in this round.
        Assert.False(match.CheckComplete(_tuning));
        Play(match, 100);
        Assert.True(match.CheckComplete(_tuning));
        // At 100 to 100 there is no winner, which is reported as 0.
        Assert.Equal(0, match.GetWinningPlayer());

        // The player's turn again: 110 to 100 decides the match without another turn of the bot.
        Play(match, 10);
        Assert.True(match.CheckComplete(_tuning));
        Assert.Equal(_game.Player.Id, match.GetWinningPlayer());
    }

    [Fact]
    public void The_ranking_challenge_ends_after_ten_turns()
    {
        var match = CreateMatch("ranking_challenge");
        // Nine turns of 500 are far beyond the goal of 100, yet the match goes on; here the number
        // of turns of both sides counts, not the score.
        Play(match, 500, 500, 500, 500, 500, 500, 500, 500, 500);
        Assert.False(match.CheckComplete(_tuning));
        Play(match, 0);
        Assert.True(match.CheckComplete(_tuning));
    }

    [Fact]
    public void Turns_are_paired_into_rounds_regardless_of_who_starts()
    {
        var match = CreateMatch();
        match.SubmitTurn(1, botSubmit: true, []);
        match.SubmitTurn(2, botSubmit: false, []);
        // This turn names no player; it is still credited to the opponent, whose score becomes 1 +
        // 3 = 4.
        match.SubmitTurn(new MatchGameStateTurn { Score = 3 });

        Assert.Equal(2, match.CurrentRound);
        Assert.Equal([(2, 1), (null, 3)], match.GetTurnsByRound().Select(r => (r.playerTurn?.Score, r.opponentTurn?.Score)));
        Assert.Equal((2, 4), (match.MyPlayer!.Score, match.OpponentPlayer!.Score));
        match.SubmitTurn(4, botSubmit: true, []);
        // The turn of 3 does not carry the bot's id, so the bot's own turns are 1 and 4. Offset 1
        // steps back from 4 to 1, offset 2 finds nothing, and -1 gives the latest.
        Assert.Equal([4, 1, null], new[] { -1, 1, 2 }.Select(offset => match.GetPlayersLastTurn(Bot, offset)?.Score));
    }

    /// <summary>
    /// The last two numbers bound the bot's wins in 100 matches. With a target of 60, a player who
    /// won 6 of 10 bot games is not above it and the bot does not win; with 61 of 100 the bot wins
    /// throughout.
    /// </summary>
    [Theory]
    [InlineData(4, 0, 0, 0, 0)]
    [InlineData(5, 0, 0, 80, 99)]
    [InlineData(10, 0, 0, 0, 0)]
    [InlineData(10, 10, 6, 0, 0)]
    [InlineData(10, 100, 61, 100, 100)]
    public void Bots_let_new_players_win_and_later_keep_them_near_the_target_win_rate(int games, int botGames, int botGamesWon, int least, int most)
    {
        _game.Player.PlayerStats = new() { GamesPlayed = games, BotGamesPlayed = botGames, BotGamesWon = botGamesWon };
        SetWinRate(60);
        int wins = Enumerable.Range(0, 100).Count(i => CreateMatch($"match{i}").GetBotShouldWin(out _));
        Assert.InRange(wins, least, most);
    }

    [Fact]
    public void In_the_duel_journey_the_tuned_win_rate_is_the_chance_that_the_bot_wins()
    {
        // Finds the lowest rate at which the bot wins this match. The id stays the same, so the
        // match must draw the same number each time for the step back by one below to turn the
        // result.
        int draw = Enumerable.Range(1, 100).First(rate =>
        {
            SetWinRate(rate);
            return CreateMatch("duel_journey", "duel_journey").GetBotShouldWin(out _);
        });

        SetWinRate(draw - 1);
        Assert.False(CreateMatch("duel_journey", "duel_journey").GetBotShouldWin(out bool isForced));
        Assert.False(isForced);
    }

    [Fact]
    public void The_debug_setting_forces_the_bot_outcome_only_in_development_builds()
    {
        SetWinRate(0);
        _game.App.Preferences.SetInt("DebugForceBotOutcome", 1);
        Assert.False(CreateMatch().GetBotShouldWin(out bool isForced));
        Assert.False(isForced);

        // Same preference and same win rate of 0; the build setting alone turns the outcome.
        _game.App.Settings = _game.App.Settings with { IsReleaseBuild = false };
        Assert.True(CreateMatch().GetBotShouldWin(out isForced));
        Assert.True(isForced);
    }

    [Fact]
    public void A_bot_uses_the_first_difficulty_tuning_when_none_matches()
    {
        var tuning = _game.Player.GetEntityTemplateById(Difficulty)!.Components.BotDifficulty.Tuning;
        tuning.Add(new BotDifficultyTuning { PlayerWinRate = 1, Requirements = { PlayerGame.Is(false) } });
        tuning.Add(new BotDifficultyTuning { PlayerWinRate = 2, Requirements = { PlayerGame.Is(false) } });
        Assert.Equal(1, CreateMatch().GetBotTuning().PlayerWinRate);
        // Without requirements the second tuning matches, and is preferred to the fallback on the
        // first.
        tuning[1].Requirements.Clear();
        Assert.Equal(2, CreateMatch().GetBotTuning().PlayerWinRate);
    }

    private void SetWinRate(int rate)
    {
        var tuning = _game.Player.GetEntityTemplateById(Difficulty)!.Components.BotDifficulty.Tuning;
        tuning.Clear();
        // A single tuning without requirements applies to whatever player the test has set up.
        tuning.Add(new BotDifficultyTuning { PlayerWinRate = rate });
    }

    private MatchGameState CreateMatch(string id = "m", string mode = "classic")
    {
        var match = new MatchGameState { MatchId = id, Mode = mode, BotDifficultyEtid = Difficulty };
        match.AddPlayer(_game.Player.Id);
        match.AddPlayer(Bot);
        // Repeats the bot's id; the tests still count on a single opponent.
        match.AddPlayer(Bot);
        return match;
    }

    /// <summary>Adds turns of the player and the bot alternately.</summary>
    private static void Play(MatchGameState match, params int[] scores)
    {
        foreach (int score in scores)
        {
            // An even number of turns so far means the player is next. The count comes from the
            // match, so the alternation carries on across calls.
            match.SubmitTurn(score, botSubmit: match.Turns.Count % 2 == 1, []);
        }
    }
}
