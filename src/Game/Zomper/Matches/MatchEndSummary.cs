namespace Studio.Game;

/// <summary>What a finished match means for the player, for the screens that show it.</summary>
public sealed class MatchEndSummary
{
    private Task? _seen;

    /// <param name="match">The match, which is over.</param>
    /// <param name="brought">What it has brought, if that was kept.</param>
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

    /// <summary>What the match has brought. It is kept until the player has seen the end: what a feature has to tell there, too, is a field of it.</summary>
    public MatchEnd Brought { get; }

    /// <summary>What the player was given for the match.</summary>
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

    /// <summary>What the match means for the season it belongs to, if to one.</summary>
    public ZomperSeasonsMatchEndData? zomperSeasons
    {
        get => Brought.Season;
        set => Brought.Season = value;
    }

    /// <summary>The match was booked before, so that nothing was given now.</summary>
    public bool isViewingResolvedMatch { get; set; }

    public bool HasGrants => grants.Count > 0;

    /// <summary>The player has taken what the match has brought, or doesn't want to: it isn't told again.</summary>
    public Task MarkSeen() => _seen ??= isViewingResolvedMatch ? Task.CompletedTask : KeepMatchEndCommand.CreateSeen(matchId).Enqueue();

    /// <summary>Gives everything once more. The player has earned it, whatever becomes of the screen, and earns it once.</summary>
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
