namespace Studio.Engine;

/// <summary>Finds what somebody meant who wrote a name that is not there.</summary>
internal static class Spelling
{
    /// <summary>The name that differs in the fewest letters, at most a third of them; null when none is near.</summary>
    public static string? Nearest(string name, IEnumerable<string> names)
    {
        var best = names.Select(other => (Name: other, Steps: EditDistance.Count(name.ToUpperInvariant(), other.ToUpperInvariant()))).OrderBy(pair => pair.Steps).FirstOrDefault();
        return best.Name is not null && best.Steps <= Math.Max(1, name.Length / 3) ? best.Name : null;
    }
}
