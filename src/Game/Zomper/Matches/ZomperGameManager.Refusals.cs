namespace Studio.Game;

// Explains why two players can't start another match with each other. Retrying wouldn't help.
public sealed partial class ZomperGameManager
{
    private const int TooManyMatches = 16001;
    private const int Blocked = 16017;

    /// <summary>Shown once instead of the usual error message; null if there is no specific reason.</summary>
    private string? _refusal;

    /// <summary>Notes that the player has reached the services' limit of open matches.</summary>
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
