using Studio.Engine;

namespace Studio.Game;

/// <summary>Blurs the background, or everything below the system dialogs.</summary>
public sealed partial class UIManager
{
    private const float RampSeconds = 0.75f;

    private readonly Dictionary<SceneObject, SceneObject> _parents = [];

    public float MaxBlurStrength { get; set; } = 15;

    public Tween? BlurDisableTweener { get; private set; }

    public Tween? BlurRampTweener { get; private set; }

    private Blur BlurSource => BackgroundCanvas.GetComponent<Blur>() ?? (Blur)BackgroundCanvas.AddComponent(new Blur { Strength = 0, Enabled = false });

    /// <summary>Turns the background's blur on or off. After the animation, the blurred picture is cached and costs nothing.</summary>
    public void ToggleBlurBackground(bool on, bool shouldAnimate)
    {
        BlurDisableTweener?.Kill();
        BlurRampTweener?.Kill();
        BlurSource.IsFrozen = false;
        if (!shouldAnimate)
        {
            SetRampStrengthNow(on ? MaxBlurStrength : 0);
            BlurSource.Enabled = on;
        }
        else if (on)
        {
            RampBlurUp();
        }
        else
        {
            RampBlurDown();
        }

        BlurDisableTweener = Tween.Call(shouldAnimate ? 1 : 0.1f, () => BlurSource.IsFrozen = true);
    }

    public void RampBlurUp()
    {
        BlurSource.Enabled = true;
        BlurRampTweener = Tween.Value(0, MaxBlurStrength, RampSeconds, SetRampStrengthNow);
    }

    public void RampBlurDown()
    {
        if (BlurSource.Enabled)
        {
            BlurRampTweener = Tween.Value(MaxBlurStrength, 0, RampSeconds, SetRampStrengthNow).OnComplete(() => BlurSource.Enabled = false);
        }
    }

    public void SetRampStrengthNow(float pnewvalue) => BlurSource.Strength = pnewvalue;

    /// <summary>Blurs everything below the system dialogs.</summary>
    public void BlurAll()
    {
        foreach (var canvas in _parents.Keys)
        {
            canvas.SetParent(BackgroundCanvas);
        }

        ToggleBlurBackground(true, false);
    }

    public void UnBlurAll()
    {
        foreach (var (canvas, parent) in _parents)
        {
            canvas.SetParent(parent);
        }

        ToggleBlurBackground(false, false);
    }

    /// <summary>Returns the original parent of a layer, even while the layer is blurred.</summary>
    public SceneObject PlaceOf(SceneObject canvas) => _parents[canvas];

    /// <summary>Remembers the original parents, so that layers can be restored after blurring.</summary>
    private void RememberParents()
    {
        // In drawing order.
        foreach (var canvas in new[] { SceneCanvas, FeatureBarCanvas, HUDCanvas, DialogCanvas })
        {
            _parents[canvas] = canvas.Parent!;
        }
    }
}
