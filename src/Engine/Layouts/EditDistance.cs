namespace Studio.Engine;

/// <summary>Tells how far a text is from another. Layouts use it to guess what was meant, and the services for the names of their settings.</summary>
public static class EditDistance
{
    /// <summary>How many letters must be put in, left out or changed to make one text the other.</summary>
    public static int Count(string s, string t)
    {
        int[] row = [.. Enumerable.Range(0, t.Length + 1)];
        for (int i = 0; i < s.Length; i++)
        {
            int diagonal = row[0];
            row[0] = i + 1;
            for (int j = 0; j < t.Length; j++)
            {
                int change = diagonal + (s[i] == t[j] ? 0 : 1);
                diagonal = row[j + 1];
                row[j + 1] = Math.Min(change, Math.Min(diagonal, row[j]) + 1);
            }
        }

        return row[^1];
    }
}
