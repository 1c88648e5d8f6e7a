using System.Text;

namespace Studio.Engine;

/// <summary>Finds the pictures within texts: those named by tags, and those that a file assigns to emoji.</summary>
public sealed class InlinePictures
{
    private const string Unknown = "icons/question";
    private const string Variant = "\uFE0F";
    private readonly SpriteStore _sprites;
    private readonly Lazy<Dictionary<string, string>> _names;

    /// <summary>Takes a file whose lines contain a picture's name and its emoji.</summary>
    public InlinePictures(SpriteStore sprites, string emojiFile)
    {
        _sprites = sprites;
        _names = new Lazy<Dictionary<string, string>>(() => Read(emojiFile));
    }

    /// <summary>
    /// Returns the picture of that name, or null. Tags can come from other players, so names that could leave the assets folder are refused.
    /// </summary>
    public Sprite? Find(string name) => name.StartsWith('/') || name.Any(c => !char.IsAsciiLetterOrDigit(c) && c is not ('/' or '-' or '_')) ? null : _sprites.Find(name);

    /// <summary>Returns the picture of an emoji, or null for any other character.</summary>
    public Sprite? OfEmoji(ReadOnlySpan<char> letter)
    {
        // All emoji have higher code points, so most texts need no lookup.
        if (letter[0] < 0x2300 || letter[0] is >= '\u2E80' and < '\uD800' or >= '\uE000')
        {
            return null;
        }

        string plain = letter.ToString().Replace(Variant, "", StringComparison.Ordinal);
        var first = Rune.GetRuneAt(plain, 0);
        string? name = _names.Value.GetValueOrDefault(plain) ?? _names.Value.GetValueOrDefault(WithoutTones(plain))
            ?? _names.Value.GetValueOrDefault(first.ToString());
        bool isEmoji = name is not null || first.Value is >= 0x1F000 and < 0x1FB00 || letter.Contains(Variant, StringComparison.Ordinal);
        return isEmoji ? Find(name ?? Unknown) : null;
    }

    private static string WithoutTones(string letter)
    {
        var kept = new StringBuilder();
        foreach (var part in letter.EnumerateRunes())
        {
            if (part.Value is < 0x1F3FB or > 0x1F3FF)
            {
                kept.Append(part.ToString());
            }
        }

        return kept.ToString();
    }

    private static Dictionary<string, string> Read(string file)
    {
        var names = new Dictionary<string, string>();
        if (!File.Exists(file))
        {
            EngineApp.CurrentOrNull?.Log.Error($"The list of emoji '{file}' is missing");
            return names;
        }

        foreach (string line in File.ReadLines(file).Where(line => !line.StartsWith('#')))
        {
            string[] parts = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            foreach (string letter in parts.Skip(1))
            {
                names[letter] = parts[0];
            }
        }

        return names;
    }
}
