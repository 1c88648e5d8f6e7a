using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// The bubble above a held key. It shows the enlarged letter, or the letters to choose from, with the key's own right above the finger.
/// </summary>
public sealed class LetrixKeyboardHover : Component
{
    private const int MostInOneRow = 4;

    /// <summary>The bubble, with its pivot at the lower edge.</summary>
    public RectTransform Container = null!;
    public RectTransform Notch = null!;
    public LetrixHoverKey MainKey = null!;

    public Vector2 CellSize = new(112, 124);
    public float Padding = 14;

    /// <summary>The distance of the bubble from the centre of the key.</summary>
    public float Lift = 84;

    /// <summary>At a greater distance, the finger selects none of the letters.</summary>
    public float OutOfRangeThreshold = 230;

    private readonly List<LetrixHoverKey> _hoverKeys = [];
    private int _rows = 1;
    private int _cols = 1;

    private IEnumerable<LetrixHoverKey> Shown => _hoverKeys.Where(key => key.SceneObject.ActiveSelf);

    public void SetVisible(bool visible) => SceneObject.SetActive(visible);

    public void SetSingleLetterMode(string letter)
    {
        _hoverKeys.SafeSetActive(false);
        MainKey.SafeSetActive(true);
        MainKey.SetLetter(letter);
        (_rows, _cols) = (1, 1);
    }

    public void SetMultiLetterMode(IReadOnlyList<string> letters, IReadOnlyDictionary<string, LetrixLetterState> states)
    {
        MainKey.SafeSetActive(false);
        while (_hoverKeys.Count < letters.Count)
        {
            _hoverKeys.Add(MainKey.SceneObject.Clone(Container.SceneObject).GetComponent<LetrixHoverKey>()!);
        }

        _hoverKeys.ShowEach(letters, (key, letter) =>
        {
            key.SetLetter(letter);
            key.SetLetterState(states.GetValueOrDefault(letter, LetrixLetterState.Default));
        });

        _rows = letters.Count > MostInOneRow ? 2 : 1;
        _cols = (letters.Count + _rows - 1) / _rows;
    }

    /// <summary>Places the first letter above the key. The others follow towards the centre of the screen.</summary>
    public void PlaceOnKey(LetrixKeyboardButton key)
    {
        var place = key.Transform.Position;
        int way = place.X > 0 ? -1 : 1;
        Container.SetSize(CellSize * new Vector2(_cols, _rows) + new Vector2(2 * Padding));
        Container.Position = place + new Vector3(way * (_cols - 1) * CellSize.X / 2, Lift, 0);
        Notch.Position = place + new Vector3(0, Lift, 0);
        int i = 0;
        foreach (var letter in Shown)
        {
            // The first row is at the bottom.
            float x = way * (i % _cols - (_cols - 1) / 2f) * CellSize.X;
            letter.Transform.AnchoredPosition = new Vector2(x, Padding + (i / _cols + 0.5f) * CellSize.Y);
            i++;
        }
    }

    /// <summary>Highlights the letter that would be typed.</summary>
    public void Highlight(string letter)
    {
        foreach (var key in Shown)
        {
            key.SetSelected(key.Letter == letter);
        }
    }

    /// <summary>Highlights the letter nearest to the finger and returns it. Empty if the finger is too far away.</summary>
    public string HighlightMultiLetter(Vector2 finger)
    {
        // While the finger is on the key itself, it selects from the lowest row.
        float lowest = Shown.Min(key => key.Transform.Position.Y);
        var meant = finger with { Y = MathF.Max(finger.Y, lowest) };
        var nearest = Shown.MinBy(key => Distance(key, meant))!;
        string letter = Distance(nearest, finger) < OutOfRangeThreshold ? nearest.Letter : "";
        Highlight(letter);
        return letter;
    }

    private static float Distance(LetrixHoverKey key, Vector2 place) =>
        Vector2.Distance(new Vector2(key.Transform.Position.X, key.Transform.Position.Y), place);
}
