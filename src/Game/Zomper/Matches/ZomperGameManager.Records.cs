namespace Studio.Game;

public sealed partial class ZomperGameManager
{
    /// <summary>The record of a match that the match service keeps.</summary>
    public async Task<MatchGameState> CreateMatchGameState(Match match)
    {
        var state = await CreateMatchGameState(match.UniqueId, "", MatchKind.ClassicMode, 0);
        foreach (long id in match.Players)
        {
            state.AddPlayer(id);
        }

        return state;
    }

    /// <summary>The record with which a match begins, still without participants.</summary>
    /// <param name="local">Its language; empty for the player's.</param>
    /// <param name="mode">What the match's tuning is found by.</param>
    /// <param name="botDifficultyEtid">0 for that of the mode.</param>
    public Task<MatchGameState> CreateMatchGameState(string matchId, string local, string mode, int botDifficultyEtid)
    {
        var state = new MatchGameState
        {
            MatchId = matchId,
            Local = local.Length > 0 ? local : ServiceLocator.Preferences.Locale,
            Mode = mode,
            BotDifficultyEtid = botDifficultyEtid != 0 ? botDifficultyEtid : MatchTuningComponent.GetMatchTuning("Default", mode).BotDifficultyEtid,
        };
        PlanBotTurns(state);
        return Task.FromResult(state);
    }
}
