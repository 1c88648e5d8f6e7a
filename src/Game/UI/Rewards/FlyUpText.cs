/*
 * Takes one banner from its content to its own destruction. Begin waits for the icon and formats
 * the amount, BeginGeneric passes its text on, and both end in Show, which plays ShowIntroSplash.
 * The banner can vanish during a wait, so its existence is checked again after each.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>A banner with a reward or a short text. It rises to the middle of the screen, then flies off upwards.</summary>
public sealed partial class FlyUpText : Component, IPassingOverlay
{
    /// <summary>Seconds that the banner stays in the middle.</summary>
    private const float HoldSeconds = 0.5f;

    private const float Below = -1000;
    private const float Above = 2000;

    public CanvasGroup CurrencyDisplayGroup = null!;
    public TextLabel CurrencyAmount = null!;
    public RectTransform? IconContainer;

    public async Task Begin(EntityTemplate resource, int amount)
    {
        if (IconContainer is { } icon)
        {
            await ServiceLocator.UI.SetIcon(icon, resource);
        }

        await Show(StringUtils.FormatNumber(amount));
    }

    public Task BeginGeneric(string text) => Show(text);

    public async Task ShowIntroSplash()
    {
        var banner = CurrencyDisplayGroup.Transform;
        var waits = App.Waits;
        CurrencyDisplayGroup.Alpha = 0;
        banner.AnchoredPosition = banner.AnchoredPosition with { Y = Below };
        banner.MoveYTo(0, 0.5f).Ease(Ease.OutCubic);
        CurrencyDisplayGroup.FadeTo(1, 0.5f);
        // Covers the 0.5 s rise and the 0.5 s hold; with the exit below, the banner takes 1.5 s.
        await waits.Seconds(0.5f + HoldSeconds);
        if (this.Exists())
        {
            banner.MoveYTo(Above, 0.5f).Ease(Ease.InCubic);
            // Starts halfway through the exit and ends with it, at 0.5 s.
            CurrencyDisplayGroup.FadeTo(0, 0.25f).Delay(0.25f);
            await waits.Seconds(0.5f);
        }
    }

    private async Task Show(string text)
    {
        // False if the banner was destroyed while Begin loaded the icon.
        if (this.Exists())
        {
            CurrencyAmount.Text = text;
            await ShowIntroSplash();
            this.Live()?.SceneObject.Destroy();
        }
    }
}
