namespace Studio.Game;

// The match's opponent, and the time that the players have left.
public sealed partial class Match
{
    /// <summary>Null until the profile is loaded.</summary>
    public PlayerProfile? OpponentProfile => ServiceLocator.Social.Profiles.GetCachedProfile(OpponentId);

    public string OpponentDisplayName =>
        OpponentId != -1 ? PlayerProfile.GetDisplayName(OpponentProfile)
        : LocalMatch is null ? Loc.alize("free_seat_name")
        : LocalMatch is { OpponentName: { Length: > 0 } name } ? name
        : Loc.alize("practice_bot_name");

    /// <summary>How often the player has beaten this opponent, and the other way round. Always 0 for bots without a profile.</summary>
    public (int Mine, int Theirs) Wins => OpponentId != -1 && GameState.Player.PlayerStats is { } stats
        ? (stats.OpponentWins.GetValueOrDefault(OpponentId), stats.OpponentLosses.GetValueOrDefault(OpponentId))
        : default;

    /// <summary>Negative if the match has expired; <see cref="int.MaxValue"/> if it never expires.</summary>
    public int SecondsTillExpires =>
        CanBeExpired && TurnCount >= 1 && Players.Count >= 2 && Status != MatchStatus_Complete ? SecondsLeft : int.MaxValue;

    /// <summary>
    /// Like <see cref="SecondsTillExpires"/>, but also counts down for the first turn after two players were matched, because the opponent is waiting
    /// for it.
    /// </summary>
    public int SecondsToMove => TurnCount == 0 && Source == "random" && Players.Count >= 2 && !IsBotMatch && Status != MatchStatus_Complete ? SecondsLeft : SecondsTillExpires;

    private int SecondsLeft => FormatConfiguration is { } format
        ? (int)(DateTimeExtensions.FromUnixTime(LastMoveOn + format.ExpirySeconds) - GameTime.Now).TotalSeconds
        : int.MaxValue;

    /// <summary>Loads the players' profiles that aren't cached yet.</summary>
    public async Task LoadProfiles()
    {
        if (ServiceLocator.Social.Profiles is { } profiles
            && Players.Where(id => id != -1 && !profiles.HasPlayerProfileCached(id)).ToList() is { Count: > 0 } unknown)
        {
            await profiles.LoadPlayerProfiles(unknown);
        }
    }

    /// <summary>Returns the name of the league action for winning this match.</summary>
    public string GetLeagueActionKey()
    {
        string kind = LocalMatch?.GetLeagueActionKey() ?? "";
        string format = IsFastMatch || IsDuelMatch ? FormatName : "";
        return IsStakesMatch ? FormattableString.Invariant($"Win{kind}StakesMatch{format}{StakesAmount}") : $"Win{kind}Match{format}";
    }

    /// <summary>Returns the league points for a win, or -1 if there are none.</summary>
    public int GetLeaguePointsForWin() => ServiceLocator.Leagues.GetLeaguePointsForAction(GetLeagueActionKey(), 1, includeBooster: false);

    /// <summary>
    /// Adds the league points for a win that doesn't grant them as a reward. Returns false if there are none, or if the service hasn't counted them
    /// yet.
    /// </summary>
    public async Task<bool> LogLeaguePoints() => GetLeaguePointsForWin() >= 1 && await ServiceLocator.Leagues.LogLeagueAction(GetLeagueActionKey(), 1);
}
