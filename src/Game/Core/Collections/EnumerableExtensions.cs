namespace Studio.Game;

public static class EnumerableExtensions
{
    /// <summary>The text itself when the letters are one already.</summary>
    public static string AsString(this IEnumerable<char> letters) => letters as string ?? string.Concat(letters);
}
