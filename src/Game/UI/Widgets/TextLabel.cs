using Studio.Engine;

namespace Studio.Game;

/// <summary>The label of all screens and dialogs. It doesn't receive touches unless <see cref="SkipRaycastDisable"/> is set.</summary>
[LayoutName("Text")]
public class TextLabel : Label
{
    /// <summary>Keeps the label's own touch setting.</summary>
    public bool SkipRaycastDisable;

    /// <summary>Starts the text's animation, if it has one.</summary>
    public virtual void TriggerAnimIfRelevant() { }

    protected override void Start()
    {
        if (!SkipRaycastDisable)
        {
            IsTouchable = false;
        }

        if (Key.Length > 0 && TextLabelLocalizer.Find(this, Key) is { } text)
        {
            Text = text;
        }
    }
}
