namespace Studio.Game;

// Offers more words on the same day. Some must be paid for.
public sealed partial class LetrixManager
{
    /// <summary>Returns true if the word costs nothing: its board is free, or the player has already opened it.</summary>
    public bool IsFree(LetrixExtraBoard board, LetrixActiveBoardWord? word) =>
        !board.RequireRv || (TryGetBoardWordState(word, out var state) && state.LastStartTime is not null);

    /// <summary>Returns the board of a word that can be played for free now, or 0.</summary>
    public async Task<int> GetFreeBoard()
    {
        if (await GetPlayableBoard() is not { } board || GetGameBoardEtid(board.BoardLocEtid, WordLocale) is not (> 0 and var etid))
        {
            return 0;
        }

        return IsFree(board, await GetActiveWord(etid)) ? etid : 0;
    }

    /// <summary>Returns another word that the player can get now, or null.</summary>
    public async Task<(LetrixExtraBoard Board, LetrixActiveBoardWord Word)?> GetNextWord()
    {
        if (await GetPlayableBoard() is not { } board
            || GetGameBoardEtid(board.BoardLocEtid, WordLocale) is not (> 0 and var etid)
            || await GetActiveWord(etid) is not { } word)
        {
            return null;
        }

        bool isOffered = board.CoinCost > 0 || IsFree(board, word) || ServiceLocator.Ads.IsRewardedVideoAvailable();
        return isOffered ? (board, word) : null;
    }

    /// <summary>Opens a word that was paid for with gems or a video. The gems are taken in the same batch, so that nobody pays twice.</summary>
    public Task OpenWord(LetrixActiveBoardWord word, int coinCost)
    {
        var open = LetrixBoardEnterCommand.Create(word.gameBoardEtid, word.dateOffset);
        return coinCost > 0
            ? PlayerCommand.EnqueueTogether(GrantResourceCommand.Create(KnownETs.Gems, -coinCost, "letrix_extra_word", null), open)
            : open.Enqueue();
    }
}
