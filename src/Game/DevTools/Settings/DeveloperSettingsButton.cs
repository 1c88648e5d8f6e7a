using SkiaSharp;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A button of the developer settings. Ignores taps while its action is still running.</summary>
public sealed class DeveloperSettingsButton : Component
{
    /// <summary>The brightness of the button's edge compared to its face.</summary>
    private const float EdgeLight = 0.65f;

    private static readonly Logger _log = Logger.For<DeveloperSettingsButton>();

    public TextLabel Label = null!;

    private Func<Task>? _callback;

    public Panel ButtonBackground => field ??= GetComponent<Panel>()!;

    public void Init(string name, SKColor color, Func<Task> callback)
    {
        Label.Text = name;
        ButtonBackground.Style = new()
        {
            Radius = ButtonBackground.Style.Radius,
            Depth = ButtonBackground.Style.Depth,
            Face = [color],
            Edge = new((byte)(color.Red * EdgeLight), (byte)(color.Green * EdgeLight), (byte)(color.Blue * EdgeLight)),
        };
        _callback = callback;
    }

    private Task OnTap()
    {
        _log.Info("Tapped on button " + Label.Text);
        return _callback?.Invoke() ?? Task.CompletedTask;
    }
}
