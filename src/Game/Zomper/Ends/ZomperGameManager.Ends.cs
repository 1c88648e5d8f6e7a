namespace Studio.Game;

// Matches that are over are counted before anything else begins, whether or not the player has seen how they ended.
public sealed partial class ZomperGameManager
{
    /// <summary>The ends that are just being counted, by the ids of their matches.</summary>
    private readonly Dictionary<string, Task> _ends = [];

    /// <summary>
    /// Counts the matches that are over and wait in the lobby's list: their rewards, and what they mean for everything else, are saved then. Their
    /// ends are still shown at the table, with all that belongs to them.
    /// </summary>
    public async Task CountFinishedMatches()
    {
        bool hasCounted = false;
        foreach (var match in FindUncounted())
        {
            // Home tells first how a season has ended: the next match of a season would drop the news. Matches of events don't wait for that.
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

    /// <summary>Gives up the matches that have run out, and counts what is over.</summary>
    public async Task SettleMatches()
    {
        await ServiceLocator.Matches.CheckAndConcedeExpiredLocalMatches();
        await CountFinishedMatches();
    }

    /// <summary>Tells how a season has ended, and then counts the matches that had to wait for it.</summary>
    public async Task TellOfSeasons()
    {
        while (HasSeasonNews && ServiceLocator.ZomperSeasons.GetState() is var season
            && await ZomperSeasonsSeasonCompletedDialog.Display(season.PendingSeasonOutcome, season.CurrentDivision))
        {
            await SettleMatches();
        }
    }

    /// <summary>Counts a match if it is over and was not counted before; its end can still be seen at the table until another match takes its place.</summary>
    public async Task CountIfOver(string matchId)
    {
        if (GameState.Player.LocalMatches.TryGetValue(matchId, out var match) && match.Status == Match.MatchStatus_Complete)
        {
            await CountEnd(matchId);
        }
    }

    /// <summary>Counts the end of a match once.</summary>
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

    /// <summary>A season has ended, and the player has not been told yet.</summary>
    internal static bool HasSeasonNews => ServiceLocator.ZomperSeasons is { IsUnlocked: true } seasons && ZomperSeasonsManager.HasPendingOutcome(seasons.GetState());

    /// <summary>Finds the stored turns whose match is gone; none without the match service, which alone knows its matches.</summary>
    private static List<string> FindTurnsOfNoMatch() => ServiceLocator.Matches is not { Enabled: true, AllMatches: var known } ? []
        : [.. GameState.Player.PlayerTurnStates.Keys.Where(id => !GameState.Player.LocalMatches.ContainsKey(id) && known.GetValueOrDefault(id) is null or { WasCancelled: true })];

    /// <summary>Gives the oldest first. Those that were called off count for nothing.</summary>
    private static List<Match> FindUncounted()
    {
        var player = GameState.Player;
        return [.. ServiceLocator.Matches.GetAll()
            .Where(match => match is { Status: Match.MatchStatus_Complete, WasCancelled: false, DeserializedGameState: { MyPlayer: not null, OpponentPlayer: not null } }
                && !player.ResolvedMatches.Contains(match.UniqueId) && (!match.IsLocalMatch || MatchKind.Of(match).IsCountedAtHome))
            .OrderBy(match => match.LastMoveOn)];
    }
}
