namespace Studio.Engine;

/// <summary>Finds which way each letter of a paragraph runs.</summary>
internal static class Bidi
{
    public static byte[] Levels(ReadOnlySpan<char> text, TextDirection direction, out bool isRightToLeft)
    {
        isRightToLeft = direction == TextDirection.RightToLeft;
        return new byte[text.Length];
    }

    /// <summary>Puts the pieces of a line from reading order into the order from left to right.</summary>
    public static void Reorder(Span<TextPiece> pieces)
    {
        int highest = 0;
        foreach (var piece in pieces)
        {
            highest = Math.Max(highest, piece.Level);
        }

        for (int level = highest; level > 0; level--)
        {
            for (int from = 0, to; from < pieces.Length; from = to + 1)
            {
                for (to = from; to < pieces.Length && pieces[to].Level >= level; to++)
                {
                }

                pieces[from..to].Reverse();
            }
        }
    }
}
