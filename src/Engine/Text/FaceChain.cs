using System.Text;
using SkiaSharp;

namespace Studio.Engine;

/// <summary>A face and those that stand in for it, in order; each is read when the ones before it lack a letter.</summary>
internal sealed class FaceChain(FontLibrary fonts, string[] names)
{
    private static readonly FontFace Blank = new("", SKTypeface.Default, null);
    private FontFace? _first;

    /// <summary>The face that is there when no letter says otherwise.</summary>
    public FontFace First => _first ??= Faces().FirstOrDefault() ?? Blank;

    /// <summary>The first face that holds all these letters, or null.</summary>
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
