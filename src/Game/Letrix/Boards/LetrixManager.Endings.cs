namespace Studio.Game;

// Finishes words and pays for them.
public sealed partial class LetrixManager
{
    /// <summary>Offset for the ids of word prizes, to tell them from other prizes that the player hasn't seen yet.</summary>
    private const long FirstPrizeId = 1_000_000;

    private readonly HashSet<(int Board, int Key)> _endings = [];

    /// <summary>Always false: the word game has no leaderboard in the lobby yet.</summary>
    public bool IsLeaderboardVariant => false;

    /// <summary>Returns the points for a word that was found with this many guesses, from 1.</summary>
    public int GetLeaderboardScoreForGuesses(int numGuesses)
    {
        var table = GetTuning(GameState.Player)!.LetrixLeaderboardScorePerGuess;
        return table[Math.Min(numGuesses, table.Count) - 1];
    }

    /// <summary>Sends nothing and returns -1 while there is no leaderboard.</summary>
    public Task<int> SubmitLeaderboardScore(int numGuesses) => Task.FromResult(-1);

    /// <summary>Finishes a word. Streak, statistics and reward are saved in one batch, so that a crash keeps all or nothing.</summary>
    /// <returns>The rewards to show. Empty if the word had already been finished.</returns>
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

    /// <summary>
    /// Returns true if the player has found this day's word in another language. Changing the language gives new words to play, but no more gems and
    /// no longer streak.
    /// </summary>
    internal bool IsFoundInOtherLanguage(int board, int key) =>
        GetBoard(board)?.TimeLimited is not null
        && AllBoardLists.Select(etid => GetBoardList(etid)?.Items ?? [])
            .Where(boards => boards.Any(item => item.GameBoardEtid == board))
            .SelectMany(boards => boards)
            .Any(item => item.GameBoardEtid != board
                && TryGetBoardWordState(item.GameBoardEtid, key, out var other) && other.FinishedCorrectly);

    /// <summary>
    /// Finishes the words of earlier days, on all boards, that were decided when the player left. Their rewards are shown on the home screen.
    /// </summary>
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
            // Time that has passed since the app was closed doesn't count as playing time.
            await LetrixBoardEnterCommand.Create(word.gameBoardEtid, word.dateOffset).Enqueue();
            await BoardFinishedUnseen(word, IsComplete(word), isProgressionQuest: false);
        }
    }

    /// <summary>Finishes a word. Its reward is shown on the home screen, unless <see cref="SetPrizeSeen"/> is called first.</summary>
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

    /// <summary>Notes that the player has seen the reward for a word.</summary>
    public static Task SetPrizeSeen(LetrixActiveBoardWord word) => KeepPrizeCommand.CreateSeen(PrizeId(word)).Enqueue();

    private static long PrizeId(LetrixActiveBoardWord word) => -FirstPrizeId - word.dateOffset;
}
