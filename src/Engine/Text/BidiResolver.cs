/*
 * Works on one sequence from BidiRuns at a time, first narrowing each class down to L, R, EN or AN
 * and then turning that into a level. The steps share one array of types that each rewrites for
 * the next, so their order is fixed. The caller's levels change only at the very end. The
 * directions at both edges stand in for neighbours that the sequence does not have.
 */
namespace Studio.Engine;

/// <summary>Resolves the direction of digits, signs and spaces in one run from the letters around them (W1 to I2).</summary>
internal readonly ref struct BidiResolver
{
    private readonly ReadOnlySpan<char> _text;
    private readonly int[] _run;
    /// <summary>
    /// Parallel to _run: _types[i] belongs to the character at _run[i]. It is a copy, so the steps
    /// leave the caller's classes alone.
    /// </summary>
    private readonly BidiClass[] _types;
    private readonly BidiClass _start;
    private readonly BidiClass _end;
    private readonly byte _level;

    /// <summary>Takes the classes of the text's characters, and the indices of those in the run.</summary>
    public BidiResolver(ReadOnlySpan<char> text, BidiClass[] classes, int[] run, byte level, BidiClass start, BidiClass end)
    {
        _text = text;
        _run = run;
        _types = [.. run.Select(index => classes[index])];
        _level = level;
        _start = start;
        _end = end;
    }

    private BidiClass Side => (_level & 1) == 1 ? BidiClass.R : BidiClass.L;

    /// <summary>Raises the levels of characters that run against the run's own direction.</summary>
    public void Resolve(BidiClass[] original, byte[] levels)
    {
        SettleMarksAndDigits();
        SettleSeparators();
        SettleEnds();
        SettleBrackets(original);
        SettleSpaces();
        for (int i = 0; i < _run.Length; i++)
        {
            // At level 0, R goes to 1 and digits go to 2. At level 1, L and digits go to 2.
            // Numbers thus stay left to right within right-to-left text.
            levels[_run[i]] += (byte)((_level & 1, _types[i]) switch
            {
                (0, BidiClass.R) => 1,
                (0, BidiClass.AN or BidiClass.EN) => 2,
                (1, BidiClass.L or BidiClass.AN or BidiClass.EN) => 1,
                _ => 0,
            });
        }
    }

    /// <summary>W1 to W3.</summary>
    private void SettleMarksAndDigits()
    {
        var before = _start;
        var strong = _start;
        for (int i = 0; i < _types.Length; i++)
        {
            if (_types[i] == BidiClass.NSM)
            {
                // Relies on the enum's order, in which the isolates and PDI come last. A mark
                // after one of them has no letter to join.
                _types[i] = before >= BidiClass.LRI ? BidiClass.ON : before;
            }

            before = _types[i];
            strong = BidiClasses.IsStrong(before) ? before : strong;
            // The variable before remains EN here, so a mark that follows the digit first becomes
            // EN and then AN by the same test.
            if (before == BidiClass.EN && strong == BidiClass.AL)
            {
                _types[i] = BidiClass.AN;
            }
        }

        // Has to wait for the end of the loop, which tells AL from R to decide about digits.
        _types.AsSpan().Replace(BidiClass.AL, BidiClass.R);
    }

    /// <summary>W4.</summary>
    private void SettleSeparators()
    {
        for (int i = 1; i < _types.Length - 1; i++)
        {
            var before = _types[i - 1];
            // Only a single separator between equal digits joins them: "1,2" becomes three EN,
            // while "1,,2" keeps both commas. Between Arabic digits only CS counts, not ES.
            bool isBetween = before == _types[i + 1] && (before == BidiClass.EN || (before == BidiClass.AN && _types[i] == BidiClass.CS));
            if (isBetween && _types[i] is BidiClass.ES or BidiClass.CS)
            {
                _types[i] = before;
            }
        }
    }

    /// <summary>W5 to W7.</summary>
    private void SettleEnds()
    {
        for (int from = 0, to; from < _types.Length; from = to)
        {
            to = from + 1;
            if (_types[from] == BidiClass.ET)
            {
                to = EndOf(from, static type => type == BidiClass.ET);
                // One European digit on either side claims the whole row, so in "$10%" both signs
                // become EN.
                bool isByDigit = (from > 0 && _types[from - 1] == BidiClass.EN) || (to < _types.Length && _types[to] == BidiClass.EN);
                _types.AsSpan(from..to).Fill(isByDigit ? BidiClass.EN : BidiClass.ON);
            }
        }

        // Comes after the number ends, which still need to see EN. Digits that follow L become L
        // and so are not raised at an even level.
        var strong = _start;
        for (int i = 0; i < _types.Length; i++)
        {
            strong = BidiClasses.IsStrong(_types[i]) ? _types[i] : strong;
            _types[i] = _types[i] switch
            {
                BidiClass.ES or BidiClass.CS => BidiClass.ON,
                BidiClass.EN when strong == BidiClass.L => BidiClass.L,
                _ => _types[i],
            };
        }
    }

    /// <summary>N0: both brackets of a pair take the direction of their content, or of the text before them.</summary>
    private void SettleBrackets(BidiClass[] original)
    {
        // Outer pairs come before the inner ones, whose search for earlier text then sees the
        // direction just given to the outer bracket.
        foreach (var (open, close) in BidiBrackets.Pairs(_text, _run, _types))
        {
            bool holdsOther = false;
            var side = BidiClass.ON;
            for (int i = open + 1; i < close && side == BidiClass.ON; i++)
            {
                var strong = Strong(_types[i]);
                side = strong == Side ? Side : side;
                holdsOther |= strong != BidiClass.ON && strong != Side;
            }

            // With only opposite content, the text before decides. In a left-to-right run, R ( R )
            // gives R brackets, but L ( R ) gives L. A pair without strong content is left to
            // SettleSpaces.
            if (side == BidiClass.ON && holdsOther)
            {
                var before = _start;
                for (int i = 0; i < open; i++)
                {
                    before = Strong(_types[i]) is var strong and not BidiClass.ON ? strong : before;
                }

                side = before;
            }

            if (side != BidiClass.ON)
            {
                SetWithMarks(open, side, original);
                SetWithMarks(close, side, original);
            }
        }
    }

    private void SetWithMarks(int index, BidiClass side, BidiClass[] original)
    {
        _types[index] = side;
        // Marks after a bracket had become ON with it and must follow its new direction. Only the
        // original classes still show which characters were marks.
        for (int i = index + 1; i < _types.Length && original[_run[i]] == BidiClass.NSM; i++)
        {
            _types[i] = side;
        }
    }

    /// <summary>N1 and N2.</summary>
    private void SettleSpaces()
    {
        for (int from = 0, to; from < _types.Length; from = to)
        {
            to = from + 1;
            if (Strong(_types[from]) == BidiClass.ON)
            {
                to = EndOf(from, static type => Strong(type) == BidiClass.ON);
                var before = from == 0 ? _start : Strong(_types[from - 1]);
                var behind = to == _types.Length ? _end : Strong(_types[to]);
                // Neutrals between equal directions join them, and otherwise take the run's own.
                // At level 0 a space between R and a digit becomes R, and one between L and R
                // becomes L.
                _types.AsSpan(from..to).Fill(before == behind ? before : Side);
            }
        }
    }

    private int EndOf(int from, Func<BidiClass, bool> belongs)
    {
        int to = from;
        while (to < _types.Length && belongs(_types[to]))
        {
            to++;
        }

        return to;
    }

    /// <summary>The direction that a character gives its neighbours. Remaining digits count as right to left.</summary>
    private static BidiClass Strong(BidiClass type) => type switch
    {
        BidiClass.L => BidiClass.L,
        BidiClass.R or BidiClass.EN or BidiClass.AN => BidiClass.R,
        _ => BidiClass.ON,
    };
}
