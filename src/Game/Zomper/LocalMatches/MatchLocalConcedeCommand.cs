namespace Studio.Game;

/// <summary>Ends a local match early because the player gives up, has been away too long, or cancels it.</summary>
public sealed partial class MatchLocalConcedeCommand : ISimpleCommand, ICommandFinal
{
    public const int MaxCompletePracticeMatches = 2;

    private static readonly Logger _log = Logger.For<MatchLocalConcedeCommand>();

    /// <param name="cancelled">True to delete the match without counting it.</param>
    /// <param name="timedout">True if the player has been away too long.</param>
    public static PlayerCommand Create(string matchId, bool cancelled, bool timedout) =>
        new() { MatchLocalConcede = new() { MatchId = matchId, Cancelled = cancelled, TimedOut = timedout } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing MatchLocalConcede command.");
        if (!player.LocalMatches.TryGetValue(MatchId, out var match))
        {
            // The match may expire while the player is asked whether to give up.
            _log.Warn($"The match {MatchId} can't be conceded, because it no longer exists");
            return PlayerCommandResult.OK();
        }

        if (match.Status == Match.MatchStatus_Complete)
        {
            _log.Warn($"The match {MatchId} can't be conceded, because it is over");
            return PlayerCommandResult.OK();
        }

        player.RemoveBotMatchChallenger(MatchId);
        if (Cancelled)
        {
            player.ForgetMatch(MatchId);
        }

        // An expired match ended when its time ran out, not when the player returned.
        match.LastMoveOn = (long)now.ToUnixTime() + (TimedOut ? Math.Min(0, match.SecondsTillExpires(now)) : 0);
        match.Status = Match.MatchStatus_Complete;
        match.Conceded = true;
        match.TimedOut = TimedOut;
        var oldPractice = player.LocalMatches.Values
            .Where(m => m is { LocalMatchType: LocalMatchType.Practice, Status: Match.MatchStatus_Complete })
            .OrderByDescending(m => m.LastMoveOn)
            .Skip(MaxCompletePracticeMatches);
        foreach (var old in oldPractice.ToList())
        {
            player.LocalMatches.Remove(old.UniqueId);
        }

        return PlayerCommandResult.OK();
    }
}
