using Studio.Engine;

namespace Studio.Game;

/// <summary>The text of every screen and dialog. Touches pass through it unless it is told to catch them.</summary>
[LayoutName("Text")]
public class TextLabel : Label
{
    /// <summary>Lets the label keep the touches that it was set to catch.</summary>
    public bool SkipRaycastDisable;

    /// <summary>Starts the movement of a text that has one; a plain label has none.</summary>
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
