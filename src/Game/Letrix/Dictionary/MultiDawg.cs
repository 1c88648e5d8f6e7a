using System.Text;

namespace Studio.Game;

/// <summary>
/// A word graph with a list of payloads for each word. Each row of the payload array has the payloads at one position of these lists.
/// </summary>
public sealed class MultiDawg<TPayload>(YaleGraph yaleGraph, TPayload[][] payloads)
{
    public IEnumerable<TPayload> this[IEnumerable<char> key] => GetPayloads(yaleGraph.Find(key.AsString()));

    public int MaxPayloads => payloads.Length;

    public int GetNodeCount() => yaleGraph.NodeCount;

    public IEnumerable<(string Word, IEnumerable<TPayload> Payloads)> MatchPrefix(IEnumerable<char> prefix)
    {
        string text = prefix.AsString();
        var sb = new StringBuilder(text);
        foreach (int node in yaleGraph.MatchPrefix(sb, yaleGraph.Find(text)))
        {
            if (HasPayload(node))
            {
                yield return (sb.ToString(), GetPayloads(node));
            }
        }
    }

    /// <summary>
    /// Returns all prefixes of stored words that have one of the given letters at each position. Prefixes that aren't words have no payloads.
    /// </summary>
    public IEnumerable<(string Word, IEnumerable<TPayload> Payloads)> MatchTree(IEnumerable<IEnumerable<char>> tree) =>
        yaleGraph.MatchTree(tree).Select(match => (match.Word, GetPayloads(match.Node)));

    /// <summary>Returns the payloads of the longest stored phrase at the start of the words, and the number of words in that phrase.</summary>
    public IEnumerable<TPayload> MultiwordFind(IEnumerable<IEnumerable<char>> words, char separator, out int wordCount)
    {
        wordCount = 0;
        int taken = 0;
        int best = -1;
        int node = yaleGraph.RootNodeIndex;
        if (node < 0)
        {
            return [];
        }

        foreach (var word in words)
        {
            node = yaleGraph.Find(word.AsString(), node);
            if (node < 0)
            {
                break;
            }

            taken++;
            if (HasPayload(node))
            {
                (best, wordCount) = (node, taken);
            }

            node = yaleGraph.Find([separator], node);
            if (node < 0)
            {
                break;
            }
        }

        return GetPayloads(best);
    }

    private bool HasPayload(int node) => payloads.Length > 0 && node < payloads[0].Length;

    private IEnumerable<TPayload> GetPayloads(int node) =>
        node < 0 ? [] : payloads.TakeWhile(row => node < row.Length).Select(row => row[node]);
}
