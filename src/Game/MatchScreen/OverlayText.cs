using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A text that pops up in the middle of the screen and disappears automatically.</summary>
public sealed class OverlayText : Component, IPassingOverlay
{
    private const float Seconds = 1.1f;

    public RectTransform Burst = null!;
    public TextLabel Label = null!;

    /// <summary>The number of league cups that the player gets along with the text.</summary>
    public Chip Cups = null!;

    public bool IsShown => SceneObject.ActiveSelf;

    /// <summary>Completes when the text has disappeared.</summary>
    public async Task Play(string text, int cups = 0)
    {
        Label.Text = text;
        Cups.SceneObject.SetActive(cups > 0);
        Cups.Text = $"+{StringUtils.FormatNumber(cups)}";
        SceneObject.SetActive(false);
        SceneObject.SetActive(true);
        ServiceLocator.Sound.PlayClip("FeedbackOverlay");
        var group = SceneObject.GetOrAddComponent<CanvasGroup>();
        group.BlocksTouches = false;
        group.Alpha = 1;
        Burst.KillTweens();
        Burst.LocalScale = new Vector3(0.3f);
        Burst.ScaleTo(1, 0.35f).Ease(Ease.OutBack);
        group.FadeTo(0, 0.25f).Delay(Seconds - 0.25f);
        await App.Waits.Seconds(Seconds);
        this.Live()?.SceneObject.SetActive(false);
    }
}
