using System.Diagnostics.CodeAnalysis;

namespace Studio.Game;

/// <summary>Collects words in a trie and builds a word graph from it. Insertion is fastest in alphabetical order.</summary>
public class DawgBuilder<TPayload>(Node<TPayload> root)
{
    /// <summary>The nodes of the last inserted word, one for each letter.</summary>
    private readonly List<Node<TPayload>> _lastPath = [];
    private string _lastKey = "";
    private bool _isBuilt;

    public DawgBuilder()
        : this(new Node<TPayload>())
    {
    }

    public Node<TPayload> Root => root;

    /// <summary>Creates a builder that continues with finished subtrees.</summary>
    public static DawgBuilder<TPayload> Merge(NodeChildren<TPayload> children) => new(new Node<TPayload>(children));

    /// <summary>Sets the payload of a word, replacing a previous one. Can't be called once the graph has been built.</summary>
    public void Insert(IEnumerable<char> key, TPayload value)
    {
        // Subtrees are shared after the build, so another letter would be appended to other words, too.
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

    /// <summary>Returns false if the word isn't stored.</summary>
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

    /// <summary>Builds a graph with the same words in the compact format.</summary>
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
