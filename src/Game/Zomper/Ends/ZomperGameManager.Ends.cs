namespace Studio.Game;

// Finished matches are counted before anything else begins, whether or not the player has seen their ends.
public sealed partial class ZomperGameManager
{
    /// <summary>The match ends that are being counted right now, by match id.</summary>
    private readonly Dictionary<string, Task> _ends = [];

    /// <summary>
    /// Counts the finished matches in the lobby's list, and saves their rewards and everything else that they count for. The player can still see
    /// their complete ends at the table.
    /// </summary>
    public async Task CountFinishedMatches()
    {
        bool hasCounted = false;
        foreach (var match in FindUncounted())
        {
            // The home screen must first show how the last season has ended, because counting a match of the new season would discard that result.
            // Event matches don't affect seasons.
            if (match.IsClassicMatch && HasSeasonNews)
            {
                continue;
            }

            try
            {
                await CountEnd(match.UniqueId);
                hasCounted = true;
            }
            catch (Exception e) when (e is not OperationCanceledException)
            {
                _log.Error($"Failed to process the end of match {match.UniqueId}: {e}");
            }
        }

        if (hasCounted)
        {
            ServiceLocator.Matches.TellOfLocalMatches();
        }

        if (FindTurnsOfNoMatch() is { Count: > 0 } lost)
        {
            await ForgetTurnsCommand.Create(lost).Enqueue();
        }

        ServiceLocator.Matches.TellCountedEnds().WrapErrors();
    }

    /// <summary>Gives up expired matches, and counts all finished ones.</summary>
    public async Task SettleMatches()
    {
        await ServiceLocator.Matches.CheckAndConcedeExpiredLocalMatches();
        await CountFinishedMatches();
    }

    /// <summary>Shows how a season has ended, then counts the matches that had to wait for that.</summary>
    public async Task TellOfSeasons()
    {
        while (HasSeasonNews && ServiceLocator.ZomperSeasons.GetState() is var season
            && await ZomperSeasonsSeasonCompletedDialog.Display(season.PendingSeasonOutcome, season.CurrentDivision))
        {
            await SettleMatches();
        }
    }

    /// <summary>
    /// Counts a local match if it is over and hasn't been counted yet. Its end can still be seen at the table until another match replaces it.
    /// </summary>
    public async Task CountIfOver(string matchId)
    {
        if (GameState.Player.LocalMatches.TryGetValue(matchId, out var match) && match.Status == Match.MatchStatus_Complete)
        {
            await CountEnd(matchId);
        }
    }

    /// <summary>Counts the end of a match. Concurrent calls for the same match share one run.</summary>
    internal async Task CountEnd(string matchId)
    {
        if (_ends.TryGetValue(matchId, out var running))
        {
            await running;
            return;
        }

        var handler = new ZomperMatchHandler();
        handler.Init(matchId);
        _ends[matchId] = running = handler.CountEnd();
        try
        {
            await running;
        }
        finally
        {
            _ends.Remove(matchId);
        }
    }

    /// <summary>True if a season has ended and the player hasn't been shown the result.</summary>
    internal static bool HasSeasonNews => ServiceLocator.ZomperSeasons is { IsUnlocked: true } seasons && ZomperSeasonsManager.HasPendingOutcome(seasons.GetState());

    /// <summary>
    /// Finds the stored turn states whose match no longer exists. Returns none if the match service is unavailable, because only the service knows
    /// its matches.
    /// </summary>
    private static List<string> FindTurnsOfNoMatch() => ServiceLocator.Matches is not { Enabled: true, AllMatches: var known } ? []
        : [.. GameState.Player.PlayerTurnStates.Keys.Where(id => !GameState.Player.LocalMatches.ContainsKey(id) && known.GetValueOrDefault(id) is null or { WasCancelled: true })];

    /// <summary>Returns the finished matches that haven't been counted, oldest first. Cancelled matches don't count.</summary>
    private static List<Match> FindUncounted()
    {
        var player = GameState.Player;
        return [.. ServiceLocator.Matches.GetAll()
            .Where(match => match is { Status: Match.MatchStatus_Complete, WasCancelled: false, DeserializedGameState: { MyPlayer: not null, OpponentPlayer: not null } }
                && !player.ResolvedMatches.Contains(match.UniqueId) && (!match.IsLocalMatch || MatchKind.Of(match).IsCountedAtHome))
            .OrderBy(match => match.LastMoveOn)];
    }
}
