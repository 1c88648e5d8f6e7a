namespace Studio.Game;

/// <summary>How far the player is in one level of the word-level game.</summary>
public sealed partial class WordLevelPersistentState
{
    /// <summary>The level's template; null before <see cref="OnDeserialized"/> and for content that is gone.</summary>
    public EntityTemplate? EntityTemplate { get; private set; }

    /// <summary>The stage that holds this level.</summary>
    public WordStagePersistentState? StageState { get; private set; }

    /// <summary>Makes the links that a saved record lacks.</summary>
    public void OnDeserialized(IEntityTemplateProvider templates, WordStagePersistentState stageState)
    {
        EntityTemplate = templates.GetEntityTemplateById(LevelEntityTemplateId);
        StageState = stageState;
    }

    /// <summary>Forgets what the player has done on the board.</summary>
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

    /// <summary>What a daily puzzle with so many stars pays, without the stars that it has paid for; null when there is no puzzle.</summary>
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

    /// <summary>Finds letters with a coin, each once. False when one of them has been collected, or can't be paid out.</summary>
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

    /// <summary>Pays out letters that <see cref="TryFindCoins"/> has found.</summary>
    public void CollectCoins(List<CoinLetter> found, Player player, DateTime now)
    {
        foreach (var coin in found)
        {
            CoinLayout.Remove(coin);
            player.RedeemCoin(coin, now);
        }
    }
}
