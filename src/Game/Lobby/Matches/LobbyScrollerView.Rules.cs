namespace Studio.Game;

// The rules for which matches are listed, and in which section.
public sealed partial class LobbyScrollerView
{
    /// <summary>After this time, a finished match counts as complete even if the player hasn't seen its end.</summary>
    private const double SecondsToSeeTheEnd = 86400;

    /// <summary>Returns the events for the row above the matches. The solo challenge comes first.</summary>
    public static List<OpenEvent> GetFeatures() =>
        [.. EventsTabContent.FindEvents().Where(timed => timed.CardAboveMatches is not null).OrderBy(timed => timed.Card != SoloChallengeFeature.Card)];

    /// <summary>Returns true for classic matches and those for gems, except those that were cancelled.</summary>
    public static bool ShouldShow(Match match) => (match.IsClassicMatch || match.IsStakesMatch) && !(match.Status == Match.MatchStatus_Complete && match.TurnCount < 2);

    /// <summary>Returns true if the match is over, and the player has seen its end or had a day to do so.</summary>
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

    /// <summary>Returns true if another player has started the match, and this player was notified.</summary>
    private static bool IsChallenge(Match match) =>
        match is { Status: Match.MatchStatus_InProgress, IsBotMatch: false, IsLocalMatch: false, WasSilentInvite: false } && match.CreatedBy != GameState.Player.Id;

    public static bool HasAcceptedMatch(Match match) =>
        GameState.Player.PlayerTurnStates.ContainsKey(match.UniqueId) || GameState.Player.FindUnseenEnd(match.UniqueId) is not null;

    /// <summary>Sorts matches that the player has accepted first, and then by their last move, latest first.</summary>
    public static int CompareMatches(Match a, Match b) => HasAcceptedMatch(a) == HasAcceptedMatch(b)
        ? b.LastMoveOn.CompareTo(a.LastMoveOn)
        : HasAcceptedMatch(b).CompareTo(HasAcceptedMatch(a));

    /// <summary>Sorts the player's matches into the sections of the list.</summary>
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
