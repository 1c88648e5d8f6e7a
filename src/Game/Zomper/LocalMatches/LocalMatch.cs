namespace Studio.Game;

/// <summary>A match against a bot that is played on this device and kept in the player's record.</summary>
public sealed partial class LocalMatch
{
    /// <summary>The game time in whole Unix seconds.</summary>
    public static long Now => (long)GameTime.Now.ToUnixTime();

    /// <summary>Null before the match service has told its formats.</summary>
    private static FormatConfiguration? DefaultFormat => ServiceLocator.Social?.Matches.Formats.GetValueOrDefault("Default");

    /// <summary>Shows the match as one of the match service, over the same game record.</summary>
    public Match ToMatch()
    {
        long me = Studio.Game.GameState.Player.Id;
        var match = new Match
        {
            DeserializedGameState = GameState,
            UniqueId = UniqueId,
            Status = Status,
            ActivePlayer = IsPlayerTurn ? me : OpponentId,
            LastMoveOn = LastMoveOn,
            IsBotMatch = true,
            Conceded = Conceded,
            TimedOut = TimedOut,
            ConcededBy = Conceded ? me : OpponentId,
            TurnCount = TurnCount,
            LocalMatch = this,
        };
        match.Players.AddRange([me, OpponentId]);
        if (Status == Match.MatchStatus_Complete)
        {
            match.WinningPlayers.Add(Conceded ? OpponentId : GameState.GetWinningPlayer());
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
    public int SecondsTillExpires() =>
        CanBeExpired() && Status != Match.MatchStatus_Complete
            ? (int)(DateTimeExtensions.FromUnixTime(LastMoveOn + DefaultFormat!.ExpirySeconds) - GameTime.Now).TotalSeconds
            : int.MaxValue;

    /// <summary>What stands between "Win" and the rest in the name of the league's action.</summary>
    public string GetLeagueActionKey() => LocalMatchType == LocalMatchType.DuelJourney ? nameof(LocalMatchType.DuelJourney) : "";

    /// <summary>Whether the last turn has decided the match.</summary>
    public bool CheckComplete(Player player) => LocalMatchType == LocalMatchType.SoloChallenge
        ? SoloChallengeRules.IsMatchComplete(GameState, player.SoloChallengeState)
        : GameState.CheckComplete(ToMatch().GetMatchTuning()!);
}
