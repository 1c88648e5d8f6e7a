namespace Studio.Game;

// Whom the player meets in a match.
public sealed partial class Match
{
    /// <summary>Null while it isn't known.</summary>
    public PlayerProfile? OpponentProfile => ServiceLocator.Social.Profiles.GetCachedProfile(OpponentId);

    public string OpponentDisplayName =>
        OpponentId != -1 ? PlayerProfile.GetDisplayName(OpponentProfile)
        : LocalMatch is null ? Loc.alize("free_seat_name")
        : LocalMatch is { OpponentName: { Length: > 0 } name } ? name
        : Loc.alize("practice_bot_name");

    /// <summary>How often each has beaten the other. Bots without a profile are strangers each time.</summary>
    public (int Mine, int Theirs) Wins => OpponentId != -1 && GameState.Player.PlayerStats is { } stats
        ? (stats.OpponentWins.GetValueOrDefault(OpponentId), stats.OpponentLosses.GetValueOrDefault(OpponentId))
        : default;

    /// <summary>Negative when the time is past; the greatest number for a match that does not expire.</summary>
    public int SecondsTillExpires =>
        CanBeExpired && TurnCount >= 1 && Players.Count >= 2 && Status != MatchStatus_Complete ? SecondsLeft : int.MaxValue;

    /// <summary>The same for whoever must move, also for the first turn of a player who was found: the other waits for it.</summary>
    public int SecondsToMove => TurnCount == 0 && Source == "random" && Players.Count >= 2 && !IsBotMatch && Status != MatchStatus_Complete ? SecondsLeft : SecondsTillExpires;

    private int SecondsLeft => FormatConfiguration is { } format
        ? (int)(DateTimeExtensions.FromUnixTime(LastMoveOn + format.ExpirySeconds) - GameTime.Now).TotalSeconds
        : int.MaxValue;

    /// <summary>Asks for the profiles that are still unknown.</summary>
    public async Task LoadProfiles()
    {
        if (ServiceLocator.Social.Profiles is { } profiles
            && Players.Where(id => id != -1 && !profiles.HasPlayerProfileCached(id)).ToList() is { Count: > 0 } unknown)
        {
            await profiles.LoadPlayerProfiles(unknown);
        }
    }

    /// <summary>The name under which the league counts a won match.</summary>
    public string GetLeagueActionKey()
    {
        string kind = LocalMatch?.GetLeagueActionKey() ?? "";
        string format = IsFastMatch || IsDuelMatch ? FormatName : "";
        return IsStakesMatch ? FormattableString.Invariant($"Win{kind}StakesMatch{format}{StakesAmount}") : $"Win{kind}Match{format}";
    }

    /// <summary>The league points that a win brings, or -1 for none.</summary>
    public int GetLeaguePointsForWin() => ServiceLocator.Leagues.GetLeaguePointsForAction(GetLeagueActionKey(), 1, includeBooster: false);

    /// <summary>Earns the league points of a win that pays them by no reward of its own; false when there are none, or the service has not counted them yet.</summary>
    public async Task<bool> LogLeaguePoints() => GetLeaguePointsForWin() >= 1 && await ServiceLocator.Leagues.LogLeagueAction(GetLeagueActionKey(), 1);
}
