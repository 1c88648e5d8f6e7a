namespace Studio.Game;

// The day's words and the players who are best at them.
public sealed partial class LetrixManager
{
    /// <summary>The boards of a day in their order: the first one, then those of the player's variant.</summary>
    public IEnumerable<int> GetDailyBoards() =>
        [EasyBoardEtid, .. (GetVariant(GameState.Player, GameTime.Now)?.ExtraBoards ?? []).Select(board => GetGameBoardEtid(board.BoardLocEtid, WordLocale))];

    /// <summary>The board's word of today once it is over; null before, and for a board without a word of the day.</summary>
    public LetrixBoardWordState? GetFinishedDailyWord(int gameBoardEtid) =>
        GetBoard(gameBoardEtid)?.TimeLimited is not null
        && TryGetBoardWordState(gameBoardEtid, out var state) && state is { Finished: true, Guesses.Count: > 0 }
            ? state
            : null;

    /// <summary>The best players with their points; null while the leaderboard can't be reached, which is always so far.</summary>
    public Task<IReadOnlyList<LetrixLeaderboardCellData>?> LoadLeaderboard()
    {
        _log.Info("The leaderboard of the word game can't be reached yet");
        return Task.FromResult<IReadOnlyList<LetrixLeaderboardCellData>?>(null);
    }
}
