namespace Studio.Game;

// Chooses the board and its language.
public sealed partial class LetrixManager
{
    private const string English = "en-US";

    /// <summary>Replaces the player's language for the word game, if set.</summary>
    public string OverrideLocale { get; set; } = "";

    /// <summary>The language of the words: the player's or, if it has no word list, English.</summary>
    public string WordLocale => DAWGManager.GetWordLocale(OverrideLocale.Length > 0 ? OverrideLocale : ServiceLocator.Preferences.Locale);

    public int EasyBoardEtid => GetGameBoardEtid(KnownETs.LetrixGameBoardLocEasy, WordLocale);

    /// <summary>Returns the board of a list for a language, or the English one. 0 if there is neither.</summary>
    public int GetGameBoardEtid(int gameBoardLocEtid, string locale)
    {
        var list = GetBoardList(gameBoardLocEtid);
        if (FindBoard(list, locale) is { } item)
        {
            return item.GameBoardEtid;
        }

        _log.Error($"Could not find game board locale for {locale} in {ET.GetName(gameBoardLocEtid)}");
        return locale == English ? 0 : GetGameBoardEtid(gameBoardLocEtid, English);
    }

    /// <summary>
    /// Returns the language of a board's words. A word stays in the language in which it was started, even if the player changes theirs.
    /// </summary>
    public string GetWordLocale(int gameBoardEtid)
    {
        string current = WordLocale;
        var locales = AllBoardLists.SelectMany(etid => GetBoardList(etid)?.Items ?? [])
            .Where(item => item.GameBoardEtid == gameBoardEtid)
            .Select(item => item.Locale)
            .ToList();
        return locales.Count == 0 || locales.Contains(current) ? current : locales[0];
    }

    /// <summary>Returns the board to offer now: the first one, then those of the player's variant. Null when all have been played.</summary>
    public async Task<LetrixExtraBoard?> GetPlayableBoard()
    {
        if (await IsTodayPlayable(EasyBoardEtid))
        {
            return FirstBoard;
        }

        foreach (var board in GetVariant(GameState.Player, GameTime.Now)?.ExtraBoards ?? [])
        {
            if (await IsTodayPlayable(GetGameBoardEtid(board.BoardLocEtid, WordLocale)))
            {
                return board;
            }
        }

        return null;
    }

    /// <summary>Returns true while no word has been played on the board that unlocks this one.</summary>
    public bool IsLocked(int gameBoardEtid) =>
        GetBoard(gameBoardEtid)?.LockedOnGameBoardEtid is > 0 and var other
        && !(GameState.Player.LetrixBoardStates.TryGetValue(other, out var state) && state.BoardStats?.WordsPlayed > 0);

    private IEnumerable<int> AllBoardLists =>
        [KnownETs.LetrixGameBoardLocEasy, .. GetTuning(GameState.Player)?.VariantTuning.SelectMany(v => v.ExtraBoards).Select(b => b.BoardLocEtid) ?? []];

    private static LetrixGameBoardComponent? GetBoard(int gameBoardEtid) => ET.Get(gameBoardEtid)?.Components?.LetrixGameBoard;

    private static LetrixGameBoardLocComponent? GetBoardList(int etid) => ET.Get(etid)?.Components?.LetrixGameBoardLoc;

    private static LetrixGameBoardLocItem? FindBoard(LetrixGameBoardLocComponent? list, string locale) =>
        list?.Items.FirstOrDefault(item => item.Locale == locale);
}
