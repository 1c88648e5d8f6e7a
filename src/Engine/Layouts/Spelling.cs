namespace Studio.Engine;

/// <summary>Suggests the right name for a misspelt one.</summary>
internal static class Spelling
{
    /// <summary>Returns the name with the smallest edit distance, if that is at most a third of its letters. Otherwise null.</summary>
    public static string? Nearest(string name, IEnumerable<string> names)
    {
        var best = names.Select(other => (Name: other, Steps: EditDistance.Count(name.ToUpperInvariant(), other.ToUpperInvariant()))).OrderBy(pair => pair.Steps).FirstOrDefault();
        return best.Name is not null && best.Steps <= Math.Max(1, name.Length / 3) ? best.Name : null;
    }
}
