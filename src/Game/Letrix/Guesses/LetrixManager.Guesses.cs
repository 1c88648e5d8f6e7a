namespace Studio.Game;

// Evaluates guesses.
public sealed partial class LetrixManager
{
    /// <summary>
    /// Returns what a guess reveals about each of its letters. Letters at the right position are matched first, then the others from left to right.
    /// </summary>
    public List<LetrixLetterState> GetLetterStates(string word, string correctWord)
    {
        var states = word.Select(_ => LetrixLetterState.NotUsed).ToList();
        var correctLetters = GetLetterCounts(correctWord);
        CheckWord(word, correctWord, states, correctLetters, onlyCorrect: true);
        CheckWord(word, correctWord, states, correctLetters, onlyCorrect: false);
        return states;
    }

    public Dictionary<string, int> GetLetterCounts(string word) => word.CountBy(letter => letter.ToString()).ToDictionary();

    /// <summary>
    /// Updates the states of the letters at their exact position, or of those elsewhere in the word, as long as the word has unmatched copies of
    /// them.
    /// </summary>
    public void CheckWord(
        string word, string correctWord, List<LetrixLetterState> states, Dictionary<string, int> correctLetters, bool onlyCorrect)
    {
        var found = onlyCorrect ? LetrixLetterState.Correct : LetrixLetterState.InWord;
        for (int i = 0; i < word.Length; i++)
        {
            string letter = word[i].ToString();
            bool matches = !onlyCorrect || (i < correctWord.Length && correctWord[i] == word[i]);
            if (matches && states[i] < found && correctLetters.GetValueOrDefault(letter) > 0)
            {
                states[i] = found;
                correctLetters[letter]--;
            }
        }
    }

    public bool IsValidWord(string word) => IsValidWord(word, WordLocale);

    /// <summary>Checks a guess against the board's rules: it may have to be a word, and to reuse the letters that the last guess has found.</summary>
    public Task<LetrixSubmitWordResult.State> CheckBoardRules(
        LetrixGameBoardComponent gameBoard, LetrixActiveBoardWord activeWord, string submittedWord)
    {
        bool isRefused = gameBoard.Rules?.ValidWordsOnly == true && !IsValidWord(submittedWord, GetWordLocale(activeWord.gameBoardEtid));
        return Task.FromResult(isRefused
            ? LetrixSubmitWordResult.State.InvalidWord
            : gameBoard.Rules?.MustReuseLetters == true
                && TryGetBoardWordState(activeWord, out var state)
                && state.Guesses.Count > 0
                && !ReusesLetters(state.Guesses[^1], submittedWord, activeWord.word)
                    ? LetrixSubmitWordResult.State.InvalidReuseLetter
                    : LetrixSubmitWordResult.State.ValidGuess);
    }

    /// <summary>Evaluates a guess and stores it if it is accepted. A rejected guess changes nothing.</summary>
    public async Task<LetrixSubmitWordResult> SubmitWord(int gameBoardEtid, string word, LetrixActiveBoardWord activeWord)
    {
        word = word.ToLowerInvariant();
        var refusal = Refuse(gameBoardEtid, word, activeWord) ?? await CheckBoardRules(GetBoard(gameBoardEtid)!, activeWord, word);
        if (refusal != LetrixSubmitWordResult.State.ValidGuess)
        {
            return new(refusal, word, []);
        }

        await LetrixSubmitWordCommand.Create(gameBoardEtid, word, activeWord.dateOffset).Enqueue();
        return new(
            word == activeWord.word ? LetrixSubmitWordResult.State.CorrectWord : LetrixSubmitWordResult.State.ValidGuess,
            word,
            GetLetterStates(word, activeWord.word));
    }

    private static bool IsValidWord(string word, string locale) => ServiceLocator.DawgManager.IsWordValid(locale, word);

    private LetrixSubmitWordResult.State? Refuse(int gameBoardEtid, string word, LetrixActiveBoardWord activeWord)
    {
        string name = ET.GetName(gameBoardEtid);
        if (!activeWord.IsValid)
        {
            _log.Error($"{name} word not valid");
            return LetrixSubmitWordResult.State.Error;
        }

        // A guess after the right one would turn a found word into a lost one.
        if (GetNumGuessesLeft(activeWord) <= 0 || (TryGetBoardWordState(activeWord, out var state) && (state.Finished || IsComplete(state))))
        {
            _log.Error($"{name}: Player shouldn't be able to guess for this board");
            return LetrixSubmitWordResult.State.NoMoreGuesses;
        }

        int length = GetBoard(gameBoardEtid)!.WordLen;
        if (word.Length != length)
        {
            _log.Error($"{name}: Submitted word length is not what we expected, board WordLen is {length} submitted word len is {word.Length}, word: \"{word}\"");
            return LetrixSubmitWordResult.State.Error;
        }

        return null;
    }

    /// <summary>
    /// Returns true if the next guess keeps the letters at the right position and reuses the others somewhere. Each letter counts for one match only.
    /// </summary>
    private bool ReusesLetters(string last, string next, string answer)
    {
        var found = GetLetterStates(last, answer);
        var left = GetLetterStates(next, answer);
        for (int i = 0; i < found.Count; i++)
        {
            if (found[i] == LetrixLetterState.Correct)
            {
                if (left[i] != LetrixLetterState.Correct)
                {
                    return false;
                }

                left[i] = LetrixLetterState.NotUsed;
            }
        }

        for (int i = 0; i < found.Count; i++)
        {
            if (found[i] == LetrixLetterState.InWord)
            {
                int place = Enumerable.Range(0, left.Count).FirstOrDefault(j => left[j] > LetrixLetterState.NotUsed && next[j] == last[i], -1);
                if (place < 0)
                {
                    return false;
                }

                left[place] = LetrixLetterState.NotUsed;
            }
        }

        return true;
    }
}
