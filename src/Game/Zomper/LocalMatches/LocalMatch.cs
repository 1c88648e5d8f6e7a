namespace Studio.Game;

/// <summary>A match against a bot that is played on this device and stored in the player record.</summary>
public sealed partial class LocalMatch
{
    /// <summary>The game time in whole Unix seconds.</summary>
    public static long Now => (long)GameTime.Now.ToUnixTime();

    /// <summary>Null until the match service has sent its formats.</summary>
    private static FormatConfiguration? DefaultFormat => ServiceLocator.Social.Matches.Formats.GetValueOrDefault("Default");

    private Match? _match;

    /// <summary>Converts the match to the form of the service's matches. Returns the same object each time, updated to the current state.</summary>
    public Match ToMatch()
    {
        long me = Studio.Game.GameState.Player.Id;
        var match = _match ??= new Match { UniqueId = UniqueId, IsBotMatch = true, LocalMatch = this, Players = { me, OpponentId } };
        match.DeserializedGameState = GameState;
        match.Status = Status;
        match.ActivePlayer = IsPlayerTurn ? me : OpponentId;
        match.LastMoveOn = LastMoveOn;
        match.Conceded = Conceded;
        match.TimedOut = TimedOut;
        match.ConcededBy = Conceded ? me : OpponentId;
        match.TurnCount = TurnCount;
        match.WinningPlayers.Clear();
        if (Status == Match.MatchStatus_Complete)
        {
            match.WinningPlayers.Add(Conceded ? OpponentId : MatchKind.Of(match).GetWinner(match));
        }

        if (LocalMatchType == LocalMatchType.Bot)
        {
            match.FormatConfiguration = DefaultFormat;
            match.CanBeExpired = CanBeExpired();
        }

        return match;
    }

    public bool CanBeExpired() => LocalMatchType == LocalMatchType.Bot && DefaultFormat is { EnableExpiry: true };

    /// <summary>Returns a negative number if the match has expired, and <see cref="int.MaxValue"/> if it never expires.</summary>
    public int SecondsTillExpires() => SecondsTillExpires(GameTime.Now);

    internal int SecondsTillExpires(DateTime now) =>
        CanBeExpired() && Status != Match.MatchStatus_Complete
            ? (int)(DateTimeExtensions.FromUnixTime(LastMoveOn + DefaultFormat!.ExpirySeconds) - now).TotalSeconds
            : int.MaxValue;

    /// <summary>Returns the part of the league action's name that follows "Win".</summary>
    public string GetLeagueActionKey() => MatchKind.Find(LocalMatchType)?.LeagueActionKey ?? "";
}
