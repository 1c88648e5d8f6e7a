namespace Studio.Game;

// In some experiments, all turns of the bot are planned when the match begins.
public sealed partial class ZomperGameManager
{
    private const int PlannedScore = 5000;
    private const int LeastPlannedTurn = 250;
    private const int PlannedStep = 50;
    private const int Zomper = -1;

    /// <summary>Plans the bot's turns for a whole match, so that their total reaches the goal.</summary>
    /// <param name="gameState">The planned turns are added to this state.</param>
    /// <param name="botTurnCount">At least 1.</param>
    /// <param name="maxZompers">Maximum number of busts.</param>
    /// <param name="zomperChance">Chance of a bust after each turn that scores, in percent.</param>
    /// <param name="turnScoreMargin">How far a turn may exceed its planned score.</param>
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

    /// <summary>
    /// Chooses the turns in which the bot busts, and distributes the score over the other turns. The first turn is never a bust, and there are never
    /// two busts in a row.
    /// </summary>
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

        // The last turn takes the bot past the goal, so it is never a bust.
        targets[^1] = Math.Max(targets[^1], 0) + (PlannedStep * random.Next(1, 10));
        return targets;
    }

    /// <summary>Reuses one of the player's own turns if it had exactly this score.</summary>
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
