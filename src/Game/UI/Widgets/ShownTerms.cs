namespace Studio.Game;

/// <summary>
/// What a button says that a tap takes or gives. A tap books just that. Where it no longer holds, because the world has changed since it was drawn,
/// the button is drawn anew, and nothing else happens.
/// </summary>
/// <param name="find">Finds what holds now.</param>
/// <param name="draw">Shows it on the button.</param>
public sealed class ShownTerms<T>(Func<T> find, Action<T> draw)
{
    private T? _shown;

    public void Draw() => draw(_shown = find());

    /// <summary>True when what the player has read still holds; it is then <paramref name="terms"/>.</summary>
    public bool Hold(out T terms)
    {
        terms = find();
        bool isSame = EqualityComparer<T>.Default.Equals(terms, _shown);
        if (!isSame)
        {
            Draw();
        }

        return isSame;
    }
}
