using Studio.Engine;

namespace Studio.Game;

/// <summary>One place for several buttons, of which one at a time is there. Without one, the next in the row move up.</summary>
public sealed class HUDButtonLayout : Component
{
    /// <summary>The most important first.</summary>
    public List<BaseHUDButton> HudButtons = [];

    private readonly Pulse _looks = new(0.5);

    protected override void Update()
    {
        if (!_looks.Beats())
        {
            return;
        }

        var shown = BaseHUDButton.Choose(HudButtons.FindAll(button => button.CanShow()));
        SceneObject.GetOrAddComponent<LayoutItem>().IsIgnored = shown is null;
        foreach (var button in HudButtons)
        {
            if (button == shown)
            {
                button.Render();
            }
            else
            {
                button.Hide();
            }
        }
    }
}
