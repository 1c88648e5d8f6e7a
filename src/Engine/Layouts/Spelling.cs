namespace Studio.Engine;

/// <summary>Finds what somebody meant who wrote a name that is not there.</summary>
internal static class Spelling
{
    /// <summary>The name that differs in the fewest letters, at most a third of them; null when none is near.</summary>
    public static string? Nearest(string name, IEnumerable<string> names)
    {
        var best = names.Select(other => (Name: other, Steps: Distance(name.ToUpperInvariant(), other.ToUpperInvariant()))).OrderBy(pair => pair.Steps).FirstOrDefault();
        return best.Name is not null && best.Steps <= Math.Max(1, name.Length / 3) ? best.Name : null;
    }

    private static int Distance(string a, string b)
    {
        int[] row = [.. Enumerable.Range(0, b.Length + 1)];
        for (int i = 1; i <= a.Length; i++)
        {
            int diagonal = row[0];
            row[0] = i;
            for (int j = 1; j <= b.Length; j++)
            {
                int above = row[j];
                row[j] = Math.Min(Math.Min(above, row[j - 1]) + 1, diagonal + (a[i - 1] == b[j - 1] ? 0 : 1));
                diagonal = above;
            }
        }

        return row[b.Length];
    }
}
