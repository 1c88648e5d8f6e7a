namespace Studio.Engine;

/// <summary>Finds the matching brackets of a run (BD16).</summary>
internal static class BidiBrackets
{
    private const int MostOpen = 63;
    private const string All = "()[]{}༺༻༼༽᚛᚜⁅⁆⁽⁾₍₎⌈⌉⌊⌋\u2329\u232A❨❩❪❫❬❭❮❯❰❱❲❳❴❵⟅⟆⟦⟧⟨⟩⟪⟫⟬⟭⟮⟯⦃⦄⦅⦆⦇⦈⦉⦊⦋⦌⦍⦐⦏⦎⦑⦒⦓⦔⦕⦖⦗⦘⧘⧙⧚⧛⧼⧽⸢⸣⸤⸥⸦⸧⸨⸩⹕⹖⹗⹘⹙⹚⹛⹜\u3008\u3009《》「」『』【】〔〕〖〗〘〙〚〛﹙﹚﹛﹜﹝﹞（）［］｛｝｟｠｢｣";

    /// <summary>Returns the pairs as indices in the run, in the order of their opening brackets.</summary>
    public static List<(int Open, int Close)> Pairs(ReadOnlySpan<char> text, int[] run, BidiClass[] types)
    {
        var pairs = new List<(int, int)>();
        var open = new Stack<(int Bracket, int Index)>();
        for (int i = 0; i < run.Length; i++)
        {
            int bracket = types[i] == BidiClass.ON ? All.IndexOf(text[run[i]]) : -1;
            if (bracket < 0)
            {
                continue;
            }

            // Unicode treats the two forms of angle brackets as equivalent.
            bracket = All[bracket] switch { '\u2329' => All.IndexOf('\u3008'), '\u232A' => All.IndexOf('\u3009'), _ => bracket };
            if (bracket % 2 == 0)
            {
                if (open.Count == MostOpen)
                {
                    return [];
                }

                open.Push((bracket, i));
            }
            else if (open.Any(other => other.Bracket == bracket - 1))
            {
                while (open.Pop() is var (other, index))
                {
                    if (other == bracket - 1)
                    {
                        pairs.Add((index, i));
                        break;
                    }
                }
            }
        }

        pairs.Sort();
        return pairs;
    }
}
