using System.Diagnostics.CodeAnalysis;

namespace Studio.Game;

// Chooses the word of a board, and knows the player's progress with it.
public sealed partial class LetrixManager
{
    public const string WordFilesRoot = "LetrixFiles";

    /// <summary>A list that each player goes through from an individual starting point.</summary>
    private const string EasyWordFile = "easy";

    /// <summary>Replaces a word that was removed from a list, so that the others keep their indices.</summary>
    public const string NoWord = "-";

    private readonly Dictionary<(int Board, int Key), Task<string?>> _starts = [];

    /// <summary>Returns whether the board has an unfinished word now. This starts the word.</summary>
    public async Task<bool> IsTodayPlayable(int boardEtid) =>
        await GetActiveWord(boardEtid) is { IsValid: true } word
        && !(TryGetBoardWordState(word, out var state) && state.Finished);

    /// <summary>Returns the board's current word, or null if it has none. The first call starts it.</summary>
    public Task<LetrixActiveBoardWord?> GetActiveWord(int gameBoardEtid)
    {
        if (GetBoard(gameBoardEtid) is not { } board)
        {
            _log.Error($"{gameBoardEtid} is not a game board");
            return Task.FromResult<LetrixActiveBoardWord?>(null);
        }

        return board.BoardTypeCase switch
        {
            LetrixGameBoardComponent.BoardTypeOneofCase.Random => GetActiveRandomBoard(gameBoardEtid),
            LetrixGameBoardComponent.BoardTypeOneofCase.TimeLimited => GetActiveTimeLimitedBoard(gameBoardEtid, board),
            _ => Task.FromResult<LetrixActiveBoardWord?>(null),
        };
    }

    /// <summary>Returns the key of the board's current word, or -1 if it has none.</summary>
    public int GetDateOffset(int gameBoardEtid) => GetBoard(gameBoardEtid) switch
    {
        { Random: not null } => 0,
        { TimeLimited: { Duration: > 0 } board } when GetElapsedSeconds(board) is >= 0 and var elapsed => GetPeriod(elapsed, board.Duration),
        _ => -1,
    };

    public bool TryGetBoardWordState(LetrixActiveBoardWord? activeWord, [NotNullWhen(true)] out LetrixBoardWordState? state)
    {
        state = null;
        return activeWord is not null && TryGetBoardWordState(activeWord.gameBoardEtid, activeWord.dateOffset, out state);
    }

    public bool TryGetBoardWordState(int gameBoardEtid, int dateOffset, [NotNullWhen(true)] out LetrixBoardWordState? state)
    {
        state = null;
        return GameState.Player.LetrixBoardStates.TryGetValue(gameBoardEtid, out var board)
            && board.BoardWordStates.TryGetValue(dateOffset, out state);
    }

    public bool TryGetBoardWordState(int gameBoardEtid, [NotNullWhen(true)] out LetrixBoardWordState? state) =>
        TryGetBoardWordState(gameBoardEtid, GetDateOffset(gameBoardEtid), out state);

    public int GetNumGuessesLeft(LetrixActiveBoardWord activeWord)
    {
        int guesses = GetBoard(activeWord.gameBoardEtid)?.Guesses ?? 0;
        return TryGetBoardWordState(activeWord, out var state) ? guesses + state.ExtraGuesses - state.Guesses.Count : guesses;
    }

    /// <summary>Returns whether the word was found, even if its ending hasn't been shown yet.</summary>
    public bool IsComplete(LetrixBoardWordState? boardWordState) =>
        boardWordState is { Guesses.Count: > 0 } && boardWordState.Guesses[^1] == boardWordState.Word;

    public bool IsComplete(int gameBoardEtid) => TryGetBoardWordState(gameBoardEtid, out var state) && IsComplete(state);

    public bool IsComplete(LetrixActiveBoardWord activeWord) => TryGetBoardWordState(activeWord, out var state) && IsComplete(state);

    /// <summary>Returns whether the board's word is finished, found or not.</summary>
    public bool IsFinished(int gameBoardEtid) => TryGetBoardWordState(gameBoardEtid, out var state) && state.Finished;

    /// <summary>Removes a word, so that a random board draws a new one.</summary>
    public Task RestartBoard(int gameBoardEtid, int key) => LetrixRestartBoardCommand.Create(gameBoardEtid, key).Enqueue();

