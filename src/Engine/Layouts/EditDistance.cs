namespace Studio.Engine;

/// <summary>
/// Measures how similar two texts are. Layouts use it to suggest a name for a misspelt one, and the services do so for their settings.
/// </summary>
public static class EditDistance
{
    /// <summary>Returns how many letters must be inserted, deleted or replaced to turn one text into the other.</summary>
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
