namespace Studio.Game;

/// <summary>Shuffles lists, and finds grants in them.</summary>
public static class ListExtensions
{
    public static void Shuffle<T>(this IList<T> list) => list.Shuffle(GameApp.Current.Random);

    public static void Shuffle<T>(this IList<T> list, Random generator) => Shuffle(list, generator.Next);

    /// <summary>Shuffles the list. The same seed gives the same order on every device.</summary>
    public static void ShuffleSeeded<T>(this IList<T> list, int seed) => list.Shuffle(new Random(seed));

    /// <summary>Shuffles with the player's own random sequence, so reloading the game doesn't change the result.</summary>
    public static void ShufflePRNG<T>(this IList<T> list, Player player) =>
        Shuffle(list, count => player.Random.RollExclusive("ListShuffle", 0, count));

    /// <summary>Returns the index of the first grant with this type and subject (0 means any subject), or -1 if there is none.</summary>
    public static int GetGrantIndex(this IReadOnlyList<Grant> list, GrantType type, int subjectId = 0)
    {
        for (int i = 0; i < list.Count; i++)
        {
            if (list[i].GrantType == type && (subjectId == 0 || list[i].GrantSubjectId == subjectId))
            {
                return i;
            }
        }

        return -1;
    }

    public static Grant? GetGrant(this IReadOnlyList<Grant> list, GrantType type, int subjectId = 0) =>
        list.GetGrantIndex(type, subjectId) is >= 0 and var index ? list[index] : null;

    private static void Shuffle<T>(IList<T> list, Func<int, int> drawBelow)
    {
        for (int n = list.Count; n > 1;)
        {
            int k = drawBelow(n--);
            (list[k], list[n]) = (list[n], list[k]);
        }
    }
}
