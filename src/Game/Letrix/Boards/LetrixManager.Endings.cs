namespace Studio.Game;

// What a word is worth when it is over.
public sealed partial class LetrixManager
{
    /// <summary>Where the numbers begin by which the prizes of words are told from others that the player has still to see.</summary>
    private const long FirstPrizeId = 1_000_000;

    private readonly HashSet<(int Board, int Key)> _endings = [];

    /// <summary>The lobby has no leaderboard of the word game yet.</summary>
    public bool IsLeaderboardVariant => false;

    /// <summary>The points of a word that was found with so many guesses, from 1.</summary>
    public int GetLeaderboardScoreForGuesses(int numGuesses)
    {
        var table = GetTuning(GameState.Player)!.LetrixLeaderboardScorePerGuess;
        return table[Math.Min(numGuesses, table.Count) - 1];
    }

    /// <summary>Sends nothing and gives -1 while there is no leaderboard.</summary>
    public Task<int> SubmitLeaderboardScore(int numGuesses) => Task.FromResult(-1);

    /// <summary>
    /// Ends a word: the streak, the statistics and the reward come in one step, so that a crash keeps all or nothing of it.
    /// </summary>
    /// <returns>What the player got for it, to be shown; nothing for a word that was over already.</returns>
    public async Task<IList<Grant>> BoardFinished(LetrixActiveBoardWord activeWord, bool correctWord, bool isProgressionQuest)
    {
        var (board, key) = (activeWord.gameBoardEtid, activeWord.dateOffset);
        if (!TryGetBoardWordState(activeWord, out var state) || state.Finished || !_endings.Add((board, key)))
        {
            return [];
        }

        try
        {
            var finish = LetrixBoardFinishedCommand.Create(board, key, correctWord, isProgressionQuest);
            if (isProgressionQuest)
            {
                await finish.Enqueue();
                return [];
            }

            bool complete = IsComplete(state);
            int guesses = complete ? state.Guesses.Count : 0;
            if (complete)
            {
                await SubmitLeaderboardScore(guesses);
            }

            ServiceLocator.Time.Update();
            int seconds = state.GetPlayTimeMs(GameTime.Now) / 1000;
            var rewards = correctWord && !IsFoundInOtherLanguage(board, key) ? GameState.Player.Tuning.LetrixDailyWinRewards?.Grants ?? [] : [];
            var results = await PlayerCommand.EnqueueTogether(
                finish,
                LetrixLogBoardStatsCommand.Create(board, complete, guesses, seconds),
                RewardGrantsCommand.Create(rewards, GrantContextType.LetrixDailyWin));
            return results[^1].GenericGrantsCommandResult?.Grants ?? [];
        }
        finally
        {
            _endings.Remove((board, key));
        }
    }

    /// <summary>A day's word counts once: whoever changes the language finds others to play, but no more gems, nor a longer streak.</summary>
    internal bool IsFoundInOtherLanguage(int board, int key) =>
        GetBoard(board)?.TimeLimited is not null
        && AllBoardLists.Select(etid => GetBoardList(etid)?.Items ?? [])
            .Where(boards => boards.Any(item => item.GameBoardEtid == board))
            .SelectMany(boards => boards)
            .Any(item => item.GameBoardEtid != board
                && TryGetBoardWordState(item.GameBoardEtid, key, out var other) && other.FinishedCorrectly);

    /// <summary>Ends the words of earlier days that were found or lost when the player left before their end, on every board. What they bring is told at home.</summary>
    private async Task FinishOldWords()
    {
        var words = GameState.Player.LetrixBoardStates
            .Where(board => GetBoard(board.Key)?.TimeLimited is not null)
            .SelectMany(board => board.Value.BoardWordStates.Values
                .Where(word => !word.Finished && word.DateOffset < GetDateOffset(board.Key))
                .Select(word => new LetrixActiveBoardWord { gameBoardEtid = board.Key, word = word.Word, dateOffset = word.DateOffset }))
            .OrderBy(word => word.dateOffset)
            .ToList();
        foreach (var word in words.Where(word => IsComplete(word) || GetNumGuessesLeft(word) <= 0))
        {
            // A clock that runs since the app was closed counts for nothing.
            await LetrixBoardEnterCommand.Create(word.gameBoardEtid, word.dateOffset).Enqueue();
            await BoardFinishedUnseen(word, IsComplete(word), isProgressionQuest: false);
        }
    }

    /// <summary>Ends a word. What the player gets for it is told at home, unless <see cref="SetPrizeSeen"/> says that he knows.</summary>
    public async Task<IList<Grant>> BoardFinishedUnseen(LetrixActiveBoardWord word, bool correctWord, bool isProgressionQuest)
    {
        IReadOnlyList<Grant> given = [];
        var found = new PaidPrize
        {
            EventId = PrizeId(word),
            EventIcon = "icons/letters",
            EventName = Loc.alize("letrix_card_title"),
            Chest = GameState.Player.Tuning.LetrixDailyWinRewards?.ChestType ?? "",
            EndedOn = (long)GameTime.ToUtc(GameTime.NowToday.AddDays(word.dateOffset + 1 - GetDateOffset(word.gameBoardEtid))).ToUnixTime(),
        };
        await UnseenPrizes.Pay(found, async () => given = [.. await BoardFinished(word, correctWord, isProgressionQuest)]);
        return [.. given];
    }

    /// <summary>The player has seen what he got for a word.</summary>
    public static Task SetPrizeSeen(LetrixActiveBoardWord word) => KeepPrizeCommand.CreateSeen(PrizeId(word)).Enqueue();

    private static long PrizeId(LetrixActiveBoardWord word) => -FirstPrizeId - word.dateOffset;
}
