namespace Studio.Game;

// The bots' turns that some experiments plan when a match begins.
public sealed partial class ZomperGameManager
{
    private const int PlannedScore = 5000;
    private const int LeastPlannedTurn = 250;
    private const int PlannedStep = 50;
    private const int Zomper = -1;

    /// <summary>Plans the bot's turns of a whole match, so that together they reach the goal.</summary>
    /// <param name="gameState">Takes the turns.</param>
    /// <param name="botTurnCount">At least 1.</param>
    /// <param name="maxZompers">The most busts among them.</param>
    /// <param name="zomperChance">In percent, for each turn after one that scores.</param>
    /// <param name="turnScoreMargin">How much more than planned a turn may score.</param>
    public void PreGenerateBotTurns(MatchGameState gameState, int botTurnCount, int maxZompers, int zomperChance, int turnScoreMargin)
    {
        int[] targets = PlanScores(botTurnCount, maxZompers, zomperChance);
        _log.Info($"[BotBehavior] Planned turns: {string.Join(", ", targets)}");
        foreach (int target in targets)
        {
            gameState.GeneratedBotTurns.Add(target == Zomper ? new MatchGameStateTurn() : PlanTurn(gameState, target, turnScoreMargin));
        }
    }

    private void PlanBotTurns(MatchGameState state)
    {
        var player = GameState.Player;
        var kind = MatchKind.OfMode(state.Mode);
        int progression = player.GetExperimentVariant(ExperimentNames.BotBehaviorProgression, 0);
        if (progression > 0 && state.Mode == MatchKind.ClassicMode)
        {
            int etid = progression == 1 ? KnownETs.BotBehaviorProgressionVariant1 : KnownETs.BotBehaviorProgressionVariant2;
            var tuning = player.GetEntityTemplateById(etid)!.Components.BotBehaviorProgression;
            var entry = tuning.GetEntry(player.PlayerStats?.GamesPlayed ?? 0);
            int turns = GameApp.Current.Random.Next(entry.TurnCountMin, entry.TurnCountMax + 1);
            var (maxZompers, chance) = turns <= tuning.ZomperHardThreshold ? (1, 10) : turns <= tuning.ZomperMediumThreshold ? (2, 25) : (3, 40);
            PreGenerateBotTurns(state, turns, maxZompers, chance, turnScoreMargin: 100);
        }
        else if (kind.HasBotDifficulty && kind.PlansBotByOutcome(player))
        {
            bool shouldWin = state.GetBotShouldWin(out _);
            var range = state.GetBotTuning().TurnWinRange;
            int first = shouldWin && range.Count > 2 ? 2 : 0;
            int turns = GameApp.Current.Random.Next(range[first], range[first + 1] + 1);
            PreGenerateBotTurns(state, turns, shouldWin ? 1 : 3, shouldWin ? 10 : 40, turnScoreMargin: 0);
        }
    }

    /// <summary>Chooses where the bot busts, never first nor twice in a row, and spreads the score over the other turns.</summary>
    private static int[] PlanScores(int count, int maxZompers, int zomperChance)
    {
        var random = GameApp.Current.Random;
        int[] targets = new int[count];
        int zompers = 0;
        for (int i = 0; i < count - 1 && zompers < maxZompers; i++)
        {
            if (targets[i] != Zomper && random.Next(100) < zomperChance)
            {
                targets[i + 1] = Zomper;
                zompers++;
            }
        }

        targets[0] = PlannedScore;
        for (int pass = 0; pass < 1000; pass++)
        {
            for (int i = 0; i < count; i++)
            {
                int other = targets[i] > LeastPlannedTurn ? random.Next(count) : i;
                if (targets[other] != Zomper)
                {
                    targets[i] -= PlannedStep;
                    targets[other] += PlannedStep;
                }
            }
        }

        // The last turn takes the bot beyond the goal, so it never busts.
        targets[^1] = Math.Max(targets[^1], 0) + (PlannedStep * random.Next(1, 10));
        return targets;
    }

    /// <summary>One of the player's own turns when one scored just that.</summary>
    private static MatchGameStateTurn PlanTurn(MatchGameState gameState, int target, int margin)
    {
        if (GameState.Player.SavedPlayerTurns.FirstOrDefault(t => t.Score == target) is { } saved)
        {
            return saved.Clone();
        }

        var turn = BotTurnGenerator.GenerateTurn(target, target + margin, canBonusRoll: true);
        return gameState.CreatePlayerTurn(0, turn.turnScore, turn.boards);
    }
}
