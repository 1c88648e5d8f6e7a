/*
 * Shows a clock and then the text with the added seconds. Show prepares the label and starts the
 * Present routine, which runs through the timed phases and calls Hide, so that the callback is
 * invoked after the fade-out.
 */
using System.Collections;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Announces that the turn has been extended.</summary>
public sealed class TurnExtendPowerUpSequence : SequenceBehaviour
{
    private const float FadeSeconds = 0.35f;

    public CanvasGroup Content = null!;
    public ClockAnimation ClockAnimation = null!;
    public AnimatedTextLabel SecondsLabel = null!;

    /// <summary>Seconds for which the clock is shown alone. <see cref="WaitDuration2"/> is the time with the text.</summary>
    public float WaitDuration1 = 0.6f;
    public float WaitDuration2 = 1.6f;

    public void Show(int seconds, Action? finished)
    {
        // Resets the clock and hides the label, so that a second run starts like the first.
        Show(finished);
        SecondsLabel.Text = Loc.alize("turn_extended", "num", StringUtils.FormatNumber(seconds));
        this.StartRoutine(Present());
    }

    public override void ResetUI()
    {
        Content.SceneObject.SetActive(false);
        SecondsLabel.SceneObject.SetActive(false);
        ClockAnimation.ResetUI();
    }

    private IEnumerator Present()
    {
        ServiceLocator.Sound.StopSound("TimerLoop");
        ServiceLocator.Sound.PlayClip("TimeExtend");
        Fade(Content, fadeIn: true, FadeSeconds, setActive: true);
        ClockAnimation.Play();
        // Counted from the start of the fade-in, which isn't awaited: with 0.6 seconds, the clock
        // is fully visible for about 0.25 seconds before the text appears.
        yield return Wait.Seconds(WaitDuration1);
        SecondsLabel.SceneObject.SetActive(true);
        SecondsLabel.PlayImmediate();
        yield return Wait.Seconds(WaitDuration2);
        yield return FadeAsync(Content, fadeIn: false, FadeSeconds, setActive: true);
        Hide();
    }
}
