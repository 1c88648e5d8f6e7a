namespace Studio.Game;

// Which matches the list shows, and where.
public sealed partial class LobbyScrollerView
{
    /// <summary>How long a finished match waits for the player to see its end.</summary>
    private const double SecondsToSeeTheEnd = 86400;

    /// <summary>The events that share a row above the matches, the goal of the day before the others.</summary>
    public static List<OpenEvent> GetFeatures() =>
        [.. EventsTabContent.FindEvents().Where(timed => timed.CardAboveMatches is not null).OrderBy(timed => timed.Card != SoloChallengeFeature.Card)];

    /// <summary>Ordinary matches and those for gems are listed, but for those that were called off.</summary>
    public static bool ShouldShow(Match match) => (match.IsClassicMatch || match.IsStakesMatch) && !(match.Status == Match.MatchStatus_Complete && match.TurnCount < 2);

    /// <summary>The match is over and the player knows how it ended, or has had a day to look.</summary>
    public static bool IsComplete(Match match) => GameState.Player.HasSeenEnd(match.UniqueId)
        || (match.Status == Match.MatchStatus_Complete && GameTime.Now.ToUnixTime() - match.LastMoveOn > SecondsToSeeTheEnd);

    public static bool IsPlayerTurn(Match match) => match.Status switch
    {
        Match.MatchStatus_Init => match.CreatedBy == GameState.Player.Id,
        Match.MatchStatus_InProgress => match.ActivePlayer == GameState.Player.Id,
        Match.MatchStatus_Complete => !IsComplete(match),
        _ => false,
    };

    public static bool IsOpponentTurn(Match match) => !IsPlayerTurn(match) && !IsComplete(match);

    /// <summary>Somebody plays the first turn against the player, who was told of it.</summary>
    private static bool IsChallenge(Match match) =>
        match is { Status: Match.MatchStatus_InProgress, IsBotMatch: false, IsLocalMatch: false, WasSilentInvite: false } && match.CreatedBy != GameState.Player.Id;

    public static bool HasAcceptedMatch(Match match) =>
        GameState.Player.PlayerTurnStates.ContainsKey(match.UniqueId) || GameState.Player.FindUnseenEnd(match.UniqueId) is not null;

    /// <summary>Matches that the player has joined come first, and of these the latest.</summary>
    public static int CompareMatches(Match a, Match b) => HasAcceptedMatch(a) == HasAcceptedMatch(b)
        ? b.LastMoveOn.CompareTo(a.LastMoveOn)
        : HasAcceptedMatch(b).CompareTo(HasAcceptedMatch(a));

    /// <summary>Sorts all matches of the player into those to play, those to wait for and those that are over.</summary>
    public static void GetMatchLists(out List<Match> playerTurn, out List<Match> opponentTurn, out List<Match> completed, out HashSet<long> unknownOpponents)
    {
        (playerTurn, opponentTurn, completed, unknownOpponents) = ([], [], [], []);
        List<Match> matches = [.. ServiceLocator.Matches.GetAll()];
        matches.Sort(CompareMatches);
        foreach (var match in matches.Where(ShouldShow))
        {
            if (match.OpponentId != -1 && !ServiceLocator.Social.Profiles.HasPlayerProfileCached(match.OpponentId))
            {
                unknownOpponents.Add(match.OpponentId);
            }

            if (IsPlayerTurn(match))
            {
                playerTurn.Add(match);
            }
            else if (!IsOpponentTurn(match))
            {
                completed.Add(match);
            }
            else if (match.TurnCount > 0 || HasAcceptedMatch(match) || IsChallenge(match))
            {
                opponentTurn.Add(match);
            }
        }
    }
}
