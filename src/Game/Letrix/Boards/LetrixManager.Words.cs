using System.Diagnostics.CodeAnalysis;

namespace Studio.Game;

// Which word a board hides, and how far the player has got with it.
public sealed partial class LetrixManager
{
    public const string WordFilesRoot = "LetrixFiles";

    /// <summary>The list that each player walks from a place of their own.</summary>
    private const string EasyWordFile = "easy";

    /// <summary>A word stood here that is no longer given to guess. The places of the others stay.</summary>
    public const string NoWord = "-";

    private readonly Dictionary<(int Board, int Key), Task<string?>> _starts = [];

    /// <summary>Whether the board has a word now that isn't over. Asking starts the word.</summary>
    public async Task<bool> IsTodayPlayable(int boardEtid) =>
        await GetActiveWord(boardEtid) is { IsValid: true } word
        && !(TryGetBoardWordState(word, out var state) && state.Finished);

    /// <summary>The word that the board hides now; null for a board without one. It is started for whoever asks first.</summary>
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

    /// <summary>The key of the board's word now; -1 when it has none.</summary>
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

    /// <summary>The word was found, whether its end has been shown or not.</summary>
    public bool IsComplete(LetrixBoardWordState? boardWordState) =>
        boardWordState is { Guesses.Count: > 0 } && boardWordState.Guesses[^1] == boardWordState.Word;

    public bool IsComplete(int gameBoardEtid) => TryGetBoardWordState(gameBoardEtid, out var state) && IsComplete(state);

    public bool IsComplete(LetrixActiveBoardWord activeWord) => TryGetBoardWordState(activeWord, out var state) && IsComplete(state);

    /// <summary>The board's word is over, found or not.</summary>
    public bool IsFinished(int gameBoardEtid) => TryGetBoardWordState(gameBoardEtid, out var state) && state.Finished;

    /// <summary>Forgets a word, so that a random board draws a new one.</summary>
    public Task RestartBoard(int gameBoardEtid, int key) => LetrixRestartBoardCommand.Create(gameBoardEtid, key).Enqueue();

    /// <summary>The words of the board's list in its language; null when there are none.</summary>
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

    // The saved words depend on this very arithmetic: single precision moves a period's start by a few seconds.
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
    /// The line of a list that all players go through together. Whoever has played a word of it goes on from there, so that no word comes again when the list
    /// has grown.
    /// </summary>
    private static int GetSharedLine(int etid, int period, string[] words)
    {
        var last = GameState.Player.LetrixBoardStates.GetValueOrDefault(etid)?.BoardWordStates
            .Where(word => word.Key < period).OrderBy(word => word.Key).LastOrDefault();
        int line = last is { Value: { } state } ? Array.FindIndex(words, word => word.Equals(state.Word, StringComparison.OrdinalIgnoreCase)) : -1;
        return (line < 0 ? period : line + period - last!.Value.Key) % words.Length;
    }

    /// <summary>The word that the player has begun, or a new one. All who ask at once get the same.</summary>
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
