namespace Studio.Game;

/// <summary>Ends a match of this device early: the player gives up, has been away too long, or withdraws it.</summary>
public sealed partial class MatchLocalConcedeCommand : ISimpleCommand, ICommandFinal
{
    public const int MaxCompletePracticeMatches = 2;

    private static readonly Logger _log = Logger.For<MatchLocalConcedeCommand>();

    /// <param name="cancelled">Withdrawn without a trace.</param>
    /// <param name="timedout">The player has been away too long.</param>
    public static PlayerCommand Create(string matchId, bool cancelled, bool timedout) =>
        new() { MatchLocalConcede = new() { MatchId = matchId, Cancelled = cancelled, TimedOut = timedout } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing MatchLocalConcede command.");
        if (!player.LocalMatches.TryGetValue(MatchId, out var match))
        {
            // It may run out while the player is asked whether to give up.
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

        // What has run out ended when its time was over, not when the player comes back.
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
