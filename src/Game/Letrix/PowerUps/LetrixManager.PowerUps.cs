namespace Studio.Game;

// Power-ups that help with a word.
public sealed partial class LetrixManager
{
    private const string PowerUpSource = "letrix_powerup";
    private const int RemovedLetters = 2;

    /// <summary>Returns the price in gems of a power-up that the player doesn't have.</summary>
    public int GetPowerupCost(int resourceEtid) =>
        (GameState.Player.GetResourceOffer(resourceEtid, 1, GameTime.Now, KnownETs.Gems)?.CurrencyToPayAmount ?? 0) + GetExtraPowerupCost();

    /// <summary>Returns true if the player has the power-up or enough gems for it.</summary>
    public bool CanPayPowerUp(int resourceEtid) => HasPowerUp(resourceEtid) || GameState.Player.GetGems(GameTime.Now) >= GetPowerupCost(resourceEtid);

    /// <summary>Returns all hints that a power-up could give for a word now.</summary>
    /// <param name="keyboardLetters">The letters that can be typed. Letters may occur more than once.</param>
    /// <param name="known">What the keyboard already shows.</param>
    public List<LetrixHint> GetPossibleHints(
        int resourceEtid, LetrixActiveBoardWord activeWord, IEnumerable<string> keyboardLetters, IReadOnlyDictionary<string, LetrixLetterState> known)
    {
        var word = activeWord.word.Select(letter => letter.ToString()).ToList();
        return resourceEtid switch
        {
            KnownETs.LetrixPowerupRemove =>
                [.. keyboardLetters.Distinct().Except(word).Where(letter => !known.ContainsKey(letter)).Select(letter => new LetrixHint(letter, LetrixLetterState.NotUsed))],
            KnownETs.LetrixPowerupHighlight =>
                [.. word.Where(letter => !known.ContainsKey(letter)).Select(letter => new LetrixHint(letter, LetrixLetterState.InWord))],
            KnownETs.LetrixPowerupShow =>
                [.. GetUnknownPlaces(activeWord).Select(place => new LetrixHint(word[place], LetrixLetterState.Correct, place))],
            _ => [],
        };
    }

    /// <summary>Uses a power-up on a word. The hints are stored and paid for in one batch.</summary>
    /// <returns>The new hints. Empty if there was nothing to reveal, the word is finished or the player can't pay.</returns>
    public async Task<List<LetrixHint>> UsePowerUp(
        int resourceEtid, LetrixActiveBoardWord activeWord, IEnumerable<string> keyboardLetters, IReadOnlyDictionary<string, LetrixLetterState> known)
    {
        var (board, key) = (activeWord.gameBoardEtid, activeWord.dateOffset);
        var possible = GetPossibleHints(resourceEtid, activeWord, keyboardLetters, known);
        if (possible.Count == 0 || !CanPayPowerUp(resourceEtid) || !TryGetBoardWordState(activeWord, out var state) || state.Finished)
        {
            return [];
        }

        var told = new List<LetrixHint>();
        for (int left = resourceEtid == KnownETs.LetrixPowerupRemove ? RemovedLetters : 1; left > 0 && possible.Count > 0; left--)
        {
            int drawn = GameState.Player.Random.RollExclusive(0, possible.Count);
            told.Add(possible[drawn]);
            possible.RemoveAt(drawn);
        }

        var changes = told.Select(hint => hint.Index >= 0
            ? LetrixSetShownLetterCommand.Create(board, key, hint.Index, state.Guesses.Count)
            : LetrixSetPowerUpLetterStateCommand.Create(board, key, hint.Letter, (int)hint.State));
        await PlayerCommand.EnqueueTogether([.. changes, PayPowerUp(resourceEtid)]);
        return told;
    }

    private static bool HasPowerUp(int resourceEtid) => GameState.Player.GetResourceValue(resourceEtid, GameTime.Now, includeExpiring: true) > 0;

    private PlayerCommand PayPowerUp(int resourceEtid) => HasPowerUp(resourceEtid)
        ? GrantResourceCommand.Create(resourceEtid, -1, PowerUpSource, null)
        : GrantResourceCommand.Create(KnownETs.Gems, -GetPowerupCost(resourceEtid), PowerUpSource, ET.GetName(resourceEtid));

    /// <summary>Returns the positions whose letters neither a guess nor a power-up has revealed.</summary>
    private IEnumerable<int> GetUnknownPlaces(LetrixActiveBoardWord activeWord)
    {
        TryGetBoardWordState(activeWord, out var state);
        return Enumerable.Range(0, activeWord.word.Length).Where(place =>
            state?.ShownLetters.Any(shown => shown.LetterIndex == place) != true
            && state?.Guesses.Any(guess => guess[place] == activeWord.word[place]) != true);
    }
}
