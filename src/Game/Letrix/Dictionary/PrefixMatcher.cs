using System.Text;

namespace Studio.Game;

/// <summary>Lists the words below a node. Single use. The string builder starts with the letters that lead to the node.</summary>
public sealed class PrefixMatcher<TPayload>(StringBuilder sb)
{
    public IEnumerable<(string Word, TPayload Payload)> MatchPrefix(Node<TPayload> node)
    {
        if (node.HasPayload)
        {
            yield return (sb.ToString(), node.Payload);
        }

        foreach (var (letter, child) in node.Children)
        {
            sb.Append(letter);
            foreach (var match in MatchPrefix(child))
            {
                yield return match;
            }

            sb.Length--;
        }
    }
}
