namespace Studio.Game;

/// <summary>Plays a started word level by sending the same commands as a board.</summary>
public sealed class WordLevelHand(WordLevelPersistentState state, WordLevelComponent board)
{
    private const LevelType Type = LevelType.ProgressionLevelType;
    private const int NoDailyLevel = WordLevelCommands.NoDailyLevel;

    public WordLevelPersistentState State => state;

    public WordLevelComponent Board => board;

    public EntityTemplate Level => state.EntityTemplate!;

    /// <summary>The letters that haven't been revealed yet.</summary>
    private IEnumerable<RevealedLetter> Hidden =>
        from word in board.Answers.Except(state.CurrentWordsFound)
        from letter in Enumerable.Range(0, word.Length)
        let hidden = new RevealedLetter { Word = word, Index = letter }
        where !state.RevealedLetters.Contains(hidden)
        select hidden;

    /// <summary>Returns the most recently started level that isn't complete, or null if there is none.</summary>
    public static WordLevelPersistentState? FindLevel(Player player) =>
        player.LevelProgressionState.Values.SelectMany(stage => stage.PersistentData.WordStage.Levels).Where(level => !level.Completed).MaxBy(level => level.LastAttemptedOn);

    /// <summary>Finds the next answer or bonus word. A bonus word also reveals a letter. Returns null if all have been found.</summary>
    public async Task<string?> FindWord(bool isBonus)
    {
        if (board.Answers.Except(state.CurrentWordsFound).FirstOrDefault() is { } answer && !isBonus)
        {
            await SubmitWordCommand.Create(Level.EntityTemplateId, Type, answer, isBonus, CoinsOf(answer), 1, NoDailyLevel, null).Enqueue();
            return answer;
        }

        if (board.BonusWords.Except(state.CurrentBonusWordsFound).FirstOrDefault() is { } bonus && isBonus)
        {
            await SubmitWordCommand.Create(Level.EntityTemplateId, Type, bonus, isBonus, null, 0, NoDailyLevel, Hidden.FirstOrDefault()).Enqueue();
            return bonus;
        }

        return null;
    }

    public Task Shuffle() => ShuffleWordCommand.Create(Level.EntityTemplateId, Type).Enqueue();

    /// <summary>Reveals a letter and collects its coin, and then selects the next hidden letter.</summary>
    public async Task RevealLetter()
    {
        if (Hidden.Take(2).ToList() is [var letter, ..] hidden)
        {
            var next = new LetterOfInterest { Word = hidden[^1].Word, Index = hidden[^1].Index };
            await UpdateLOICommand.Create(Level, Type, next, [letter], [.. CoinsOf(letter.Word).Where(coin => coin.Index == letter.Index)], NoDailyLevel).Enqueue();
        }
    }

    /// <summary>Switches to another layout of the words, with a coin on the first letter of each word.</summary>
    public Task ChangeLayout()
    {
        List<CrosswordLayout> layouts = [board.PrimaryLayout, .. board.AlternateLayouts];
        var next = layouts[(layouts.FindIndex(layout => layout.Hash == state.LayoutHash) + 1) % layouts.Count];
        return UpdateLevelLayoutCommand.Create(
            Level, Type, board.LevelHash, next.Hash, [.. board.Answers.Select(word => new CoinLetter { Word = word, CoinType = CoinLetterType.Default })], NoDailyLevel).Enqueue();
    }

    /// <summary>The first mistake ends the flawless state, the second one the sublime state.</summary>
    public Task MakeMistake() => (state.IsFlawless
        ? MarkErrorCommand.MarkFlawlessError(Level.EntityTemplateId, Type, NoDailyLevel)
        : MarkErrorCommand.MarkSublimeError(Level.EntityTemplateId, Type, NoDailyLevel)).Enqueue();

    /// <summary>Completes the level and reports it to the leaderboards. Returns the rewards for its bonus words.</summary>
    public async Task<IReadOnlyList<Grant>> Complete()
    {
        var boards = ServiceLocator.GameLeaderboard;
        var time = GameTime.Now - state.LastAttemptedOn.ToDateTime();
        bool wasCompleted = state.StageState!.IsCompleted;
        var result = await AdminCommand.CompleteWordLevel(Level.EntityTemplateId).Enqueue();
        boards.RecordLevelCompleted(Level, (long)time.TotalMilliseconds).WrapErrors();
        if (state.StageState.IsCompleted && !wasCompleted)
        {
            boards.RecordStageCompleted(WordLevelComponent.GetStageForLevel(GameState.Player, Level)!).WrapErrors();
        }

        return result.Given;
    }

    public string Describe()
    {
        var bonus = GameState.Player.PeekBonusWordGrant(state, GameTime.Now);
        string limit = bonus.ExceededLevelCap || bonus.ExceededDailyCap ? ", the most there is" : "";
        return $"Words: {state.CurrentWordsFound.Count} of {board.Answers.Count}, points: {state.PointsAccumulated}, {(state.IsFlawless ? "flawless, " : "")}{(state.IsSublime ? "sublime" : "with mistakes")}\n"
            + $"Bonus words: {state.CurrentBonusWordsFound.Count}, gems for them: {bonus.Grant?.GrantAmount ?? 0}{limit}\n"
            + $"Coins: {state.CoinLayout.Count}, letters shown: {state.RevealedLetters.Count}, layout: {(state.LayoutHash.Length > 0 ? state.LayoutHash : "none")}";
    }

    private List<CoinLetter> CoinsOf(string word) => [.. state.CoinLayout.Where(coin => coin.Word == word)];
}
