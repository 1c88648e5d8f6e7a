using System.Text;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>A font and its fallbacks. Each is read only when the ones before it lack a character.</summary>
internal sealed class FaceChain(FontLibrary fonts, string[] names)
{
    private static readonly FontFace Blank = new("", SKTypeface.Default, null);
    private FontFace? _first;

    /// <summary>The default font for characters that need no other.</summary>
    public FontFace First => _first ??= Faces().FirstOrDefault() ?? Blank;

    /// <summary>Returns the first font that has all these characters, or null.</summary>
    public FontFace? For(ReadOnlySpan<Rune> letters)
    {
        if (First.HasAll(letters))
        {
            return First;
        }

        foreach (string name in names)
        {
            if (fonts.Find(name) is { } face && face != _first && face.HasAll(letters))
            {
                return face;
            }
        }

        return null;
    }

    private IEnumerable<FontFace> Faces() => names.Select(fonts.Find).OfType<FontFace>();
}
