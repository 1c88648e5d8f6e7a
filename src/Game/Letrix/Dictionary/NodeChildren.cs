using System.Collections;

namespace Studio.Game;

/// <summary>
/// The children of a node by letter, in insertion order. They are in a plain array because most nodes have one or two, and the trie of a whole
/// language has millions of nodes.
/// </summary>
public sealed class NodeChildren<TPayload> : IEnumerable<(char Letter, Node<TPayload> Node)>
{
    private (char Letter, Node<TPayload> Node)[] _children = [];

    public int Count { get; private set; }

    public (char Letter, Node<TPayload> Node) this[int position] => _children[position];

    /// <summary>An existing letter keeps its position.</summary>
    public Node<TPayload> this[char letter]
    {
        set
        {
            int position = PositionOf(letter);
            if (position < 0)
            {
                position = Count++;
                if (position == _children.Length)
                {
                    Array.Resize(ref _children, Math.Max(1, position * 2));
                }
            }

            _children[position] = (letter, value);
        }
    }

    public Node<TPayload>? Find(char letter) => PositionOf(letter) is >= 0 and var position ? _children[position].Node : null;

    public IEnumerator<(char Letter, Node<TPayload> Node)> GetEnumerator()
    {
        for (int i = 0; i < Count; i++)
        {
            yield return _children[i];
        }
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Searches from the end, because that is where sorted words continue.</summary>
    private int PositionOf(char letter)
    {
        int position = Count - 1;
        while (position >= 0 && _children[position].Letter != letter)
        {
            position--;
        }

        return position;
    }
}
