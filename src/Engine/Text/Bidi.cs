namespace Studio.Engine;

/// <summary>
/// Implements the Unicode bidirectional algorithm (UAX #9). Comments refer to its rules. Each character gets a level: even levels run from left to
/// right, odd ones from right to left.
/// </summary>
internal static class Bidi
{
    /// <summary>Returns the level of each character of a paragraph, and the paragraph's own direction.</summary>
    public static byte[] Levels(ReadOnlySpan<char> text, TextDirection direction, out bool isRightToLeft)
    {
        isRightToLeft = direction == TextDirection.RightToLeft;
        var levels = new byte[text.Length];
        if (!isRightToLeft && !BidiClasses.MayRunLeft(text))
        {
            return levels;
        }

        var classes = Classes(text);
        int[] partners = Isolates(classes);
        if (direction == TextDirection.Auto)
        {
            isRightToLeft = FirstStrong(classes, partners, 0, classes.Length) is BidiClass.R or BidiClass.AL;
        }

        byte paragraph = (byte)(isRightToLeft ? 1 : 0);
        var resolved = (BidiClass[])classes.Clone();
        bool[] removed = BidiEmbeddings.Apply(resolved, partners, levels, paragraph);
        foreach (var (run, start, end) in BidiRuns.Of(classes, partners, levels, removed, paragraph))
        {
            new BidiResolver(text, resolved, run, levels[run[0]], start, end).Resolve(classes, levels);
        }

        Finish(classes, levels, removed, paragraph);
        return levels;
    }

    /// <summary>Reorders the pieces of a line from reading order to visual order (L2).</summary>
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

    /// <summary>Returns the first strong character of a range, skipping isolates (P2).</summary>
    internal static BidiClass FirstStrong(BidiClass[] classes, int[] partners, int from, int to)
    {
        for (int i = from; i < to; i++)
        {
            if (BidiClasses.IsStrong(classes[i]))
            {
                return classes[i];
            }

            if (BidiClasses.OpensIsolate(classes[i]))
            {
                i = partners[i] < 0 ? to : partners[i];
            }
        }

        return BidiClass.ON;
    }

    private static BidiClass[] Classes(ReadOnlySpan<char> text)
    {
        var classes = new BidiClass[text.Length];
        int i = 0;
        foreach (var letter in text.EnumerateRunes())
        {
            var own = BidiClasses.Of(letter);
            classes[i++] = own;
            if (letter.Utf16SequenceLength == 2)
            {
                // The second half of a surrogate pair is treated like the first.
                classes[i++] = own is BidiClass.NSM or BidiClass.BN ? own : BidiClass.NSM;
            }
        }

        return classes;
    }

    /// <summary>Maps each isolate initiator to its matching terminator and vice versa. All other characters get -1 (BD9).</summary>
    private static int[] Isolates(BidiClass[] classes)
    {
        int[] partners = new int[classes.Length];
        Array.Fill(partners, -1);
        var open = new Stack<int>();
        for (int i = 0; i < classes.Length; i++)
        {
            if (BidiClasses.OpensIsolate(classes[i]))
            {
                open.Push(i);
            }
            else if (classes[i] == BidiClass.PDI && open.TryPop(out int start))
            {
                partners[start] = i;
                partners[i] = start;
            }
        }

        return partners;
    }

    /// <summary>Gives invisible characters the preceding level, and trailing spaces the paragraph's (L1).</summary>
    private static void Finish(BidiClass[] classes, byte[] levels, bool[] removed, byte paragraph)
    {
        for (int i = 0; i < levels.Length; i++)
        {
            if (removed[i])
            {
                levels[i] = i == 0 ? paragraph : levels[i - 1];
            }
        }

        bool isEnd = true;
        for (int i = levels.Length - 1; i >= 0; i--)
        {
            bool isBreak = classes[i] is BidiClass.B or BidiClass.S;
            isEnd = isBreak || (isEnd && (removed[i] || classes[i] == BidiClass.WS || classes[i] >= BidiClass.LRI));
            if (isEnd)
            {
                levels[i] = paragraph;
            }
        }
    }
}
