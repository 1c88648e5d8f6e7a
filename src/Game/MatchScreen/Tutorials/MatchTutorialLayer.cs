using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The elements that a tutorial shows above the table: the fox with its text, a pointing hand, and the button to press.</summary>
public sealed class MatchTutorialLayer : Component
{
    /// <summary>Seconds for which the table stays darkened after a step, because the next step may need that as well.</summary>
    private const float BetweenSteps = 0.1f;

    /// <summary>Darkens everything except the highlighted elements.</summary>
    public SceneObject Dimmer = null!;

    /// <summary>Receives the tap for steps that only need to be read.</summary>
    public SceneObject TapCatcher = null!;

    public RectTransform Panel = null!;
    public TextLabel Text = null!;
    public SceneObject TapHint = null!;
    public SceneObject RaisedLayer = null!;
    public RectTransform Hand = null!;
    public SceneObject SkipButton = null!;

    /// <summary>Called when the player taps to continue.</summary>
    public Action? Tapped { get; set; }

    public Func<Task>? Skipped { get; set; }

    private SceneObject? _raisedCopy;
    private CanvasGroup? _hidden;
    private RectTransform? _target;
    private float _depth;
    private CanvasGroup? _resting;

    /// <summary>Shows a text.</summary>
    /// <param name="text">The text, or an empty string to show none.</param>
    /// <param name="isTap">True if a tap anywhere continues.</param>
    /// <param name="isDimmed">True to darken the table.</param>
    /// <param name="isLow">True to show the text at the bottom, so that it doesn't cover the middle.</param>
    public void Say(string text, bool isTap, bool isDimmed, bool isLow)
    {
        SceneObject.SetActive(true);
        Dimmer.FadeActive(isDimmed);
        TapCatcher.SetActive(isTap);
        TapHint.SetActive(isTap);
        Panel.SceneObject.SetActive(text.Length > 0);
        if (text.Length > 0)
        {
            Text.Text = text;
            Panel.AnchoredPosition = new Vector2(0, isLow ? -700 : 380);
            Panel.LocalScale = new Vector3(0.8f);
            Panel.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
        }
    }

    /// <summary>Shows a working copy of a button above the darkened table, and points at it.</summary>
    public void Raise(SceneObject button)
    {
        _raisedCopy = button.Clone(RaisedLayer);
        _raisedCopy.SetActive(true);
        _raisedCopy.Transform.SetSize(button.Transform.Size);
        _raisedCopy.Transform.Position = button.Transform.Position;
        _hidden = button.GetOrAddComponent<CanvasGroup>();
        _hidden.Alpha = 0;
        PointAt(button.Transform, 0.1f);
    }

    /// <summary>Greys out buttons that can't be used during the step.</summary>
    public void Rest(SceneObject buttons)
    {
        _resting = buttons.GetOrAddComponent<CanvasGroup>();
        (_resting.IsPale, _resting.BlocksTouches) = (true, false);
    }

    /// <summary>Points the hand at a target and follows it. Null hides the hand.</summary>
    /// <param name="depth">The hand's distance below the target's centre, relative to the target's height.</param>
    /// <param name="isFromAbove">True to place the hand above the target, if it would cover something else below.</param>
    public void PointAt(RectTransform? target, float depth = 0.42f, bool isFromAbove = false)
    {
        (_target, _depth) = (target, isFromAbove ? -depth : depth);
        Hand.Rotation = isFromAbove ? 180 : 0;
        Hand.SceneObject.SetActive(target is not null);
        Follow();
    }

    /// <summary>Removes everything that the last step has shown.</summary>
    public void Clear()
    {
        PointAt(null);
        _raisedCopy.Live()?.Destroy();
        _raisedCopy = null;
        if (_hidden.Live() is { } hidden)
        {
            hidden.Alpha = 1;
        }

        _hidden = null;
        if (_resting.Live() is { } resting)
        {
            (resting.IsPale, resting.BlocksTouches) = (false, true);
        }

        _resting = null;
        Dimmer.FadeActive(false, delay: BetweenSteps);
        TapCatcher.SetActive(false);
        Panel.SceneObject.SetActive(false);
    }

    protected override void LateUpdate() => Follow();

    private void ProgressTutorial() => Tapped?.Invoke();

    private Task OnSkipTutorial() => Skipped?.Invoke() ?? Task.CompletedTask;

    private void Follow()
    {
        if (_target is { SceneObject.IsDestroyed: false } target)
        {
            Hand.Position = target.Position - new Vector3(0, target.Height * _depth, 0);
        }
    }
}
