namespace Studio.Game;

/// <summary>Maps letters to their indices in the alphabet of a graph.</summary>
public static class CharToIndexPlusOneMap
{
    /// <summary>Returns a table from the first letter to the last. It has 0 for characters that aren't in the alphabet.</summary>
    public static ushort[] Get(char[] uniqueChars)
    {
        if (uniqueChars.Length == 0)
        {
            return [];
        }

        ushort[] map = new ushort[uniqueChars[^1] - uniqueChars[0] + 1];
        for (int i = 0; i < uniqueChars.Length; i++)
        {
            map[uniqueChars[i] - uniqueChars[0]] = (ushort)(i + 1);
        }

        return map;
    }
}
