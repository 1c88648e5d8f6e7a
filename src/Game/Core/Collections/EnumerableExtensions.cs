namespace Studio.Game;

public static class EnumerableExtensions
{
    /// <summary>Returns the same instance if the letters already are a string.</summary>
    public static string AsString(this IEnumerable<char> letters) => letters as string ?? string.Concat(letters);
}
