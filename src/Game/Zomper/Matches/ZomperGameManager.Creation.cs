namespace Studio.Game;

public sealed partial class ZomperGameManager
{
    /// <summary>Makes a match against a bot that is played on this device only.</summary>
    /// <param name="type">What the match is played for.</param>
    /// <param name="matchId">Empty for a new one.</param>
    /// <param name="botDifficultyEtid">0 for that of the match's mode.</param>
    /// <param name="opponentId">The bot, or -1.</param>
    /// <param name="opponentIcon">Empty for that of the bot's profile.</param>
    /// <param name="opponentName">Empty for that of the bot's profile.</param>
    /// <param name="eventId">The event that the match belongs to, or 0.</param>
    /// <param name="mode">What the match's tuning is found by.</param>
    /// <returns>The match's id, or null.</returns>
    public async Task<string?> CreateLocalMatch(
        LocalMatchType type, string matchId, int botDifficultyEtid, long opponentId, string opponentIcon, string opponentName, long eventId, string mode)
    {
        string id = matchId.Length > 0 ? matchId : Guid.NewGuid().ToString();
        var state = await CreateMatchGameState(id, "", mode, botDifficultyEtid);
        var result = await CreateLocalMatchCommand.Create(id, type, state, opponentIcon, opponentName, eventId, opponentId).Enqueue();
        return result.Successful ? id : null;
    }
}
