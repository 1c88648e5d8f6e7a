using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A word that bursts into the middle of the screen and goes by itself.</summary>
public sealed class OverlayText : Component, IPassingOverlay
{
    private const float Seconds = 1.1f;

    public RectTransform Burst = null!;
    public TextLabel Label = null!;

    /// <summary>League cups that come with it.</summary>
    public Chip Cups = null!;

    public bool IsShown => SceneObject.ActiveSelf;

    /// <summary>Ends when the word has gone.</summary>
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
