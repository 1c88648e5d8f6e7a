using System.Diagnostics.CodeAnalysis;

namespace Studio.Game;

/// <summary>Gathers words in a tree and makes a word graph of it. Sorted words go in fastest.</summary>
public class DawgBuilder<TPayload>(Node<TPayload> root)
{
    /// <summary>The nodes of the last word, one for each of its letters.</summary>
    private readonly List<Node<TPayload>> _lastPath = [];
    private string _lastKey = "";
    private bool _isBuilt;

    public DawgBuilder()
        : this(new Node<TPayload>())
    {
    }

    public Node<TPayload> Root => root;

    /// <summary>A builder that goes on from finished branches.</summary>
    public static DawgBuilder<TPayload> Merge(NodeChildren<TPayload> children) => new(new Node<TPayload>(children));

    /// <summary>Stores the payload of a word in place of its last one. All words come before the graph is built.</summary>
    public void Insert(IEnumerable<char> key, TPayload value)
    {
        // Branches are shared by then, and a letter more would come after other words too.
        if (_isBuilt)
        {
            throw new InvalidOperationException("The graph has been built already.");
        }

        if (key is string text)
        {
            InsertLastPath(text, value);
        }
        else
        {
            DoInsert(root, key, value);
        }
    }

    /// <summary>False when no such word is stored.</summary>
    public bool TryGetValue(IEnumerable<char> key, [MaybeNullWhen(false)] out TPayload value)
    {
        value = default;
        var node = root;
        foreach (char letter in key)
        {
            if (node.GetChild(letter) is not { } child)
            {
                return false;
            }

            node = child;
        }

        value = node.Payload;
        return node.HasPayload;
    }

    public Dawg<TPayload> BuildDawg(IEqualityComparer<TPayload?>? payloadComparer = null)
    {
        MergeEnds(payloadComparer);
        return new Dawg<TPayload>(new OldDawg<TPayload>(root));
    }

    /// <summary>The same words in the compact layout.</summary>
    public Dawg<TPayload> BuildYaleDawg()
    {
        var stream = new MemoryStream();
        BuildDawg().SaveAsYaleDawg(stream);
        stream.Position = 0;
        return Dawg<TPayload>.Load(stream);
    }

    protected void MergeEnds(IEqualityComparer<TPayload?>? payloadComparer)
    {
        _isBuilt = true;
        new LevelBuilder<TPayload>(payloadComparer).MergeEnds(root);
    }

    private static void DoInsert(Node<TPayload> node, IEnumerable<char> key, TPayload value)
    {
        foreach (char letter in key)
        {
            node = node.GetOrAddEdge(letter);
        }

        node.Payload = value;
    }

    private void InsertLastPath(string key, TPayload value)
    {
        int same = key.AsSpan().CommonPrefixLength(_lastKey);
        _lastPath.RemoveRange(same, _lastPath.Count - same);
        _lastKey = key;
        var node = same > 0 ? _lastPath[same - 1] : root;
        foreach (char letter in key.AsSpan(same))
        {
            node = node.GetOrAddEdge(letter);
            _lastPath.Add(node);
        }

        node.Payload = value;
    }
}
