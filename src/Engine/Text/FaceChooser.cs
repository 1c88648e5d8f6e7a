using System.Runtime.InteropServices;
using System.Text;

namespace Studio.Engine;

/// <summary>
/// Chooses the font of each letter. Letters of one script share the first font that has all of them, so that no word mixes two fonts. Signs and
/// digits use the font of the letters beside them.
/// </summary>
internal static class FaceChooser
{
    /// <summary>Returns the font of each letter, by the index of its first character.</summary>
    public static FontFace[] Choose(string text, ReadOnlySpan<int> starts, Sprite?[] pictures, FaceChain chain)
    {
        var faces = new FontFace[starts.Length];
        var strong = new List<Rune>();
        for (int from = 0, to; from < starts.Length; from = to)
        {
            strong.Clear();
            var group = ScriptGroup.Common;
            for (to = from; to < starts.Length; to++)
            {
                var letter = Rune.GetRuneAt(text, starts[to]);
                var own = Scripts.Of(letter);
                if (own == ScriptGroup.Common)
                {
                    continue;
                }

                if (group != ScriptGroup.Common && own != group)
                {
                    break;
                }

                group = own;
                foreach (var part in text.AsSpan(starts[to], End(text, starts, to) - starts[to]).EnumerateRunes())
                {
                    if (!Scripts.IsInvisible(part) && !strong.Contains(part))
                    {
                        strong.Add(part);
                    }
                }
            }

            var shared = chain.For(CollectionsMarshal.AsSpan(strong));
            for (int i = from; i < to; i++)
            {
                faces[i] = pictures[i] is not null ? shared ?? chain.First : FaceOf(text.AsSpan(starts[i], End(text, starts, i) - starts[i]), shared, chain);
            }
        }

        return faces;
    }

    private static int End(string text, ReadOnlySpan<int> starts, int index) => index + 1 < starts.Length ? starts[index + 1] : text.Length;

    private static FontFace FaceOf(ReadOnlySpan<char> cluster, FontFace? shared, FaceChain chain)
    {
        Span<Rune> letters = stackalloc Rune[8];
        int count = 0;
        foreach (var letter in cluster.EnumerateRunes())
        {
            if (count < letters.Length && !Scripts.IsInvisible(letter) && letter.Value is not ('\n' or ' ' or Markup.PictureMark))
            {
                letters[count++] = letter;
            }
        }

        letters = letters[..count];
        return shared is not null && shared.HasAll(letters) ? shared : chain.For(letters) ?? shared ?? chain.First;
    }
}
