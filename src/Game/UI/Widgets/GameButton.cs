using Studio.Engine;

namespace Studio.Game;

/// <summary>The button of all screens and dialogs. It plays a click, vibrates the device slightly, and notifies tutorials.</summary>
[LayoutName("Button")]
public class GameButton : Button
{
    public const string ClickSound = "ButtonClick";

    public bool PlayClickSound = true;
    public bool PlayClickHaptic = true;
    public HapticsExpression HapticsExpression = HapticsExpression.ImpactLight;

    public GameButton() => Sound = ClickSound;

    /// <summary>The name that tutorials use to wait for this button.</summary>
    public string EventButtonID { get => EventId; set => EventId = value; }

    protected override void OnClick()
    {
        if (GameApp.CurrentOrNull is null)
        {
            base.OnClick();
            return;
        }

        if (PlayClickSound)
        {
            ServiceLocator.Sound.PlayClip(Sound, 0);
        }

        if (PlayClickHaptic)
        {
            ServiceLocator.Haptics.PlayExpression(HapticsExpression);
        }

        if (EventButtonID.Length > 0)
        {
            ButtonClickedViewEvent.Raise(EventButtonID);
        }
    }
}
