using Studio.Engine;

namespace Studio.Game;

/// <summary>One place for several buttons: the first that can show is there. Without one, the next in the row move up.</summary>
public sealed class HUDButtonLayout : Component
{
    /// <summary>The most important first.</summary>
    public List<BaseHUDButton> HudButtons = [];

    /// <summary>Seconds between two looks at them.</summary>
    public float TickRate = 0.5f;

    private double _lastTick;

    public void Render()
    {
        _lastTick = App.Clock.RealTime;
        var shown = HudButtons.Find(button => button.CanShow());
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

    protected override void Start() => Render();

    protected override void Update()
    {
        if (App.Clock.RealTime > _lastTick + TickRate)
        {
            Render();
        }
    }
}
