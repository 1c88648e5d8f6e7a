namespace Studio.Game;

/// <summary>The player's progress in one level of the word-level game.</summary>
public sealed partial class WordLevelPersistentState
{
    /// <summary>The level's template. Null before <see cref="OnDeserialized"/>, and for content that no longer exists.</summary>
    public EntityTemplate? EntityTemplate { get; private set; }

    /// <summary>The stage that contains this level.</summary>
    public WordStagePersistentState? StageState { get; private set; }

    /// <summary>Sets the references that aren't saved.</summary>
    public void OnDeserialized(IEntityTemplateProvider templates, WordStagePersistentState stageState)
    {
        EntityTemplate = templates.GetEntityTemplateById(LevelEntityTemplateId);
        StageState = stageState;
    }

    /// <summary>Clears the player's progress on the board.</summary>
    public void ClearBoard()
    {
        CurrentWordsFound.Clear();
        CurrentBonusWordsFound.Clear();
        UnlockedHints.Clear();
        RevealedLetters.Clear();
        HasUsedCoinSpray = false;
        LetterOfInterest = null;
        PointsAccumulated = 0;
        HasDoneInitialLoiPlacement = false;
    }

    /// <summary>Returns the reward for a daily puzzle with this many stars, minus what was already granted. Null if there is no puzzle.</summary>
    public static Grant? GetDailyPuzzleReward(Player player, int starsAwarded)
    {
        if (player.DailyPuzzle is not { } puzzle || starsAwarded < 1)
        {
            return null;
        }

        bool[] paid = [puzzle.OneStarRewarded, puzzle.TwoStarRewarded, puzzle.ThreeStarRewarded];
        return new Grant
        {
            GrantType = GrantType.ResourceGrant,
            GrantSubjectId = KnownETs.Gems,
            GrantAmount = player.Tuning.DailyPuzzleGrants.Zip(paid).Take(starsAwarded).Sum(star => star.Second ? 0 : star.First.GrantAmount),
        };
    }

    /// <summary>Finds letters with a coin, each only once. Returns false if a coin has already been collected, or can't be granted.</summary>
    public bool TryFindCoins(IEnumerable<CoinLetter> wanted, out List<CoinLetter> found)
    {
        found = [];
        var left = CoinLayout.ToList();
        foreach (var letter in wanted)
        {
            if (left.Find(coin => coin.Word == letter.Word && coin.Index == letter.Index) is not { CoinType: CoinLetterType.Default } coin)
            {
                return false;
            }

            left.Remove(coin);
            found.Add(coin);
        }

        return true;
    }

    /// <summary>Grants the coins of letters found by <see cref="TryFindCoins"/>.</summary>
    public void CollectCoins(List<CoinLetter> found, Player player, DateTime now)
    {
        foreach (var coin in found)
        {
            CoinLayout.Remove(coin);
            player.RedeemCoin(coin, now);
        }
    }
}
