namespace Studio.Game;

/// <summary>
/// A text key with placeholder values, which is sent to other players so that each sees it in their own language. Used in chat messages.
/// </summary>
public sealed partial class LocalizationBlob
{
    /// <summary>The maximum length of the text. Without a limit, nested values could make it extremely long.</summary>
    private const int LongestText = 4000;

    /// <summary>Returns the text in the current player's language. Throws if the key or a value is missing, or if the text is too long.</summary>
    public string Localize()
    {
        var values = new Dictionary<string, string>();
        foreach (var (name, value) in Substitutions)
        {
            values[name] = value.Localize();
        }

        string text = Key == null ? throw new InvalidOperationException("A text to localize has no key") : Loc.alize(Key.Sheet, Key.Key, values);
        return text.Length <= LongestText ? text : throw new InvalidOperationException("A text to localize is too long");
    }
}
