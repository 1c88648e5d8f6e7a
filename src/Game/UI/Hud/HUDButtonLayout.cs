using Studio.Engine;

namespace Studio.Game;

/// <summary>A place that several buttons share. Only one is shown at a time. If none is, the place takes up no space in its row.</summary>
public sealed class HUDButtonLayout : Component
{
    /// <summary>The buttons that share the place.</summary>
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
