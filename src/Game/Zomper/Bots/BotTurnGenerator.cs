/*
 * Decides what the bot does in its next turn. If the match is planned and has stored turns,
 * Generate replays them through PlayPlan. Otherwise it picks a score band by whether the bot
 * should win, may bust at once, and turns the gap to the leading score into bounds for
 * GenerateTurn. The finished turn can still be replaced by a bust.
 */
namespace Studio.Game;

/// <summary>Generates the bots' turns: chooses a target score that suits the match's difficulty, then finds rolls that reach it.</summary>
public static partial class BotTurnGenerator
{
    private const int ZomperChanceOfWinner = 5;
    private const int ZomperChanceOfLoser = 30;
    private const int GiveUpChance = 50;
    private const int FinishingMargin = 500;

    private static readonly Logger _log = Logger.For(typeof(BotTurnGenerator));

    /// <summary>Returns the bot's next turn in a match. A turn without boards is a bust.</summary>
    public static BotTurn Generate(MatchGameState gameState, MatchTuningComponent matchTuning)
    {
        MatchGamePlayer me = gameState.MyPlayer!, bot = gameState.OpponentPlayer!;
        if (IsPlanned(gameState) && gameState.GeneratedBotTurns.Count > 0)
        {
            return PlayPlan(gameState, bot, matchTuning.ScoreWinGoal);
        }

        bool shouldWin = gameState.GetBotShouldWin(out _);
        // Before the player's first turn there is no score to follow, so the player's average
        // stands in, or 0 without statistics.
        int reference = gameState.GetNumTurnsForPlayer(me.PlayerId) > 0 ? me.Score : GameState.Player.PlayerStats?.AverageScore ?? 0;
        var band = ChooseBand(gameState, shouldWin);
        var lastTurn = gameState.GetPlayersLastTurn(bot.PlayerId, 0);
        // This draw needs a previous turn that scored, so it can't bust the bot on its first turn
        // or right after a bust.
        if (lastTurn is { Score: not 0 } && Draw(shouldWin ? ZomperChanceOfWinner : ZomperChanceOfLoser))
        {
            return new BotTurn();
        }

        // Never negative: a leading bot has a gap of 0. With a reference of 2000 and a bot score
        // of 1400 the gap is 600, so offsets of -100 and 200 give bounds of 500 and 800, unless
        // the band's minimums are higher.
        int gap = Math.Max(reference, bot.Score) - bot.Score;
        int min = Math.Max(band.MinTurnScore[0], gap + band.GetOffset(bot.Score, 0));
        int max = Math.Max(band.MinTurnScore[1], gap + band.GetOffset(bot.Score, 1));
        // No bonus roll is allowed if the bot's last turn already had two or more boards.
        var turn = GenerateTurn(min, max, canBonusRoll: lastTurn is not { Boards.Count: >= 2 });
        // When the reference has reached the goal and this turn would leave the bot behind it,
        // half of such turns become busts.
        if (reference >= matchTuning.ScoreWinGoal && bot.Score + turn.turnScore < reference && Draw(GiveUpChance))
        {
            return new BotTurn();
        }

        _log.Debug($"The bot scores {turn.turnScore} of {min} to {max} and should {(shouldWin ? "win" : "lose")}");
        return turn;
    }

    /// <summary>True if the bot's turns are planned when the match begins, as in some experiments.</summary>
    private static bool IsPlanned(MatchGameState gameState) =>
        GameState.Player.GetExperimentVariant(ExperimentNames.BotBehaviorProgression, 0) >= 1
        || MatchKind.OfMode(gameState.Mode).PlansBotByOutcome(GameState.Player);

    /// <summary>Returns the next planned turn. After the last one, the bot tries to reach the goal.</summary>
    private static BotTurn PlayPlan(MatchGameState gameState, MatchGamePlayer bot, int goal)
    {
        // The number of turns the bot has played is the index of the next planned one, so the plan
        // must stay in playing order.
        if (gameState.GeneratedBotTurns.ElementAtOrDefault(gameState.GetNumTurnsForPlayer(bot.PlayerId)) is { } planned)
        {
            _log.Info($"[BotBehavior] Using generated bot turn {planned.Score}");
            return new BotTurn { turnScore = planned.Score, boards = [.. planned.Boards] };
        }

        // A bot at 4300 with a goal of 5000 gets bounds of 700 and 1200.
        int missing = goal - bot.Score;
        _log.Info($"[BotBehavior] Generating finishing score between {missing} & {missing + FinishingMargin}");
        return GenerateTurn(missing, missing + FinishingMargin, canBonusRoll: true);
    }

    private static BotDifficultyScoreTuning ChooseBand(MatchGameState gameState, bool shouldWin)
    {
        var player = GameState.Player;
        var difficulty = player.GetEntityTemplateById(gameState.BotDifficultyEtid)!.Components.BotDifficulty;
        var bands = shouldWin ? difficulty.WinningBotScoreTuning : difficulty.LosingBotScoreTuning;
        var now = GameTime.Now;
        // The first band whose requirements are met wins, so their order matters; First throws if
        // none qualifies.
        return bands.First(b => ServiceLocator.Requirements.CheckRequirements(b.Requirements, player, now));
    }

    /// <summary>
    /// Next(100) gives 0 to 99, so 5 succeeds for 0 to 4, and 0 never succeeds.
    /// </summary>
    private static bool Draw(int percent) => GameApp.Current.Random.Next(100) < percent;
}
