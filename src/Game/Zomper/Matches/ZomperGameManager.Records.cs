namespace Studio.Game;

public sealed partial class ZomperGameManager
{
    /// <summary>Creates the initial state of a match that the match service stores.</summary>
    public async Task<MatchGameState> CreateMatchGameState(Match match)
    {
        var state = await CreateMatchGameState(match.UniqueId, "", MatchKind.ClassicMode, 0);
        foreach (long id in match.Players)
        {
            state.AddPlayer(id);
        }

        return state;
    }

    /// <summary>Creates the initial state of a match, without participants.</summary>
    /// <param name="local">The match's language; empty for the player's.</param>
    /// <param name="mode">The mode that determines the match's tuning.</param>
    /// <param name="botDifficultyEtid">The bot's difficulty, or 0 for the mode's default.</param>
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
