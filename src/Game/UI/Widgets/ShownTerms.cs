namespace Studio.Game;

/// <summary>
/// Ensures that a tap on a button does exactly what the button says, such as its price or reward. If the terms have changed since the button was
/// drawn, the tap only redraws the button.
/// </summary>
/// <param name="find">Returns the current terms.</param>
/// <param name="draw">Shows the terms on the button.</param>
public sealed class ShownTerms<T>(Func<T> find, Action<T> draw)
{
    private T? _shown;

    public void Draw() => draw(_shown = find());

    /// <summary>Returns true if the player has seen the current <paramref name="terms"/>. Otherwise redraws the button.</summary>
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
