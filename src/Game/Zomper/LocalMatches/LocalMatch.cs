namespace Studio.Game;

/// <summary>A match against a bot that is played on this device and kept in the player's record.</summary>
public sealed partial class LocalMatch
{
    /// <summary>The game time in whole Unix seconds.</summary>
    public static long Now => (long)GameTime.Now.ToUnixTime();

    /// <summary>Null before the match service has told its formats.</summary>
    private static FormatConfiguration? DefaultFormat => ServiceLocator.Social.Matches.Formats.GetValueOrDefault("Default");

    private Match? _match;

    /// <summary>Shows the match as one of the match service. It is the same one each time, and as the record stands now.</summary>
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

    /// <summary>Negative when the time is past; the greatest number for a match that does not expire.</summary>
    public int SecondsTillExpires() => SecondsTillExpires(GameTime.Now);

    internal int SecondsTillExpires(DateTime now) =>
        CanBeExpired() && Status != Match.MatchStatus_Complete
            ? (int)(DateTimeExtensions.FromUnixTime(LastMoveOn + DefaultFormat!.ExpirySeconds) - now).TotalSeconds
            : int.MaxValue;

    /// <summary>What stands between "Win" and the rest in the name of the league's action.</summary>
    public string GetLeagueActionKey() => MatchKind.Find(LocalMatchType)?.LeagueActionKey ?? "";
}
