using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the held key above the finger: its letter, or the letters that it offers.</summary>
public sealed class LetrixKeyboardHover : Component
{
    /// <summary>How far from a letter the finger still chooses it.</summary>
    private const float Reach = 190;

    public LetrixHoverKey MainKey = null!;
    public SceneObject KeyLayoutGroup = null!;

    private readonly List<LetrixHoverKey> _hoverKeys = [];

    private IEnumerable<LetrixHoverKey> Shown => _hoverKeys.Where(key => key.SceneObject.ActiveSelf);

    public void SetVisible(bool visible) => SceneObject.SetActive(visible);

    public void SetSingleLetterMode(string letter) => SetMultiLetterMode([letter], letter);

    /// <param name="letters">What the key offers.</param>
    /// <param name="chosen">The letter that a plain tap types.</param>
    public void SetMultiLetterMode(IReadOnlyList<string> letters, string chosen)
    {
        MainKey.SceneObject.SetActive(false);
        while (_hoverKeys.Count < letters.Count)
        {
            _hoverKeys.Add(MainKey.SceneObject.Clone(KeyLayoutGroup).GetComponent<LetrixHoverKey>()!);
        }

        for (int i = 0; i < _hoverKeys.Count; i++)
        {
            _hoverKeys[i].SceneObject.SetActive(i < letters.Count);
            if (i < letters.Count)
            {
                _hoverKeys[i].SetLetter(letters[i]);
            }
        }

        Choose(letters.Count > 1 ? chosen : "");
    }

    /// <summary>Stands above a key, but never over the sides of the keyboard.</summary>
    public void PlaceOnKey(LetrixKeyboardButton key)
    {
        var parent = SceneObject.Parent!.Transform;
        var corners = key.Transform.WorldCorners();
        var top = parent.WorldToLocal(new Vector2(corners[0].X + corners[2].X, 2 * MathF.Max(corners[0].Y, corners[2].Y)) / 2);
        float room = MathF.Max(0, (parent.Width - Transform.Width) / 2);
        Transform.LocalPosition = new Vector3(Math.Clamp(top.X, -room, room), top.Y + Transform.Height / 2 + 14, 0);
    }

    /// <summary>Chooses the letter nearest to the finger, and gives it; nothing when the finger is far away.</summary>
    public string HighlightMultiLetter(Vector2 place)
    {
        var nearest = Shown.MinBy(Distance);
        string letter = nearest is not null && Distance(nearest) < Reach ? nearest.Letter : "";
        Choose(letter);
        return letter;

        float Distance(LetrixHoverKey key) => Vector2.Distance(new Vector2(key.Transform.Position.X, key.Transform.Position.Y), place);
    }

    private void Choose(string letter)
    {
        foreach (var key in Shown)
        {
            key.SetSelected(key.Letter == letter);
        }
    }
}
