namespace Studio.Game;

public sealed partial class ZomperMatchHandler
{
    /// <summary>Hands the player's turn to the match, and plays the bot's answer in a match of this device.</summary>
    /// <param name="turnScore">0 for a bust.</param>
    /// <param name="boards">The dice that were set aside, those banked last included.</param>
    /// <param name="debugOpponentScore">Replaces the bot's score, unless negative.</param>
    /// <returns>0, or the match service's error code.</returns>
    public async Task<int> SubmitPlayerTurn(int turnScore, List<RoundBoardState> boards, int debugOpponentScore)
    {
        if (PlayerTurnState.Status == PlayerTurnStatus.RoundOver)
        {
            _log.Warn("The turn was handed in already");
            return 0;
        }

        // Nothing is saved between the match's half of the turn and the player's, or a restart could play the turn again.
        var simulation = ServiceLocator.SimulationManager;
        bool wasSaving = simulation.PersistenceEnabled;
        simulation.PersistenceEnabled = false;
        try
        {
            await SubmitLocally(turnScore, boards, debugOpponentScore);
            await MatchPlayerTurnEndCommand.Create(_matchId, turnScore, boards, ZomperGameManager.GetSuperScoreTypeCounts(boards)).Enqueue();
            ReadLocalMatch();
        }
        finally
        {
            simulation.PersistenceEnabled = wasSaving;
            simulation.Update();
        }

        return 0;
    }

    private async Task SubmitLocally(int turnScore, List<RoundBoardState> boards, int debugOpponentScore)
    {
        await MatchLocalSubmitTurnCommand.Create(_matchId, turnScore, botSubmit: false, boards).Enqueue();
        if (!GameMatch.IsSoloMatch && !GameState.CheckComplete(MatchTuning))
        {
            var bot = BotTurnGenerator.Generate(GameState, MatchTuning);
            int score = debugOpponentScore >= 0 ? debugOpponentScore : bot.turnScore;
            await MatchLocalSubmitTurnCommand.Create(_matchId, score, botSubmit: true, bot.boards).Enqueue();
        }
    }
}
