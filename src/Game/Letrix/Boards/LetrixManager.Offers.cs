namespace Studio.Game;

// The further words of a day. Some must be paid for.
public sealed partial class LetrixManager
{
    /// <summary>Whether the player gets a word for nothing: its board asks for nothing, or they have opened it before.</summary>
    public bool IsFree(LetrixExtraBoard board, LetrixActiveBoardWord? word) =>
        !board.RequireRv || (TryGetBoardWordState(word, out var state) && state.LastStartTime is not null);

    /// <summary>The board of a word that the player can play now for nothing; 0 when there is none.</summary>
    public async Task<int> GetFreeBoard()
    {
        if (await GetPlayableBoard() is not { } board || GetGameBoardEtid(board.BoardLocEtid, WordLocale) is not (> 0 and var etid))
        {
            return 0;
        }

        return IsFree(board, await GetActiveWord(etid)) ? etid : 0;
    }

    /// <summary>Another word that the player can get now; null when there is none.</summary>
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

    /// <summary>Opens a word that gems or a video have paid for. The gems go in the same step, so that nobody pays twice.</summary>
    public Task OpenWord(LetrixActiveBoardWord word, int coinCost)
    {
        var open = LetrixBoardEnterCommand.Create(word.gameBoardEtid, word.dateOffset);
        return coinCost > 0
            ? PlayerCommand.EnqueueTogether(GrantResourceCommand.Create(KnownETs.Gems, -coinCost, "letrix_extra_word", null), open)
            : open.Enqueue();
    }
}
