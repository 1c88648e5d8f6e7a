/*
 * Applies one turn to a stored local match: Run records the turn, refreshes the match's service
 * form and lets its match kind decide whether the match is now over.
 */
namespace Studio.Game;

/// <summary>Adds a finished turn of the player or the bot to a local match.</summary>
public sealed partial class MatchLocalSubmitTurnCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<MatchLocalSubmitTurnCommand>();

    public static PlayerCommand Create(string matchId, int turnScore, bool botSubmit, IEnumerable<RoundBoardState> boards) => new()
    {
        MatchLocalSubmitTurn = new() { MatchId = matchId, TurnScore = turnScore, BotSubmit = botSubmit, Boards = { boards } },
    };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing MatchLocalSubmitTurn command.");
        if (!player.LocalMatches.TryGetValue(MatchId, out var match))
        {
            return PlayerCommandResult.Error($"Could not find local match with id {MatchId}");
        }

        // Unlike an unknown id, a turn for a finished match reports success and changes nothing.
        if (match.Status == Match.MatchStatus_Complete)
        {
            _log.Warn($"The match {MatchId} is over and accepts no more turns");
            return PlayerCommandResult.OK();
        }

        match.GameState.SubmitTurn(TurnScore, BotSubmit, Boards);
        // If the clock is temporarily behind, the match must not expire earlier.
        match.LastMoveOn = Math.Max(match.LastMoveOn, (long)now.ToUnixTime());
        match.TurnCount++;
        // Must follow the updates above, because ToMatch copies the turn count and last move time
        // into the object passed to CountTurn.
        var shown = match.ToMatch();
        if (MatchKind.Of(shown).CountTurn(player, shown, TurnScore))
        {
            // The object from ToMatch was filled before this change, so its status and winner only
            // catch up at the next ToMatch call.
            match.Status = Match.MatchStatus_Complete;
        }

        return PlayerCommandResult.OK();
    }
}
