namespace Studio.Game;

// Coins for bonus words of the word-level game, up to a limit in each level and in each period.
public sealed partial class Player
{
    /// <summary>Returns the entry with the greatest minimum length that the word reaches, or null.</summary>
    public static WordGrant? GetWordGrant(IEnumerable<WordGrant> grants, string word) =>
        grants.Where(g => g.WordLength <= word.Length).MaxBy(g => g.WordLength);

    /// <summary>Returns the reward for a level's bonus words and counts it towards the period's limit.</summary>
    public Grant? GetBonusWordGrant(WordLevelPersistentState levelState, DateTime now)
    {
        if (levelState.HasEverBeenCompleted || levelState.CurrentBonusWordsFound.Count == 0)
        {
            return null;
        }

        double time = now.ToUnixTime();
        if (time - BonusWordStartTime > Tuning.BonusWordTimePeriod)
        {
            BonusWordStartTime = (int)time;
            BonusWordCount = 0;
        }

        int count = Math.Min(levelState.CurrentBonusWordsFound.Count, Tuning.BonusWordLevelLimit);
        var grant = MergeBonusWordGrants(levelState, Math.Min(count, Tuning.BonusWordGlobalLimit - BonusWordCount), out int granted);
        BonusWordCount += granted;
        return grant;
    }

    /// <summary>Returns the result of <see cref="GetBonusWordGrant"/> without counting it.</summary>
    public BonusWordGrantResult PeekBonusWordGrant(WordLevelPersistentState levelState, DateTime now)
    {
        var result = new BonusWordGrantResult();
        int count = levelState.CurrentBonusWordsFound.Count;
        if (levelState.HasEverBeenCompleted || count == 0)
        {
            return result;
        }

        bool isPeriodRunning = now.ToUnixTime() - BonusWordStartTime < Tuning.BonusWordTimePeriod;
        int room = Tuning.BonusWordGlobalLimit - (isPeriodRunning ? BonusWordCount : 0);
        result.AtLevelCap = count == Tuning.BonusWordLevelLimit;
        result.ExceededLevelCap = count > Tuning.BonusWordLevelLimit;
        count = Math.Min(count, Tuning.BonusWordLevelLimit);
        result.AtDailyCap = count == room;
        result.ExceededDailyCap = count > room;
        result.Grant = MergeBonusWordGrants(levelState, Math.Min(count, room), out _);
        return result;
    }

    /// <summary>
    /// Merges the rewards of the first <paramref name="count"/> words into one. The first reward sets what is granted, and the amounts are added up.
    /// </summary>
    private Grant? MergeBonusWordGrants(WordLevelPersistentState levelState, int count, out int granted)
    {
        var grants = levelState.CurrentBonusWordsFound
            .Take(count)
            .Select(word => GetWordGrant(Tuning.BonusWordGrants, word)?.Grants.FirstOrDefault())
            .OfType<Grant>()
            .ToList();
        granted = grants.Count;
        return granted == 0
            ? null
            : new Grant
            {
                GrantType = grants[0].GrantType,
                GrantSubjectId = grants[0].GrantSubjectId,
                GrantSubject = grants[0].GrantSubject,
                GrantAmount = grants.Sum(g => g.GrantAmount),
            };
    }
}
