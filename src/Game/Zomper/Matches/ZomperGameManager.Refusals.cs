namespace Studio.Game;

// Why two players can't begin another match with each other. To try again would change nothing.
public sealed partial class ZomperGameManager
{
    private const int TooManyMatches = 16001;
    private const int Blocked = 16017;

    /// <summary>Told in place of the usual error, once; null when there is nothing to explain.</summary>
    private string? _refusal;

    /// <summary>The player has as many open matches as the services keep.</summary>
    internal void NoteFullList(int errorCode) => _refusal = errorCode == TooManyMatches ? Loc.alize("match_refused_many") : null;

    private void NoteRefusal(int errorCode, long opponentId)
    {
        string name = PlayerProfile.GetDisplayName(ServiceLocator.Social.Profiles.GetCachedProfile(opponentId));
        int together = ServiceLocator.Matches.AllMatches.Values.Count(match => match.OpponentId == opponentId && match.Status != Match.MatchStatus_Complete);
        _refusal = errorCode switch
        {
            Blocked when ServiceLocator.Social.Matches.Me?.IsBlocked(opponentId) == true => Loc.alize("match_refused_by_me", "name", name),
            Blocked => Loc.alize("match_refused_by_other", "name", name),
            TooManyMatches when together > 1 => Loc.alize("match_refused_together", "name", name, "count", StringUtils.FormatNumber(together)),
            TooManyMatches => Loc.alize("match_refused_full", "name", name),
            _ => null,
        };
    }
}
