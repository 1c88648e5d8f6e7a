namespace Studio.Game;

/// <summary>Stores a word found in a level, and collects the coins on its letters. The caller must have checked the word.</summary>
public sealed partial class SubmitWordCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<SubmitWordCommand>();

    /// <param name="isBonus">True if it isn't one of the level's answers. Such a word collects coins only if it reveals a letter.</param>
    /// <param name="numPoiCompleted">The points for the word, if it is one of the level's answers.</param>
    /// <param name="freeReveal">The letter that a bonus word reveals.</param>
    public static PlayerCommand Create(
        int levelId, LevelType type, string word, bool isBonus, IReadOnlyCollection<CoinLetter>? claimedCoins, int numPoiCompleted, int dailyLevelId, RevealedLetter? freeReveal) => new()
        {
            SubmitWord = new()
            {
                LevelId = levelId,
                LevelType = type,
                Word = word,
                IsBonus = isBonus,
                CoinLetters = { claimedCoins ?? [] },
                NumPoiCompleted = numPoiCompleted,
                DailyLevelId = dailyLevelId,
                RevealedLetter = freeReveal,
            },
        };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info($"Executing submit word command {Word}");
        if (WordLevelCommands.FindLevel(player, LevelId, out var mistake) is not { } level)
        {
            return mistake;
        }

        if (player.GetLevelState(level) is not { } state)
        {
            return WordLevelCommands.Skip($"Level {LevelId} was not started");
        }

        var words = IsBonus ? state.CurrentBonusWordsFound : state.CurrentWordsFound;
        if (words.Contains(Word))
        {
            return WordLevelCommands.Skip($"Provided word was already discovered {Word}");
        }

        if (!state.TryFindCoins(!IsBonus || RevealedLetter is not null ? CoinLetters : [], out var coins))
        {
            return WordLevelCommands.Skip($"Couldn't find the coins of {Word}");
        }

        state.CollectCoins(coins, player, now);
        words.Add(Word);
        if (!IsBonus)
        {
            state.PointsAccumulated += NumPoiCompleted;
        }
        else if (RevealedLetter is not null)
        {
            state.FreeRevealCount++;
            state.RevealedLetters.Add(RevealedLetter.Clone());
        }

        if (!state.HasEverBeenCompleted)
        {
            var history = player.PlayerHistory ??= new();
            history.TotalWordsFound++;
            history.TotalBonusWordsFound += IsBonus ? 1 : 0;
        }

        return PlayerCommandResult.OK();
    }
}
