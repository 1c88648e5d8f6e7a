using Studio.Engine;

namespace Studio.Game;

/// <summary>A letter in the bubble above a held key.</summary>
public sealed class LetrixHoverKey : LetrixLetterKey
{
    private const float SelectedScale = 1.16f;

    /// <summary>Highlights the letter that would be typed now.</summary>
    public SceneObject Selection = null!;

    public void SetSelected(bool selected)
    {
        Selection.SetActive(selected);
        Transform.SafeSetScale(selected ? SelectedScale : 1);
    }
}
