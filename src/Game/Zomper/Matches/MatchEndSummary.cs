namespace Studio.Game;

/// <summary>The results of a finished match, for the screens that show them.</summary>
public sealed class MatchEndSummary
{
    private Task? _seen;

    /// <param name="match">The finished match.</param>
    /// <param name="brought">The stored results, if any.</param>
    public MatchEndSummary(Match match, MatchEnd? brought = null)
    {
        Brought = brought ?? new() { MatchId = match.UniqueId };
        matchId = match.UniqueId;
        outcome = GetMatchOutcome(match);
        playerPerformance = GetPerformance(match.DeserializedGameState!.MyPlayer!, outcome);
        var mirrored = outcome switch { Outcome.Won => Outcome.Lost, Outcome.Lost => Outcome.Won, _ => Outcome.Draw };
        opponentPerformance = GetPerformance(match.DeserializedGameState.OpponentPlayer!, mirrored);
    }

    public enum Outcome
    {
        Won,
        Lost,
        Draw,
    }

    public string matchId { get; }

    public Outcome outcome { get; }

    public bool timerDisabled { get; init; }

    public MatchCompletionPerformance playerPerformance { get; }

    public MatchCompletionPerformance opponentPerformance { get; }

    /// <summary>
    /// Everything that the match has earned or changed. It is stored until the player has seen the end, so all that a feature shows there must be a
    /// field of this record.
    /// </summary>
    public MatchEnd Brought { get; }

    /// <summary>The rewards that the player was granted for the match.</summary>
    public IReadOnlyList<Grant> grants
    {
        get => Brought.Grants;
        set
        {
            List<Grant> given = [.. value];
            Brought.Grants.Clear();
            Brought.Grants.Add(given);
        }
    }

    /// <summary>The match's effect on its season, or null if it doesn't belong to one.</summary>
    public ZomperSeasonsMatchEndData? zomperSeasons
    {
        get => Brought.Season;
        set => Brought.Season = value;
    }

    /// <summary>True if the match was counted earlier and the player has already seen its end, so there are no rewards to show.</summary>
    public bool isViewingResolvedMatch { get; set; }

    public bool HasGrants => grants.Count > 0;

    /// <summary>Marks the end as seen, so that it isn't shown again.</summary>
    public Task MarkSeen() => _seen ??= isViewingResolvedMatch ? Task.CompletedTask : KeepMatchEndCommand.CreateSeen(matchId).Enqueue();

    /// <summary>Grants all rewards a second time and marks the end as seen. Both happen even if the screen is closed, and only once.</summary>
    public async Task<IReadOnlyList<Grant>> GiveAgain(GrantContextType context)
    {
        var paid = PlayerCommand.EnqueueTogether(RewardGrantsCommand.CreateAgain(grants, context), KeepMatchEndCommand.CreateSeen(matchId));
        _seen = paid;
        return (await paid)[0].Given;
    }

    public static Outcome GetMatchOutcome(Match match) =>
        match.WinningPlayers.Contains(0) ? Outcome.Draw
        : match.WinningPlayers.Contains(GameState.Player.Id) ? Outcome.Won
        : Outcome.Lost;

    public static MatchCompletionPerformance GetPerformance(MatchGamePlayer player, Outcome outcome) =>
        new() { TotalPointsWon = player.Score, DidWin = outcome == Outcome.Won, DidDraw = outcome == Outcome.Draw };
}
