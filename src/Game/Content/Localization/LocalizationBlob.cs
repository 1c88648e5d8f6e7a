namespace Studio.Game;

/// <summary>A text with values for its placeholders that every player reads in their own language, as in chat messages.</summary>
public sealed partial class LocalizationBlob
{
    /// <summary>The longest text of a message. Values inside values could grow without end.</summary>
    private const int LongestText = 4000;

    /// <summary>The text in the current player's language. Fails when the key or a value is missing, and for what nobody would read.</summary>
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
