/*
 * Walks the text once with a stack of open embeddings and isolates, whose top entry supplies the
 * level and override of the current character. Levels and classes are written in place, so Bidi
 * passes a copy of the classes and keeps the untouched ones for later steps. Marks that would nest
 * too deeply are only counted, so that their terminators can be matched without touching the
 * stack. BidiRuns then groups the characters by the levels set here.
 */
namespace Studio.Engine;

/// <summary>Applies explicit direction marks (X1 to X9).</summary>
internal static class BidiEmbeddings
{
    /// <summary>
    /// The resolver later raises a level by at most 2, from even levels, so the result peaks at 126
    /// and fits a byte.
    /// </summary>
    private const int Deepest = 125;

    /// <summary>Sets the levels, replaces the classes of overridden characters, and returns which characters the later rules ignore.</summary>
    public static bool[] Apply(BidiClass[] classes, int[] partners, byte[] levels, byte paragraph)
    {
        bool[] removed = new bool[classes.Length];
        var stack = new Stack<(byte Level, BidiClass Override, bool IsIsolate)>();
        // The paragraph's own entry is never popped, so Peek always finds one.
        stack.Push((paragraph, BidiClass.ON, false));
        // The first two counters hold openers that were not pushed, and the third counts the
        // isolates on the stack.
        int lostIsolates = 0;
        int lostEmbeddings = 0;
        int isolates = 0;
        for (int i = 0; i < classes.Length; i++)
        {
            var own = classes[i];
            if (own is BidiClass.LRE or BidiClass.RLE or BidiClass.LRO or BidiClass.RLO)
            {
                removed[i] = true;
                levels[i] = stack.Peek().Level;
                int next = Next(stack.Peek().Level, own is BidiClass.RLE or BidiClass.RLO);
                // After one lost opener the following ones are lost too, even if they would fit.
                // At level 124 an LRE needs 126 and fails. An RLE inside it would get 125, but
                // pushing it would let the wrong PDF pop it.
                if (next <= Deepest && lostIsolates == 0 && lostEmbeddings == 0)
                {
                    stack.Push(((byte)next, own switch { BidiClass.LRO => BidiClass.L, BidiClass.RLO => BidiClass.R, _ => BidiClass.ON }, false));
                }
                else if (lostIsolates == 0)
                {
                    lostEmbeddings++;
                }
            }
            else if (BidiClasses.OpensIsolate(own))
            {
                // Runs before the push, so the initiator keeps the level of the text around it.
                Mark(i);
                bool isRight = own == BidiClass.RLI || (own == BidiClass.FSI
                    && Bidi.FirstStrong(classes, partners, i + 1, partners[i] < 0 ? classes.Length : partners[i]) is BidiClass.R or BidiClass.AL);
                int next = Next(stack.Peek().Level, isRight);
                if (next <= Deepest && lostIsolates == 0 && lostEmbeddings == 0)
                {
                    isolates++;
                    stack.Push(((byte)next, BidiClass.ON, true));
                }
                else
                {
                    lostIsolates++;
                }
            }
            else if (own == BidiClass.PDI)
            {
                if (lostIsolates > 0)
                {
                    lostIsolates--;
                }
                else if (isolates > 0)
                {
                    // Closing an isolate also ends every embedding opened inside it, whether
                    // pushed or lost.
                    lostEmbeddings = 0;
                    while (!stack.Pop().IsIsolate)
                    {
                    }

                    isolates--;
                }

                // Runs after the pops, which gives the terminator the level of its initiator.
                // BidiRuns needs this to join the two sides.
                Mark(i);
            }
            else if (own == BidiClass.PDF)
            {
                removed[i] = true;
                // A PDF cannot close an isolate or anything outside it, and is ignored within a
                // lost isolate.
                if (lostIsolates == 0 && lostEmbeddings > 0)
                {
                    lostEmbeddings--;
                }
                else if (lostIsolates == 0 && !stack.Peek().IsIsolate && stack.Count > 1)
                {
                    stack.Pop();
                }
            }
            else if (own == BidiClass.BN)
            {
                removed[i] = true;
            }
            else if (own == BidiClass.B)
            {
                levels[i] = paragraph;
            }
            else
            {
                Mark(i);
            }
        }

        return removed;

        // ON in the stack means that no override applies and the class stays as it is.
        void Mark(int index)
        {
            var (level, forced, _) = stack.Peek();
            levels[index] = level;
            classes[index] = forced == BidiClass.ON ? classes[index] : forced;
        }
    }

    /// <summary>
    /// Gives the next higher odd or even level: from 0 to 1 or 2, from 1 to 3 or 2.
    /// </summary>
    private static int Next(int level, bool isRight) => isRight ? (level + 1) | 1 : (level + 2) & ~1;
}
