using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>What a tutorial puts over the table: the fox and its words, a hand that points, and the button that is to be pressed.</summary>
public sealed class MatchTutorialLayer : Component
{
    /// <summary>It stays dark for so many seconds, in which another step may want that, too.</summary>
    private const float BetweenSteps = 0.1f;

    /// <summary>Darkens the table, so that only what matters is lit.</summary>
    public SceneObject Dimmer = null!;

    /// <summary>Takes the tap of steps that only want to be read.</summary>
    public SceneObject TapCatcher = null!;

    public RectTransform Panel = null!;
    public TextLabel Text = null!;
    public SceneObject TapHint = null!;
    public SceneObject RaisedLayer = null!;
    public RectTransform Hand = null!;
    public SceneObject SkipButton = null!;

    /// <summary>What a tap on the words does.</summary>
    public Action? Tapped { get; set; }

    public Func<Task>? Skipped { get; set; }

    private SceneObject? _raisedCopy;
    private CanvasGroup? _hidden;
    private RectTransform? _target;
    private float _depth;
    private CanvasGroup? _resting;

    /// <summary>Says something.</summary>
    /// <param name="text">Empty for nothing at all.</param>
    /// <param name="isTap">A tap anywhere goes on.</param>
    /// <param name="isDimmed">The table lies in the dark.</param>
    /// <param name="isLow">The words stand at the bottom, where they leave the middle free.</param>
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

    /// <summary>A copy of the button lies above the dark, and does what the button does.</summary>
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

    /// <summary>Buttons that do nothing during the step look so.</summary>
    public void Rest(SceneObject buttons)
    {
        _resting = buttons.GetOrAddComponent<CanvasGroup>();
        (_resting.IsPale, _resting.BlocksTouches) = (true, false);
    }

    /// <summary>The hand stays with its target, wherever that goes; null takes it away.</summary>
    /// <param name="depth">How far below the target's middle, in parts of its height.</param>
    /// <param name="isFromAbove">The hand stands above its target, where it would cover something else below.</param>
    public void PointAt(RectTransform? target, float depth = 0.42f, bool isFromAbove = false)
    {
        (_target, _depth) = (target, isFromAbove ? -depth : depth);
        Hand.Rotation = isFromAbove ? 180 : 0;
        Hand.SceneObject.SetActive(target is not null);
        Follow();
    }

    /// <summary>Takes back all that the last step has shown.</summary>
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
