using System.Diagnostics.CodeAnalysis;

namespace Studio.Game;

// Returns the day's words and the leaderboard.
public sealed partial class LetrixManager
{
    /// <summary>Returns the daily boards in order: the first one, then those of the player's variant.</summary>
    public IEnumerable<int> GetDailyBoards() =>
        [EasyBoardEtid, .. (GetVariant(GameState.Player, GameTime.Now)?.ExtraBoards ?? []).Select(board => GetGameBoardEtid(board.BoardLocEtid, WordLocale))];

    /// <summary>Returns today's word of a board once it is finished. Null before that, and for a board without daily words.</summary>
    public LetrixBoardWordState? GetFinishedDailyWord(int gameBoardEtid) =>
        GetBoard(gameBoardEtid)?.TimeLimited is not null
        && TryGetBoardWordState(gameBoardEtid, out var state) && state is { Finished: true, Guesses.Count: > 0 }
            ? state
            : null;

    /// <summary>Returns whether an event is running in which the words of all players count.</summary>
    public bool HasActiveLetrixLeaderboard([NotNullWhen(true)] out EventInstance? timed)
    {
        timed = ServiceLocator.Events.GetActiveEvents().Find(candidate =>
            candidate.Configuration.Scope.Type == EventType.LetrixGlobalDaily
            && candidate.Configuration.Registration.Actions.Exists(action => action.ActionType == EventActionType.LetrixPointsEarned));
        return timed is not null;
    }

    /// <summary>Returns the best players with their points. Empty if no event is running, null if the services can't be reached.</summary>
    public async Task<IReadOnlyList<LetrixLeaderboardCellData>?> LoadLeaderboard()
    {
        if (!HasActiveLetrixLeaderboard(out var timed))
        {
            return ServiceLocator.Events.Enabled ? [] : null;
        }

        await ServiceLocator.Events.RefreshTable(timed);
        if (timed.Leaderboard is not { } table)
        {
            return null;
        }

        var best = table.Members.Take(LetrixLeaderboardView.MaxRows).ToList();
        var profiles = await ServiceLocator.Social.Profiles.LoadPlayerProfiles(best.Select(member => member.PlayerId));
        return [.. best.Where(member => profiles.ContainsKey(member.PlayerId)).Select(member => new LetrixLeaderboardCellData(profiles[member.PlayerId], member.Score, member.Rank + 1))];
    }
}