    /// <summary>Returns the words of the board's list in its language, or null if there are none.</summary>
    public Task<string[]?> LoadWordFile(EntityTemplate gameBoardEt)
    {
        string path = GetWordFilePath(gameBoardEt.Components.LetrixGameBoard.WordFile, GetWordLocale(gameBoardEt.EntityTemplateId));
        string[]? words = GameApp.Current.ReadText(Path.ChangeExtension(path, null))
            ?.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        if (words is not { Length: > 0 })
        {
            _log.Error($"Failed to load word file for board {ET.GetName(gameBoardEt)}");
            words = null;
        }

        return Task.FromResult(words);
    }

    public string GetWordFilePath(string filename) => GetWordFilePath(filename, WordLocale);

    private static string GetWordFilePath(string filename, string locale) => $"{WordFilesRoot}/{locale}/{filename}.txt";

    private static long GetElapsedSeconds(LetrixTimeLimitedBoard board) => (long)(GameTime.Now - board.StartDate.ToDateTime()).TotalSeconds;

    // Saved words depend on exactly this calculation: single precision shifts the start of a period by a few seconds.
    private static int GetPeriod(long elapsed, int duration) => (int)MathF.Floor((float)elapsed / duration);

    private async Task<LetrixActiveBoardWord?> GetActiveRandomBoard(int etid) =>
        await GetOrStartWord(etid, 0, words => (GameState.Player.Random.RollExclusive(0, words.Length), -1)) is { } word
            ? new LetrixActiveBoardWord { gameBoardEtid = etid, word = word }
            : null;

    private async Task<LetrixActiveBoardWord?> GetActiveTimeLimitedBoard(int etid, LetrixGameBoardComponent board)
    {
        int duration = board.TimeLimited.Duration;
        if (duration <= 0)
        {
            _log.Error($"Need to set Duration in the game board config for {ET.GetName(etid)}");
            return null;
        }

        long elapsed = GetElapsedSeconds(board.TimeLimited);
        if (elapsed < 0)
        {
            _log.Error("Board has not started yet");
            return null;
        }

        int period = GetPeriod(elapsed, duration);
        var start = DateTime.SpecifyKind(board.TimeLimited.StartDate.ToDateTime(), DateTimeKind.Utc).AddSeconds((double)period * duration);
        string? word = await GetOrStartWord(etid, period, words =>
        {
            if (board.WordFile != EasyWordFile)
            {
                return (GetSharedLine(etid, period, words), -1);
            }

            int line = (GameState.Player.LetrixSharedState is { } shared ? shared.EasyIndex + 1 : period) % words.Length;
            return (line, line);
        });
        return word is null ? null : new LetrixTimeLimitedWord
        {
            gameBoardEtid = etid,
            word = word,
            dateOffset = period,
            startTime = start,
            endTime = start.AddSeconds(duration),
        };
    }

    /// <summary>
    /// Returns the index in a list that all players go through together. Players who have already played a word of it continue from there, so that no
    /// word repeats when the list grows.
    /// </summary>
    private static int GetSharedLine(int etid, int period, string[] words)
    {
        var last = GameState.Player.LetrixBoardStates.GetValueOrDefault(etid)?.BoardWordStates
            .Where(word => word.Key < period).OrderBy(word => word.Key).LastOrDefault();
        int line = last is { Value: { } state } ? Array.FindIndex(words, word => word.Equals(state.Word, StringComparison.OrdinalIgnoreCase)) : -1;
        return (line < 0 ? period : line + period - last!.Value.Key) % words.Length;
    }

    /// <summary>Returns the word that the player has started, or a new one. Concurrent callers get the same word.</summary>
    private async Task<string?> GetOrStartWord(int etid, int key, Func<string[], (int Line, int EasyIndex)> choose)
    {
        if (TryGetBoardWordState(etid, key, out var state))
        {
            return state.Word;
        }

        if (_starts.TryGetValue((etid, key), out var running))
        {
            return await running;
        }

        var start = _starts[(etid, key)] = StartWord(etid, key, choose);
        try
        {
            return await start;
        }
        finally
        {
            _starts.Remove((etid, key));
        }
    }

    private async Task<string?> StartWord(int etid, int key, Func<string[], (int Line, int EasyIndex)> choose)
    {
        if (await LoadWordFile(ET.Get(etid)!) is not { } words)
        {
            return null;
        }

        await FinishOldWords();
        var (line, easyIndex) = choose(words);
        while (words[line] == NoWord)
        {
            line = (line + 1) % words.Length;
            easyIndex = easyIndex < 0 ? easyIndex : line;
        }

        string word = words[line].ToLowerInvariant();
        await LetrixStartBoardCommand.Create(etid, word, key, easyIndex).Enqueue();
        return word;
    }
}
